#include "game/mechanics/fire/Matchbox.h"

#include <set>

#include "engine/animation/Animator.h"
#include "engine/audio/AudioClip.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"

REGISTER_COMPONENT(Matchbox)

void Matchbox::Init(std::vector<TransmuteDetails> colorTransmuteDetails) {
  m_colorTransmuteDetails = std::move(colorTransmuteDetails);
}

void Matchbox::Enabled() { StartState == State::Open ? Open() : Close(); }

// ---- Colours

MatchColor Matchbox::ConvertColor(MatchColor matchColor) const {
  for (const auto& [color, results] : m_colorTransmuteDetails)
    for (const auto& [from, to] : results)
      if (IsColor(color) && from == matchColor) return to;
  return MatchColor::None;
}

bool Matchbox::CheckComplete() const {
  std::set<MatchColor> colors;
  for (const Match* match : Matches) colors.insert(match->Color);
  return IsFinalMatchbox() && colors.size() > 5;
}

void Matchbox::Transmute() {
  if (CheckComplete()) {
    for (std::size_t i = 0; i < Matches.size(); ++i) {
      Matches[i]->SetColor(MatchColor::White);
      Matches[i]->object().SetActive(i == Matches.size() / 2);
    }
    return;
  }
  for (Match* match : Matches)
    if (const MatchColor color = ConvertColor(match->Color); color != MatchColor::None) match->SetColor(color);
  LeanMisfits();
}

// ---- What lies in it

Vec3 Matchbox::PlaceOfSlot(int slot) const {
  const Bounds tray = Background->WorldBounds();
  constexpr float edge = 0.48f;  // with half a match
  const float step = tray.Size().x / (MAX_MATCHES + 1);
  const float x = Clamp(tray.Min().x + step * static_cast<float>(slot + 1), tray.Min().x + edge, tray.Max().x - edge);
  return {MatchHolder->ToLocal({x, 0, 0}).x, ContainedMatchYPos, 0};
}

int Matchbox::NearestFreeSlot(float x) const {
  int nearest = 0;
  float least = std::numeric_limits<float>::max();
  for (int slot = 0; slot < MAX_MATCHES; ++slot) {
    const float distance = std::abs(PlaceOfSlot(slot).x - x);
    if (!m_occupiedSlots[slot] && distance < least) nearest = slot, least = distance;
  }
  return nearest;
}

bool Matchbox::TryAddMatch(Match& match, bool teleported) {
  const bool isInIt = Helpers::Contains(Matches, &match);
  if ((ActionState != State::Open && !teleported) || isInIt || m_transmuting) return false;
  match.SetSortOrderAndZDepth(2);
  Matches.push_back(&match);
  TheTweens.CancelAll(match.object());
  match.object().SetParent(MatchHolder);
  const int slot = NearestFreeSlot(match.object().LocalPosition().x);
  m_occupiedSlots[slot] = &match;
  match.object().SetLocalPosition(PlaceOfSlot(slot));
  Helpers::IgnoreCollision(BoxCollider, match.collider, true);
  LeanMisfits();
  return true;
}

void Matchbox::RemoveMatch(Match& match) {
  std::erase(Matches, &match);
  Helpers::IgnoreCollision(BoxCollider, match.collider, false);
  std::ranges::replace(m_occupiedSlots, Ref(&match), Ref<Match>());
  LeanMisfits();
}

bool Matchbox::Fits(const Match& match) const {
  if (!IsFinalMatchbox()) return IsColor(match.Color);
  const auto first = std::ranges::find_if(
      Matches, [&](const Match* other) { return other->object().IsActiveItself() && other->Color == match.Color; });
  return first == Matches.end() || *first == &match;
}

void Matchbox::LeanMisfits() {
  constexpr float lean = -11;
  for (const Match* match : Matches)
    if (match->object().IsActiveItself()) match->object().SetLocalRotation(Fits(*match) ? 0 : lean);
}

void Matchbox::ToggleMatchColliders(bool active) {
  for (const Match* match : Matches)
    if (match->collider) match->collider->SetEnabled(active);
}

// ---- Opening and shutting

void Matchbox::Open(Callback<> onComplete) {
  m_onOpened = std::move(onComplete);
  m_targetState = State::Open;
}

void Matchbox::Close(Callback<> onComplete) {
  ToggleMatchColliders(false);
  m_onClosed = std::move(onComplete);
  m_targetState = State::Closed;
}

void Matchbox::Update() {
  const bool opens = m_targetState == State::Open;
  if (ActionState != m_targetState && ActionState != (opens ? State::Opening : State::Closing)) Slide(opens);
}

void Matchbox::Slide(bool opens) {
  ActionState = opens ? State::Opening : State::Closing;
  if (m_transmuting) SoundFX::Play(opens ? BoxOpenSfx : BoxCloseSfx);
  TheTweens.Cancel(m_slide);
  m_slide = TheTweens.MoveLocal(
      Background->object(), {0, opens ? OpenYPos : ClosedYPos, 0}, opens ? OpenSpeed : CloseSpeed,
      {.ease = opens ? Ease::OutElastic : Ease::InBack, .onComplete = {this, [this, opens] { HasSlid(opens); }}});
}

void Matchbox::HasSlid(bool opens) {
  ActionState = opens ? State::Open : State::Closed;
  if (opens) ToggleMatchColliders(true);
  const Callback<> onComplete = std::exchange(opens ? m_onOpened : m_onClosed, {});
  onComplete();
}

// ---- Changing what is in it

void Matchbox::Shake(Callback<> onShakeComplete) {
  m_onShakeComplete = std::move(onShakeComplete);
  if (auto* animator = object().Get<Animator>()) animator->SetTrigger(SHAKE_TRIGGER_NAME);
  SoundFX::Play(BoxShakeSfx);
}

void Matchbox::ShakeCompleteAnimEvent() {
  const Callback<> onComplete = std::exchange(m_onShakeComplete, {});
  onComplete();
}

void Matchbox::BeginTransmute(Callback<> onTransmuteOpen) {
  m_transmuting = true;
  auto change = [this, onTransmuteOpen] {
    Transmute();
    onTransmuteOpen();
    Open({this, [this] { m_transmuting = false; }});
  };
  Close({this, [this, change] { Shake({this, change}); }});
}
