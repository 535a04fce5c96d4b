#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Tweens.h"
#include "engine/render/Camera.h"

class LevelInterface;
struct GameEventData;

// Lets the player look closer, with two fingers, the wheel or the triggers, and move the view over the level. The play
// area, which is what the camera shows unzoomed, is never left.
class ZoomManager : public Component {
 public:
  static constexpr int startOrder = -10;
  static ZoomManager* Instance();  // null while the scene has none

  float ZoomSpeed = 0.5f;                // units of the camera's half height for a full push; keys take twice that
  float PanSpeed = 0.5f;                 // part of the way to the hand that the view makes up for in a frame
  float TwoFingerZoomBuffer = 0.05f;     // a smaller push doesn't count
  float MaximumZoomIn = 0.6f;            // of the whole view
  float ReturnToDefaultPosSpeed = 0.2f;  // seconds
  float EdgeWithObjectPanSpeed = 5;      // units a second
  float EdgeWithObjectPanThreshold = 1;  // units from the edge in which it moves on
  std::vector<Ref<LevelInterface>> LevelsThatCannotZoom;
  Asset<AudioClip> ZoomSFX;
  SETTINGS(Component, ZoomSpeed, PanSpeed, TwoFingerZoomBuffer, MaximumZoomIn, ReturnToDefaultPosSpeed,
           EdgeWithObjectPanSpeed, EdgeWithObjectPanThreshold, LevelsThatCannotZoom, ZoomSFX)

  Vec2 GetCameraDefaultPos() const { return Unzoomed().at; }
  float GetCameraDefaultOrth() const { return Unzoomed().halfHeight; }
  float GetZoomRatio() const;
  bool IsZoomed() const;
  bool IsPanned() const { return m_isPanned; }

  void ZoomManagerUpdate();  // by the cursor, once a frame
  void ZoomingIsRestrictedRestoreView(bool instantRestore = false);
  void KeepCameraInLevel(Vec2 cameraPosition);  // moves it there, or as near as the play area allows

 protected:
  void Created() override;
  void Enabled() override;

 private:
  void EnableZooming(GameEventData& data);
  void DisableZooming(GameEventData& data);
  void PauseZooming(GameEventData& data);
  void ResumeZooming(GameEventData& data);
  bool MayZoom() const { return m_isAllowed && !m_isPaused; }
  static Camera::Framing Unzoomed();

  void ProcessZoom();
  void ZoomTo(float halfHeight);
  void ProcessRegularPanning();
  void PanWithFingers();
  void ProcessPanningAtScreenEdges();

  bool m_isAllowed = false;  // from a level's arrival to its end
  bool m_isPaused = false;
  TweenId m_return = 0;
  bool m_isPanned = false;

  // What the hand took hold of, in the world; on the screen, where two fingers began.
  std::optional<Vec2> m_dragOrigin;
  std::vector<Vec2> m_fingerOrigins;
  std::size_t m_lastFingers = 0;
  bool m_wasZoomed = false;
};
