#include "engine/physics/Contacts.h"

#include <algorithm>

#include "engine/core/World.h"
#include "engine/physics/Contact.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/Solver.h"

// Solid shapes rest a little apart, and part a little later than they meet, so that resting ones do not flicker.
constexpr float kMeetingGap = Solver::kSkin, kPartingGap = 1.5f * Solver::kSkin, kTriggerPartingGap = Solver::kSkin / 4;

std::uint64_t Contacts::KeyOf(const Collider& a, const Collider& b) {
  auto [first, second] = std::minmax(a.m_known.number, b.m_known.number);
  return std::uint64_t(first) << 32 | second;
}

bool Contacts::ComesFirst(const Notice& a, const Notice& b) {
  if (a.isBegin != b.isBegin) return b.isBegin;
  return KeyOf(*a.pair.a, *a.pair.b) < KeyOf(*b.pair.a, *b.pair.b);
}

void Contacts::CheckAfterStep(Collider& collider) {
  if (std::exchange(collider.m_known.isToCheck, true)) return;
  m_toCheck.push_back(&collider);
}

void Contacts::Cut(const Collider& a, const Collider& b) {
  if (auto found = m_pairs.find(KeyOf(a, b)); found != m_pairs.end()) found->second.isCut = true;
}

std::vector<Collider*> Contacts::Touching(const Collider& collider) const {
  std::vector<Collider*> others;
  for (auto& [key, pair] : m_pairs) {
    if (pair.a == &collider) others.push_back(pair.b);
    if (pair.b == &collider) others.push_back(pair.a);
  }
  std::sort(others.begin(), others.end(), Physics::IsEarlier);
  return others;
}

// ---- After a step

void Contacts::Update(const std::vector<Collider*>& metInStep) {
  for (std::size_t i = 0; i < metInStep.size(); i += 2)
    if (auto found = m_pairs.find(KeyOf(*metInStep[i], *metInStep[i + 1])); found != m_pairs.end())
      found->second.metInStep = true;
  EndPairs();
  BeginPairs(metInStep);
  std::sort(m_notices.begin(), m_notices.end(), ComesFirst);
  while (!m_notices.empty()) {
    Notice notice = m_notices.front();
    m_notices.pop_front();
    Tell(notice);
  }
}

void Contacts::EndPairs() {
  for (auto place = m_pairs.begin(); place != m_pairs.end();) {
    Pair& pair = place->second;
    bool metInStep = std::exchange(pair.metInStep, false);
    bool isOver = pair.isCut || pair.ageOfA != pair.a->m_known.age || pair.ageOfB != pair.b->m_known.age ||
                  pair.isTrigger != (pair.a->IsTrigger() || pair.b->IsTrigger()) ||
                  !m_physics.MayTouch(*pair.a, *pair.b);
    bool hasMoved = pair.a->m_known.isToCheck || pair.b->m_known.isToCheck;
    if (!isOver && hasMoved && !metInStep)
      isOver = !Physics::AreWithin(*pair.a, *pair.b, pair.isTrigger ? kTriggerPartingGap : kPartingGap);
    if (isOver) m_notices.push_back({pair, false});
    place = isOver ? m_pairs.erase(place) : std::next(place);
  }
}

void Contacts::BeginPairs(const std::vector<Collider*>& metInStep) {
  for (Collider* collider : m_toCheck)
    if (collider->m_known.place >= 0)
      m_physics.m_tree.Visit(collider->m_worldBox.Grown(kMeetingGap), [&](Collider& other) {
        if (&other != collider) Begin(*collider, other, false);
      });
  for (Collider* collider : m_toCheck) collider->m_known.isToCheck = false;
  m_toCheck.clear();
  for (std::size_t i = 0; i < metInStep.size(); i += 2) Begin(*metInStep[i], *metInStep[i + 1], true);
}

void Contacts::Begin(Collider& a, Collider& b, bool metInStep) {
  if (!Physics::IsEarlier(&a, &b)) return Begin(b, a, metInStep);
  if (!m_physics.MayTouch(a, b) || m_pairs.contains(KeyOf(a, b))) return;
  bool isTrigger = a.IsTrigger() || b.IsTrigger();
  if (!metInStep && !Physics::AreWithin(a, b, isTrigger ? 0 : kMeetingGap)) return;
  auto objectOf = [](const Rigidbody* body) { return body ? &body->object() : nullptr; };
  Pair pair{&a, &b, a.m_known.age, b.m_known.age, objectOf(a.Body()), objectOf(b.Body()), isTrigger, metInStep};
  m_pairs.emplace(KeyOf(a, b), pair);
  m_notices.push_back({pair, true});
}

// ---- Telling

void Contacts::Tell(const Notice& notice) {
  auto [a, b] = std::pair(notice.pair.a, notice.pair.b);
  if (notice.isBegin) {
    auto found = m_pairs.find(KeyOf(*a, *b));
    if (found == m_pairs.end()) return;  // an earlier hook has destroyed one of them
    if (!a->IsLive() || !b->IsLive()) return void(m_pairs.erase(found));
    found->second.isTold = true;
  }
  TellSide(notice, *a, *b, notice.pair.bodyOfA);
  TellSide(notice, *b, *a, notice.pair.bodyOfB);
}

static Vec2 PointBetween(const Collider& a, const Collider& b) {
  HullGap gap = GapBetween(a.WorldShape(), b.WorldShape());
  if (gap.distance < 0) return Common(a.WorldBounds().Flat(), b.WorldBounds().Flat()).Centre();
  return (gap.onA + gap.onB) * 0.5f;
}

void Contacts::TellSide(const Notice& notice, Collider& own, Collider& other, SceneObject* body) {
  auto isOver = [&] { return notice.isBegin && (own.m_ended || other.m_ended); };  // and the end has been told
  if (isOver()) return;
  std::vector<Component*> hearers = own.object().Components();
  if (body && body != &own.object())
    hearers.insert(hearers.end(), body->Components().begin(), body->Components().end());
  Contact contact{&own, &other};
  if (notice.isBegin && !notice.pair.isTrigger) {
    auto velocityOf = [](const Rigidbody* body) { return body ? body->m_velocityBefore : Vec2(); };
    contact.point = PointBetween(own, other);
    contact.relativeVelocity = velocityOf(other.Body()) - velocityOf(own.Body());
  }
  for (Component* hearer : hearers) {
    if (isOver()) return;
    if (!hearer->m_created || hearer->m_ended) continue;
    World::Guard(hearer, notice.isBegin ? "a contact's begin" : "a contact's end", [&] {
      if (notice.pair.isTrigger) notice.isBegin ? hearer->TriggerBegin(other) : hearer->TriggerEnd(other);
      else notice.isBegin ? hearer->ContactBegin(contact) : hearer->ContactEnd(contact);
    });
  }
}

// A hook may remove the next one in turn, so all that is left to tell stays in the one list.
void Contacts::Remove(Collider& collider) {
  auto isIts = [&](const Pair& pair) { return pair.a == &collider || pair.b == &collider; };
  std::erase(m_toCheck, &collider);
  std::vector<Notice> ends;
  std::erase_if(m_pairs, [&](auto& entry) {
    if (!isIts(entry.second)) return false;
    if (entry.second.isTold) ends.push_back({entry.second, false});
    return true;
  });
  std::sort(ends.begin(), ends.end(), ComesFirst);
  m_notices.insert(m_notices.end(), ends.begin(), ends.end());
  auto isItsEnd = [&](const Notice& notice) { return !notice.isBegin && isIts(notice.pair); };
  for (;;) {
    auto next = std::find_if(m_notices.begin(), m_notices.end(), isItsEnd);
    if (next == m_notices.end()) return;
    Notice notice = *next;
    m_notices.erase(next);
    Tell(notice);
  }
}
