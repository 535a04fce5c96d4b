#pragma once
#include "engine/core/Component.h"

class Animator;
class CanvasGroup;
class Daylight;
class DragObject;

// A roof of laths below the stars. Whatever is carried past a gap dims its star, and what lies there hides it: the
// fewer are left, the darker is the night below, and the brighter is each of them.
class StarlitRoof : public Component {
 public:
  std::vector<Ref<SceneObject>> gaps;
  std::vector<Ref<CanvasGroup>> stars;  // above each gap
  std::vector<Ref<Daylight>> beams;     // their light
  std::vector<Ref<DragObject>> bundles;
  Ref<CanvasGroup> night;
  std::vector<Ref<Animator>> inTheDark;  // they are told while it is "Dark": no star looks in
  SETTINGS(Component, gaps, stars, beams, bundles, night, inTheDark)

  bool IsDark() const { return m_isDark; }
  bool HasBeenDark() const { return m_hasBeenDark; }

 protected:
  void LateUpdate() override;

 private:
  float LightThrough(const SceneObject& gap) const;  // from 0 to 1

  bool m_isDark = false, m_hasBeenDark = false;
};
