#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/objects/DragObject.h"

// A handheld console with a tiny game: four keys move a shape over its screen, a fifth one changes it. Wherever it
// lies, it counts as placed only while the first shape is in the middle.
class GameboyMiniGame : public DragObject {
 public:
  enum Button { Down, Up, Left, Right, Select };
  struct GameBoyData {
    float increment = 1;   // of a press, in tenths of a unit
    Vec2 currentPosition;  // of the shape from the middle, in tenths of a unit
    Vec2 shapePosition;    // likewise in units
    Vec2 clampPosition;    // how far it gets to either side, in tenths of a unit
    Ref<SpriteRenderer> shape, powerOnLight;
    std::vector<Ref<SpriteRenderer>> buttonRenderers;  // in the order of the enum
    std::vector<Ref<SceneObject>> buttons;             // likewise
    Ref<SceneObject> gameBoyOffScreen;                 // there while it is off
    int shapeIndex = 0;                                // that it shows
    std::vector<Asset<Sprite>> powerOnSprites;         // off, on
    std::vector<Asset<Sprite>> selectSprites;          // the first one pressed, the fifth one released
    std::vector<Asset<Sprite>> shapeSprite;
    std::vector<Asset<Sprite>> directionalUpSprites, directionalDownSprites;  // released and pressed
    std::vector<Asset<AudioClip>> gameboySfx;                                 // a step, another shape, on, off, solved
    bool doPowerOffOnPickup = false;
    RECORD(increment, currentPosition, shapePosition, clampPosition, shape, powerOnLight, buttonRenderers, buttons,
           gameBoyOffScreen, shapeIndex, powerOnSprites, selectSprites, shapeSprite, directionalUpSprites,
           directionalDownSprites, gameboySfx, doPowerOffOnPickup)
  };
  GameBoyData gameBoyData;
  bool startsOn = false;
  SETTINGS(DragObject, gameBoyData, startsOn)

  bool IsOn() const { return m_isGameOn; }
  bool IsMinigameSolved() const { return gameBoyData.shapePosition == Vec2() && gameBoyData.shapeIndex == 0; }
  void SwitchShape();  // to the next one
  void SetPlaced(bool isPlaced, const GameEventData* overrideData = nullptr, bool bypassEventCalls = false) override;

 protected:
  void Created() override;
  void ObjectClicked(GameEventData& details) override;
  void ObjectReleased(GameEventData& details) override;

 private:
  enum Sound { Step, Change, PowerOn, PowerOff, Solved };

  void Play(Sound sound) const;
  void Press(int button);
  void Power(bool on);
  void ShowPower(bool on);
  void MoveShape(Vec2 direction);
  void UpdateShapePosition();

  bool m_isGameOn = false, m_minigameSolved = false;
};
