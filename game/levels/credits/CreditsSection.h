#pragma once
#include "engine/core/Callback.h"
#include "engine/core/SceneObject.h"

// A part of the credits: for some seconds things to look at, and then what they stand for. A further kind shows both in
// its own way.
class CreditsSection : public Component {
 public:
  INNER_ENUM(SectionPart, None, Primary, Secondary)

  Color BGColor;
  Ref<SceneObject> Objects;  // the first part
  float ObjectsShowTime = 5;
  Ref<SceneObject> CreditsTexts;  // the second one; may be empty
  float CreditsShowTime = 5;
  SETTINGS(Component, BGColor, Objects, ObjectsShowTime, CreditsTexts, CreditsShowTime)

  virtual bool ShowCursor() const { return true; }
  // Tells `onComplete` when its time is over, and whether all of the section has been shown. (replace)
  virtual void Show(SectionPart part, Callback<bool> onComplete);

 protected:
  void Update() override;

  Callback<bool> m_onShowComplete;

 private:
  float m_showTime = 0;  // that is left
  bool m_isOver = true;
};
