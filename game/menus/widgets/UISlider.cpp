/*
 * Writes the value of the Slider on the same object into a label, and plays sounds when it is
 * grabbed or its value changes. Step moves it without a pointer.
 */
#include "game/menus/widgets/UISlider.h"

#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/audio/SoundFX.h"
#include "game/helpers/Localisation.h"

REGISTER_COMPONENT(UISlider)

Slider* UISlider::Control() const { return object().Get<Slider>(); }

void UISlider::Created() {
  // Kept as a template, because Update overwrites the label's text and the {0} in it.
  if (valueLabel) m_rawValueLabel = valueLabel->text;
  auto slide = [this](float) {
    if (SoundFX* sounds = SoundFX::Instance()) sounds->DragSound(sliderDragSFX, -1);
  };
  if (Control()) Control()->changed.Add({this, slide});
}

void UISlider::Update() {
  if (!Control()) return;
  const int percent = static_cast<int>(Round(Control()->Value() * 100));
  if (valueLabel) valueLabel->text = Helpers::Replaced(m_rawValueLabel, "{0}", std::to_string(percent));
  const bool isGrabbed = Control()->IsPressed();
  // True only in the frame where the grab begins.
  if (!std::exchange(m_isGrabbed, isGrabbed) && isGrabbed) SoundFX::Play(sliderGrabSFX);
}

void UISlider::Step(int by) {
  if (!Control() || !Control()->IsInteractable()) return;
  // Rounds to a tenth before it steps: 0.37 with by = 1 becomes 4, then 5, and so 0.5.
  Control()->SetValue((Round(Control()->Value() * 10) + static_cast<float>(by)) / 10);
  SoundFX::Play(sliderGrabSFX);
}
