#pragma once
#include <optional>

#include "engine/core/Component.h"
#include "engine/render/WipedSprite.h"

class CleanableSurface;

// Wipes every CleanableSurface. While what wipes one is in the hand and over it, each frame adds a stroke, from where
// the thing was to where it is now: to all surfaces that are its own, so that it also reaches across their edges.
class CleanableSurfaceManager : public Component {
 public:
  static CleanableSurfaceManager& Instance();  // made when it is first asked for

  float WipeSize = 100;  // how wide strokes are, in pixels of a screen of 1920 × 1080
  SETTINGS(Component, WipeSize)

  // How far one surface has come.
  class SurfaceDetails {
   public:
    explicit SurfaceDetails(const Sprite& dirt) : m_picture(dirt), m_hasDirt(m_picture.PartsWithInk() > 0) {}

    float CleanNormal = -1;          // the part that is clean, from 0 to 1; -1 until it is wiped
    std::optional<Vec2> wiperWasAt;  // in the last frame, in pixels of the picture; only while it is held
    Asset<Sprite> Shown() const { return m_picture.Shown(); }

    void Wipe(Vec2 from, Vec2 to, float width, float strength);
    void Clear();
    void ResetDirt();

   private:
    void Measure();

    WipedSprite m_picture;
    bool m_hasDirt;
    int m_totalCount = 0;  // parts with dirt after the first stroke, which all later ones are measured by
  };

  void CreateCleanable(CleanableSurface& surface);  // one that is known keeps its state, unless its picture is new
  bool IsCleaningObject(const SceneObject& object) const;  // it wipes some surface
  bool HasCleanedAll(const SceneObject& object) const;     // that it wipes

 protected:
  void LateUpdate() override;

 private:
  SceneObject* FindWiper() const;
  void Follow(CleanableSurface& surface, const SceneObject* previousWiper);

  std::vector<Ref<CleanableSurface>> CleanableSurfaces;
  Ref<SceneObject> m_activeWiper;  // that is over one of its surfaces
};
