#pragma once
#include "game/behaviours/looks/CleanableSurfaceManager.h"

class Collider;
class ObjectSFX;
class SpriteRenderer;

// A picture of dirt that is wiped away with a thing in the hand, as steam on a pane with a mitten. Its collider is
// where that counts. While it is clean, each further stroke raises GameEvent_SurfaceCleaned.
class CleanableSurface : public Component {
 public:
  Vec2 WipeOffset;                       // from the wiping thing to the middle of its stroke, turning with it
  float WipeSize = 0;                    // how wide that is; 0: as the manager has it
  float WipeStrength = 1;                // how much of the dirt a stroke takes, from 0 to 1
  float CleanThreshold = 0.8f;           // the part from which on it counts as clean
  bool ClearOnThresholdMet = true;       // all that is left then fades
  Ref<::SpriteRenderer> SpriteRenderer;  // shows the dirt
  Ref<SceneObject> WipeObject;           // a DragObjectBase, or in a menu a DragObjectUI
  SETTINGS(Component, WipeOffset, WipeSize, WipeStrength, CleanThreshold, ClearOnThresholdMet, SpriteRenderer,
           WipeObject)

  std::unique_ptr<CleanableSurfaceManager::SurfaceDetails> SurfaceDetails;  // none before it is first seen

  bool IsCleaned() const { return SurfaceDetails && SurfaceDetails->CleanNormal >= CleanThreshold; }
  bool CanBeWiped() const { return WipeObject && m_surfaceCollider; }
  bool IsBeingWiped() const;  // the thing is held over it
  void ResetDirt();           // as at first, also while it is hidden

  // ---- Hooks of its kinds: what wipes it, and what shows the dirt
  virtual bool IsWiperHeld() const;        // (replace)
  virtual Asset<Sprite>* Picture() const;  // null while nothing does (replace)
  virtual Color* Ink() const;              // that it is drawn in (replace)
  virtual Vec2 PixelAt(Vec2 point) const;  // of the picture, under that point of the world (replace)

 protected:
  void Enabled() override;
  void Started() override;
  void Update() override;

 private:
  void FadeWhatIsLeft();

  Ref<ObjectSFX> m_surfaceSFX;  // may be empty
  Ref<Collider> m_surfaceCollider;
};
