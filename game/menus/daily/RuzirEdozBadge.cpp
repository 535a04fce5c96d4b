#include "game/menus/daily/RuzirEdozBadge.h"

#include "engine/audio/AudioClip.h"
#include "engine/render/Camera.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "game/audio/SoundFX.h"
#include "game/menus/daily/BadgeRounds.h"
#include "game/menus/daily/Sparks.h"
#include "game/menus/widgets/UIButtonHoverEvents.h"

REGISTER_COMPONENT(RuzirEdozBadge)

bool RuzirEdozBadge::IsUnlocked() const { return Badge && Badge->object().IsActiveItself(); }

static void Show(Image* image, const Asset<Sprite>& picture) {
  if (!image) return;
  image->sprite = picture;
  image->object().Need<RectTransform>().SetSize(image->NativeSize());
}

void RuzirEdozBadge::Init(const BadgeDetails& details, const std::string& label, bool isUnlocked, bool revealBadge,
                          float delayBadgePop, std::function<void()> onAnimComplete) {
  m_badgeDetails = details;
  m_badgeCompletionCount = std::atoi(label.c_str());
  SetBadgeLabel(label, true);
  if (Star) Star->SetActive(m_badgeCompletionCount > 0);
  Show(Silhouette, details.badgeImage);
  Show(Badge, details.badgeImage);
  Show(Banner, details.bannerImage);
  Banner->SetEnabled(details.bannerImage != nullptr);
  Banner->fillAmount = 1;
  if (Needle) Needle->object().SetActive(false);
  UpdateBounds();

  SceneObject& patch = Badge->object();
  TheTweens.CancelAll(patch);
  if (m_badgeScale == Vec3()) m_badgeScale = patch.LocalScale();
  patch.SetActive(isUnlocked);
  BringToFront(false);
  patch.SetLocalPosition({});
  patch.SetLocalScale(revealBadge ? Vec3() : m_badgeScale);
  ShowSparks(object(), false);
  m_onAnimComplete = std::move(onAnimComplete);
  if (revealBadge) TheTweens.Call(PopAnimDelay + delayBadgePop, {this, &RuzirEdozBadge::Pop}, {.on = &patch});
}

void RuzirEdozBadge::UpdateBounds() {
  const SceneObject& shape = Silhouette->object();
  object().Need<RectTransform>().SetSize(shape.Need<RectTransform>().Size() * shape.LocalScale().xy());
}

// On its way it passes before all else.
void RuzirEdozBadge::BringToFront(bool isInFront) {
  if (auto* canvas = Badge->object().Get<Canvas>()) canvas->SetEnabled(isInFront);
}

// ---- A new one. No routine: it may begin before the menu shows.

void RuzirEdozBadge::Pop() {
  SceneObject& patch = Badge->object();
  BringToFront(true);
  patch.SetPosition({Camera::Main()->At(), patch.Position().z});
  patch.SetLocalScale(m_badgeScale);
  SoundFX::Play(BadgePopSfx);
  TheTweens.Scale(patch, m_badgeScale * PopTargetScale, PopAnimTime,
                  {.ease = PopAnimType, .overshoot = PopAnimOvershoot, .onComplete = {this, &RuzirEdozBadge::Drop}});
}

void RuzirEdozBadge::Drop() {
  SceneObject& patch = Badge->object();
  TheTweens.Scale(patch, m_badgeScale, ScaleAnimTime, {.ease = ScaleAnimType, .overshoot = ScaleAnimOvershoot});
  TheTweens.MoveLocal(
      patch, {}, MoveAnimTime,
      {.ease = MoveAnimType, .overshoot = MoveAnimOvershoot, .onComplete = {this, &RuzirEdozBadge::Land}});
}

void RuzirEdozBadge::Land() {
  BringToFront(false);
  SoundFX::Play(BadgeStampSfx);
  Sparkle();
  if (Needle) {
    Needle->object().SetActive(true);
    const Callback<> put = {this, [this] { Needle->object().SetActive(false); }};
    TheTweens.Value(0, 1, SewTime, {.onStep = {this, &RuzirEdozBadge::Sew}, .onComplete = put, .on = &Badge->object()});
  }
  if (const auto then = std::exchange(m_onAnimComplete, nullptr)) then();
}

// Where a line from the middle of the picture leaves it for good, in units.
static Vec2 EdgeOf(const Sprite& picture, Vec2 direction) {
  const Vec2 middle = picture.Bounds().Centre();
  float furthest = 0;
  for (const std::vector<Vec2>& outline : picture.Outlines())
    for (std::size_t i = 0; i < outline.size(); ++i) {
      const Vec2 from = outline[i] - middle, side = outline[(i + 1) % outline.size()] - middle - from;
      const float across = Vec2::Cross(direction, side), along = Vec2::Cross(from, direction) / across;
      if (across != 0 && along >= 0 && along <= 1) furthest = std::max(furthest, Vec2::Cross(from, side) / across);
    }
  return direction * furthest;
}

// The thread follows the needle, clockwise from the top.
void RuzirEdozBadge::Sew(float done, float) {
  constexpr float kSeam = 0.87f;  // of the way to the edge
  const auto at = [&](float part) {
    return EdgeOf(*Badge->sprite, HeadingOf(-360 * part).Turned({0, 1})) * kSeam * Canvas::kPixelsPerUnit;
  };
  Banner->fillAmount = done;
  Needle->object().SetLocalPosition(Vec3(at(done)));
  Needle->object().SetLocalRotation(AngleOf(at(done + 0.02f) - at(done - 0.02f)));
}

void RuzirEdozBadge::Sparkle() { ShowSparks(object(), true); }

// ---- What it says and does

void RuzirEdozBadge::SetBadgeLabel(const std::string& text, bool visible, float size) {
  if (!Text) return;
  Text->text = text;
  if (size >= 0) Text->size = size;
  ShowHideBadgeLabel(visible);
}

void RuzirEdozBadge::ShowHideBadgeLabel(bool visible) {
  if (Text) Text->color.a = visible ? 1 : 0;
}

void RuzirEdozBadge::SetBadgeClickable(bool clickable, Callback<> onClick) {
  if (!Button) return;
  Button->SetEnabled(clickable);
  Button->interactable = clickable;
  if (auto* hand = object().Get<UIButtonHoverEvents>()) hand->SetEnabled(clickable);
  Button->clicked.Clear();
  if (onClick) Button->clicked.Add(std::move(onClick));
}

// ---- Its icon

int RuzirEdozBadge::GetBadgeSpriteIndexBySeed(int seed, const std::vector<int>& excludedIconIndexes) const {
  return BadgeIconBySeed(seed, m_badgeDetails.ownIcons, excludedIconIndexes);
}

void RuzirEdozBadge::SetBadgeIconBySeed(int seed, const std::vector<int>& excludedIconIndexes) {
  SetBadgeIconBySpriteIndex(GetBadgeSpriteIndexBySeed(seed, excludedIconIndexes));
}

void RuzirEdozBadge::SetBadgeIconBySpriteIndex(int index) {
  const std::vector<Asset<Sprite>>& icons = m_badgeDetails.iconImages;
  if (icons.empty()) return;
  m_spriteIndex = std::clamp(index, 0, static_cast<int>(icons.size()) - 1);
  SetIconSprite(icons[m_spriteIndex]);
}

Asset<Sprite> RuzirEdozBadge::IconSprite() const { return Icon ? Icon->sprite : nullptr; }

void RuzirEdozBadge::SetIconSprite(const Asset<Sprite>& sprite) {
  if (!sprite || !Icon) return;
  Show(Icon, sprite);
  const Vec2 calm = Badge->sprite ? Badge->sprite->pivot : Vec2{0.5f, 0.5f};
  Icon->object().Need<RectTransform>().SetAnchors({calm, calm});
}
