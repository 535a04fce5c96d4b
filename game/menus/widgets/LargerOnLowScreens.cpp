#include "game/menus/widgets/LargerOnLowScreens.h"

#include "engine/render/Screen.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/StackLayout.h"
#include "game/helpers/Framing.h"

REGISTER_COMPONENT(LargerOnLowScreens)

float LargerOnLowScreens::WantedFor(float buttonHeight) {
  constexpr float kFinger = 48;  // points
  const float points = Helpers::ResolutionAspectRatio() / Screen::pixelsPerPoint;
  return std::max(kFinger / (buttonHeight * points), 1.0f);
}

void LargerOnLowScreens::Update() {
  const float wanted = WantedFor(buttonHeight);
  auto& area = object().Need<RectTransform>();
  if (liesDownThere) {
    object().Need<StackLayout>().direction = wanted > 1 ? StackDirection::Across : StackDirection::Down;
    LayOut(area);
  }
  Vec2 room = Helpers::screenSize() - Vec2{margin, margin} * 2;
  if (mostHeight > 0) room.y = mostHeight;
  if (leastHeight > 0 && m_ownHeight == 0) m_ownHeight = area.Size().y;
  const float height = leastHeight > 0 ? leastHeight : area.Size().y;
  const float scale = std::max(std::min({wanted, room.x / area.Size().x, room.y / height}), 1.0f);
  if (leastHeight > 0) area.SetSize({area.Size().x, std::min(m_ownHeight, room.y / scale)});
  object().SetLocalScale(m_ownScale * scale);
}
