#include "engine/ui/Canvas.h"

#include <utility>

#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/StackLayout.h"

REGISTER_COMPONENT(Canvas)
REGISTER_COMPONENT(CanvasGroup)
REGISTER_COMPONENT(RectMask)

static std::vector<Canvas*> s_running;

void Canvas::Enabled() { s_running.push_back(this); }
void Canvas::Disabled() { std::erase(s_running, this); }

// A rectangle that changes places all below it at once. What remains is who has come from elsewhere in the tree.
void Canvas::LayOutAll() {
  static unsigned placedAt = 0;
  const bool isRearranged = std::exchange(placedAt, SceneObject::Rearrangements()) != SceneObject::Rearrangements();
  for (Canvas* canvas : std::vector(s_running)) {
    if (canvas->mode == CanvasMode::Nested) continue;
    canvas->FitScreen();
    RectTransform* rect = canvas->object().Get<RectTransform>();
    if (!rect) continue;
    if (isRearranged) rect->Place();
    LayOut(*rect);
  }
}

void Canvas::FitScreen() {
  RectTransform* rect = object().Get<RectTransform>();
  if (mode != CanvasMode::Screen || !rect) return;
  const Camera* camera = Camera::Main();
  float zoom = camera ? camera->halfHeight / Camera::kFixedHalfHeight : 1, scale = zoom / kPixelsPerUnit;
  rect->SetSizeDelta(camera ? camera->View().Size() / Vec2{scale, scale} : Camera::kFixedPixels);
  if (camera) object().SetPosition({camera->At(), object().Position().z});
  object().SetLocalScale({scale, scale, scale});
}

void Canvas::Surround(DrawOrder& order, Surroundings& around) const {
  SortingGroup::Surround(order, around);
  if (mode == CanvasMode::Nested) around.clip = Surroundings::kEverywhere;
}

void CanvasGroup::Surround(DrawOrder&, Surroundings& around) const {
  around.opacity *= alpha;
  around.touchable = around.touchable && blocksRaycasts;
}

void RectMask::Surround(DrawOrder&, Surroundings& around) const {
  if (RectTransform* rect = object().Get<RectTransform>())
    around.clip = Common(around.clip, around.place.BoundsOf(rect->Area()));
}
