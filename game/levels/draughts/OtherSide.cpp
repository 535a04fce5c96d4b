#include "game/levels/draughts/OtherSide.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/Tweens.h"
#include "engine/core/Waits.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/answers/LastGesture.h"
#include "game/answers/Refuses.h"
#include "game/audio/SoundFX.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(OtherSide)

static Vec2 PlaceOf(const Component& thing) { return thing.object().Position().xy(); }

void OtherSide::Started() { RegisterObjectController(); }

static DragObject& MissingIn(const LastGesture& exchange) { return exchange.thing->object().Need<DragObject>(); }

void OtherSide::Rest() {
  MissingIn(*exchange).SetRigidbodySimulated(true);
  MissingIn(*exchange).ResetAllowOffscreen();
  MissingIn(*exchange).SetPreventSelection(false);
  Report(true);
}

void OtherSide::AskForExchange() {
  constexpr float later = 0.45f;
  if (MissingIn(*exchange).isBeingHeld) return;
  MissingIn(*exchange).object().Need<Answers>().Answer();
  TheTweens.Call(later, {this, [this] {
                           standIn->object().Need<Answers>().Answer();
                           if (MissingIn(*exchange).isBeingHeld || exchange->IsSolved) return;
                           longing->object().SetPosition(Vec3(PlaceOf(*standIn)));
                           longing->Ask();
                         }});
}

bool OtherSide::AreAllSet() const {
  return std::ranges::all_of(*puzzle->dragObjects,
                             [](const DragObject* man) { return man->InsideTarget() && man->IsAtRest(); });
}

void OtherSide::Update() {
  if (exchange->IsSolved && !std::exchange(m_hasExchanged, true)) {
    longing->Rest();
    SendAway(*standIn, underTail->Position().xy());
  }
  if (!AreAllSet()) m_hasPlayed = false;
  else if (!m_isPlaying && !m_hasPlayed) object().Need<TriesAgain>().Ask();
}

bool OtherSide::IsInVain() const { return m_hasPlayed && !m_isPlaying && !puzzle->IsSolved && AreAllSet(); }

// To the nearest whom it can meet, or else as far as it gets, from side to side through their middle.
void OtherSide::Explore(const Way& way, Way& best) const {
  const auto worth = [](const Way& any) {
    const int length = static_cast<int>(any.steps.size());
    return any.met ? 100 - length : length;
  };
  if (!best.man || worth(way) > worth(best)) best = way;
  if (way.met) return;
  const float first = way.steps.size() % 2 ? -side : side;
  for (const float across : {first, -first})
    for (const Collider* square : squares) {
      if (!square->Contains(way.steps.back() + Vec2{across, -side})) continue;
      Way further = way;
      const std::vector<DragObject*> there = puzzle->GetObjectsInTarget(*square);
      if (there.empty()) further.steps.push_back(PlaceOf(*square));
      else further.met = there.front();
      Explore(further, best);
    }
}

Routine OtherSide::Play() {
  m_isPlaying = m_hasPlayed = true;
  co_await Seconds(0.35f);
  Way way;
  for (SceneObject* man : men) Explore({man, {man->Position().xy()}}, way);
  co_await Flick(way.steps[0]);
  co_await Skip(way);
  if (puzzle->IsSolved && AreAllSet()) {  // none has been taken meanwhile
    for (DragObject* man : puzzle->dragObjects) man->SetInteractable(false);
    MakeRoom();
    for (SceneObject* paw : paws) TheTweens.MoveY(*paw, paw->Position().y + 3, 0.5f, {.ease = Ease::InQuad});
    MissingIn(*exchange).SetRigidbodySimulated(false);  // it goes along with the tail
    MissingIn(*exchange).SetAllowOffscreen(true);
    object().Need<Animator>().SetTrigger("LiesDown");
    co_return;  // there is no other game today
  }
  if (AreAllSet() && !way.met) co_await ShiftBoard();
  for (int times = 0; times < 2 && AreAllSet() && way.met; ++times) {
    for (DragObject* man : puzzle->dragObjects)
      if (!man->Placed()) man->object().Need<Answers>().Answer();  // nobody can meet it
    co_await Seconds(0.7f);
  }
  m_isPlaying = false;
}

static constexpr float kToes = 2.45f;  // below a paw's place

Task<> OtherSide::Flick(Vec2 man) {
  const auto away = [man](const SceneObject* paw) { return std::abs(paw->Position().x - man.x); };
  SceneObject& paw = **std::ranges::min_element(paws, {}, away);
  const float rest = paw.Position().y, behind = man.y + kToes + 0.75f;
  TheTweens.MoveY(paw, behind, 0.3f, {.ease = Ease::OutQuad});
  co_await Seconds(0.45f);
  TheTweens.MoveY(paw, behind - 0.5f, 0.07f);
  TheTweens.MoveY(paw, rest, 0.35f, {.ease = Ease::InOutSine, .delay = 0.15f});
  co_await Seconds(0.05f);
}

// There and back, from square to square.
Task<> OtherSide::Skip(Way way) {
  constexpr float hop = 0.22f, knock = 0.08f, look = 0.7f;
  SceneObject& man = *way.man;
  const auto moveTo = [&man](Vec2 place, float seconds) {
    TheTweens.Move(man, Vec3(place, man.Position().z), seconds);
  };
  const Vec3 size = man.LocalScale();
  const auto hopTo = [&man, moveTo, size](Vec2 place) {
    moveTo(place, hop);
    TheTweens.Scale(man, size * 1.2f, hop / 2, {.ease = Ease::OutQuad});
    TheTweens.Scale(man, size, hop / 2, {.ease = Ease::InQuad, .delay = hop / 2});
  };
  auto& picture = man.Need<SpriteRenderer>();
  const SortingLayer lies = std::exchange(picture.sortingLayer, SortingLayer::Above);
  man.Need<Refuses>().SetEnabled(false);  // it leaves alone whom it passes
  for (std::size_t i = 1; i < way.steps.size(); ++i) {
    hopTo(way.steps[i]);
    co_await Seconds(hop);
    man.Need<Answers>().Answer();
  }
  const Vec2 end = way.steps.back();
  moveTo(end + (way.met ? (PlaceOf(*way.met) - end) * 0.35f : Vec2{0, -0.12f}), knock);
  co_await Seconds(knock);
  if (way.met) way.met->object().Need<Answers>().Answer();
  else TheTweens.TurnBy(man, 360, look, {.ease = Ease::OutQuad});  // it looks round
  moveTo(end, knock);
  co_await Seconds(way.met ? knock : look);
  for (std::size_t i = way.steps.size() - 1; i-- > 0;) {
    hopTo(way.steps[i]);
    co_await Seconds(hop);
    man.Need<Answers>().Answer();
  }
  picture.sortingLayer = lies;
  man.Need<Refuses>().SetEnabled(true);
}

Task<> OtherSide::ShiftBoard() {
  constexpr float reach = 1.5f, seconds = 0.4f;
  m_isNear = !m_isNear;
  SoundFX::Play(puzzled);
  const float by = m_isNear ? side : -side;
  std::vector<float> rests;
  for (SceneObject* paw : paws) {
    rests.push_back(paw->Position().y);
    TheTweens.MoveY(*paw, rests.back() - reach - std::max(by, 0.0f), 0.35f, {.ease = Ease::OutBack});
  }
  co_await Seconds(0.6f);
  SoundFX::Play(shift);
  for (SceneObject* paw : paws) TheTweens.MoveY(*paw, paw->Position().y + by, seconds, {.ease = Ease::InOutSine});
  TheTweens.MoveY(*board, board->Position().y + by, seconds, {.ease = Ease::InOutSine});
  co_await Seconds(seconds + 0.05f);
  puzzle->CheckObjectsTargets(nullptr, nullptr, true);
  for (DragObject* man : puzzle->dragObjects)
    if (!man->InsideTarget() && man->IsAtRest()) man->SlideTo(man->object().Position() + Vec3{0, -0.4f, 0});
  for (std::size_t i = 0; i < paws.size(); ++i)
    TheTweens.MoveY(*paws[i], rests[i], 0.4f, {.ease = Ease::InOutSine, .delay = 0.2f});
  co_await Seconds(0.6f);
  m_hasPlayed = false;  // it may be worth another try
}

// Between both sides, for somebody as long as the board is wide: who stands there comes back to the last two rows.
void OtherSide::MakeRoom() {
  const auto isBehind = [this](Vec2 place) { return place.y < board->Position().y - side; };
  std::vector<Collider*> free;
  for (Collider* square : squares)
    if (isBehind(PlaceOf(*square)) && puzzle->GetObjectsInTarget(*square).empty()) free.push_back(square);
  for (DragObject* man : puzzle->dragObjects) {
    if (isBehind(PlaceOf(*man))) continue;
    SendAway(*man, PlaceOf(*free.back()));
    free.pop_back();
  }
}

void OtherSide::SendAway(DragObject& man, Vec2 place) {
  man.DisableTargetsDetection(true, false);  // what is in order stays so
  man.SetRigidbodySimulated(false);          // it pushes nothing on its way
  TheTweens.Move(man.object(), Vec3(place, man.object().Position().z), 0.4f,
                 {.ease = Ease::InOutSine, .onComplete = {&man, [&man] { man.SetRigidbodySimulated(true); }}});
}
