#include "game/menus/MenuTransitionWipe.h"

#include "engine/ui/Image.h"
#include "engine/ui/InterfaceTweens.h"
#include "engine/ui/RectTransform.h"
#include "game/flow/GameManager.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Framing.h"

REGISTER_COMPONENT(MenuTransitionWipe)

void MenuTransitionWipe::Created() {
  for (const SceneObject* sheet : object().Children()) sheet->Need<RectTransform>().SetSizeDelta({bleed, bleed});
  Reset();
}

void MenuTransitionWipe::Reset() {
  std::vector<Color> colors = wipeColors;
  Extensions::Shuffle(TheWhim, colors);
  const auto background = std::find(colors.begin(), colors.end(), GameManager::Instance()->BackgroundColor());
  if (background != colors.end()) colors.erase(background);
  for (std::size_t i = 0; i < object().Children().size(); ++i) {
    SceneObject& sheet = *object().Children()[i];
    auto& rect = sheet.Need<RectTransform>();
    rect.SetAnchoredPosition({0, rect.Size().y});
    if (!colors.empty()) sheet.Need<Image>().color = colors[i % colors.size()];
    sheet.SetActive(false);
  }
}

// The last child falls first, behind the others.
std::vector<TweenId> MenuTransitionWipe::Sweep() {
  for (const SceneObject* sheet : object().Children()) TheTweens.CancelAll(*sheet);
  Reset();
  std::vector<TweenId> falls;
  const std::vector<SceneObject*>& sheets = object().Children();
  for (auto sheet = sheets.rbegin(); sheet != sheets.rend(); ++sheet) {
    (*sheet)->SetActive(true);
    auto& rect = (*sheet)->Need<RectTransform>();
    TweenOptions options{
        .ease = Ease::InOutCubic, .delay = wipeStagger * static_cast<float>(falls.size()), .realTime = true};
    if (*sheet == sheets.front()) options.onComplete = {this, &MenuTransitionWipe::Reset};
    falls.push_back(MoveAnchoredY(rect, -rect.Size().y, wipeSpeed, options));
  }
  return falls;
}
