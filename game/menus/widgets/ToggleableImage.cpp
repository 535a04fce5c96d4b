/*
 * Shows one of two images by switching their objects on and off, with isOn as the record of which.
 * Started picks their sprites and colours and applies the first state without a sound. Later
 * changes go through SetState, either at once or from the middle of a tween that grows the widget
 * before the swap and shrinks it afterwards.
 */
#include "game/menus/widgets/ToggleableImage.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "game/audio/SoundFX.h"
#include "game/helpers/Extensions.h"

REGISTER_COMPONENT(ToggleableImage)

void ToggleableImage::Started() {
  if (!offImage || !onImage) return;
  SetAppearance();
  SetState(isOn);
}

void ToggleableImage::SetAppearance() {
  const auto dress = [](Image* image, const std::vector<Asset<Sprite>>& sprites, Color color) {
    if (!image) return;
    // An empty list leaves the image with the sprite it already has.
    if (!sprites.empty()) image->sprite = Extensions::RandomElement(TheWhim, sprites);
    image->color = color;
  };
  dress(offImage, offSprites, offColor);
  dress(onImage, onSprites, onColor);
}

void ToggleableImage::SetState(bool state, const Callback<>& onSetState, bool doSFX) {
  isOn = state;
  if (offImage) offImage->object().SetActive(!isOn);
  if (onImage) onImage->object().SetActive(isOn);
  // Called after isOn and both objects have changed, so the callback sees the new state.
  if (onSetState) onSetState();
  if (doSFX) SoundFX::Play(isOn ? onSFX : offSFX);
}

void ToggleableImage::Toggle(bool state, bool animated, Callback<> onSetState, bool doSFX) {
  if (animated) DoToggleScale(state, std::move(onSetState), doSFX);
  else SetState(state, onSetState, doSFX);
}

void ToggleableImage::DoToggleScale(bool state, Callback<> onSetState, bool doSFX) {
  // A call while it grows or shrinks is dropped together with its callback, not queued.
  if (TheTweens.IsRunning(toggleScaleTween)) return;
  const auto growAs = [this](bool state, Callback<> then) {
    const float scale = state ? onGrowScale : offGrowScale;
    toggleScaleTween = TheTweens.Scale(object(), {scale, scale, 1}, state ? onGrowSpeed : offGrowSpeed,
                                       {.ease = state ? onGrowEase : offGrowEase, .onComplete = std::move(then)});
  };
  // The way back uses the settings of the opposite state: with onGrowScale 1.2 and offGrowScale 1,
  // switching on grows to 1.2, swaps the pictures there and returns to 1.
  growAs(state, {this, [=, this] {
                   SetState(state, onSetState, doSFX);
                   growAs(!state, {});
                 }});
}
