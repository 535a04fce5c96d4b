#include "game/levels/far_post/FarPostLevel.h"

#include "engine/physics/BoxCollider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Refuses.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/layouts/LieApart.h"
#include "game/levels/far_post/EnvelopeSet.h"
#include "game/levels/far_post/LicksStamps.h"
#include "game/levels/far_post/StampRows.h"
#include "game/levels/far_post/StampsRandomizerData.h"
#include "game/mechanics/peeling/StickToSurfaces.h"
#include "game/objects/Draggables.h"
#include "game/objects/ObstructableTarget.h"
#include "game/objects/SolutionSets.h"

REGISTER_COMPONENT(FarPostLevel)
REGISTER_COMPONENT(EnvelopeSet)

void FarPostLevel::Enabled() {
  LaidOutLevel::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(m_letters, this, &FarPostLevel::ClearRow);
}

void FarPostLevel::Init(const Post& post) {
  for (SceneObject* before : std::vector(objects->Children())) DestroyAtFrameEnd(before);
  m_letters.clear();
  m_stamps.clear();
  draggable->targetGroups.clear();
  draggable->solutions.clear();
  draggable->equivalentTargets.clear();
  for (const Post::Letter& letter : post.letters) AddEnvelope(letter);
  SetEnvelopesTargetObstructions();
  ExchangeSingles(post);
  for (Refuses* slot : objects->AllInChildren<Refuses>()) slot->things.assign(m_stamps.begin(), m_stamps.end());
  if (!post.letters.empty()) {
    const Post::Letter& last = post.letters.back();
    const int hidden = StampRows::HiddenStamp(last.sequence, last.removed, RngData->LegalSequences);
    std::swap(m_stamps[m_stamps.size() - last.removed.size() + hidden], m_stamps.back());
  }
  solutionSet->sets = {{.solutions = draggable->solutions, .isCombinedSolution = true}};
  draggable->SetNewDragObjects(std::vector<Ref<LevelObject>>(m_stamps.begin(), m_stamps.end()), true);
  if (m_stamps.empty()) return;
  PutDown(post);
  cat->Lick(*m_stamps.back());
}

static std::vector<float> WidthsOf(const std::vector<DragObject*>& stamps) {
  std::vector<float> widths;
  for (const DragObject* stamp : stamps) widths.push_back(stamp->renderer->sprite->Units().x);
  return widths;
}

bool EnvelopeSet::SetReturnAddress(const Asset<Sprite>& sender) const {
  const Vec2 half = sender->Units() * 0.5f, corner = EnvelopeVisual->sprite->Units() * Vec2{-0.5f, 0.5f};
  const Vec2 at = corner + (ReturnAddressSpace + half) * Vec2{1, -1};
  const SpriteRenderer& last = *StampSlots.back();
  const float row = last.object().LocalPosition().x - last.sprite->Units().x / 2 - StampSeperationDist;
  if (at.x + half.x >= row) return false;
  address->sprite = sender;
  address->object().SetLocalPosition(Vec3(at));
  address->object().SetActive(true);
  return true;
}

void FarPostLevel::AddEnvelope(const Post::Letter& letter) {
  EnvelopeSet& envelope = Instantiate(*RngData->EnvelopeSetPrefab, &*objects)->Need<EnvelopeSet>();
  m_letters.push_back(envelope.object().Get<DragObject>());
  envelope.EnvelopeVisual->sprite = RngData->Envelopes.at(letter.envelope);

  std::vector<DragObject*> loose;  // of A, B and so on
  for (const int design : letter.designs) {
    const Asset<Sprite>& picture = RngData->Stamps.at(design).Image;
    SceneObject& stamp = *Instantiate(*SampleStamp, &*objects);
    stamp.name = picture->name;
    stamp.Need<SpriteRenderer>().sprite = picture;
    const Ref carried = stamp.Get<DragObject>();
    carried->targetDelegate = object().Get<LevelRandomizer>();
    loose.push_back(carried);
    m_stamps.push_back(carried);
  }
  const std::vector<float> middles = StampRows::Middles(letter.sequence, WidthsOf(loose), envelope.StampSeperationDist);
  for (std::size_t place = 0; place < middles.size(); ++place) {
    SpriteRenderer& slot = *envelope.StampSlots.at(place);
    const bool isGone = Helpers::Contains(letter.removed, static_cast<int>(place));
    slot.sprite = isGone ? envelope.gap : RngData->Stamps[letter.designs.at(letter.sequence[place] - 'A')].Image;
    slot.object().Need<Refuses>().SetEnabled(!isGone);  // no loose one hides what is printed
    slot.object().SetLocalPosition({envelope.RowEnd() + middles[place], slot.object().LocalPosition().y, 0});
  }
  for (; envelope.StampSlots.size() > middles.size(); envelope.StampSlots.pop_back())
    DestroyNow(&envelope.StampSlots.back()->object());
  const std::vector<Asset<Sprite>>& senders = RngData->ReturnAddresses;
  for (std::size_t i = 0; i < senders.size(); ++i)
    if (envelope.SetReturnAddress(Helpers::InTurn(senders, letter.address + i))) break;
  SetTargets(letter, envelope, loose);
}

// A stamp may go wherever some accepted row has its design. Where stamps differ in width, a place has several targets,
// which count as one.
void FarPostLevel::SetTargets(const Post::Letter& letter, EnvelopeSet& envelope,
                              const std::vector<DragObject*>& loose) {
  const std::vector<float> widths = WidthsOf(loose);
  const float apart = envelope.StampSeperationDist;
  const auto answers = StampRows::PruneLegalAnswersOnSize(
      StampRows::CalcLegalAnswers(letter.sequence, letter.removed, RngData->LegalSequences), letter.sequence,
      letter.removed, widths, apart);
  std::vector<std::vector<Ref<Collider>>> targets(loose.size());
  for (const int place : letter.removed) {
    Draggables::TargetGroup group;
    for (const std::string& answer : answers) {
      const float x = envelope.RowEnd() + StampRows::Middles(answer, widths, apart)[place];
      auto there = std::ranges::find_if(group.targets,
                                        [&](const auto& target) { return target->object().LocalPosition().x == x; });
      if (there == group.targets.end()) {
        SceneObject& target = *Instantiate(*envelope.SampleTarget, &*envelope.Targets);
        target.name = "target (" + std::to_string(x) + ")";
        target.SetLocalPosition({x, envelope.StampSlots[place]->object().LocalPosition().y, 0});
        there = group.targets.insert(there, target.Get<Collider>());
      }
      std::vector<Ref<Collider>>& own = targets.at(answer[place] - 'A');
      if (!Helpers::Contains(own, *there)) own.push_back(*there);
    }
    draggable->equivalentTargets.push_back(group);
  }
  for (std::size_t i = 0; i < loose.size(); ++i) loose[i]->targets = targets[i];
  draggable->targetGroups.push_back(envelope.Targets);
  draggable->solutions.push_back(envelope.Targets);
}

// Of some stamps there is no other. Nobody can see which letter those have come off: each may go where another of them
// was, if it is as wide.
void FarPostLevel::ExchangeSingles(const Post& post) {
  std::vector<std::size_t> singles;
  std::size_t stamp = 0;
  for (const Post::Letter& letter : post.letters)
    for (std::size_t i = 0; i < letter.designs.size(); ++i, ++stamp)
      if (std::ranges::count(letter.sequence, static_cast<char>('A' + i)) == 1) singles.push_back(stamp);

  const std::vector<Draggables::TargetGroup>& places = draggable->equivalentTargets;  // of all stamps, in their order
  auto width = [&](std::size_t one) { return m_stamps[one]->renderer->sprite->Units().x; };
  for (const std::size_t one : singles)
    for (const std::size_t other : singles) {
      if (width(one) != width(other)) continue;
      std::vector<Ref<Collider>>& own = *m_stamps[one]->targets;
      for (const Ref<Collider>& target : places.at(other).targets)
        if (!Helpers::Contains(own, target)) own.push_back(target);
    }
}

// Another letter may lie on a place.
void FarPostLevel::SetEnvelopesTargetObstructions() const {
  for (const DragObject* letter : m_letters)
    for (ObstructableTarget* place : letter->object().AllInChildren<ObstructableTarget>())
      for (const DragObject* other : m_letters)
        if (other != letter) place->AddObstruction(*other->collider);
}

// Letters may cover each other. No loose stamp lies on them or on another one; the last one sticks to the nose.
void FarPostLevel::PutDown(const Post& post) const {
  std::vector<LevelRandomizer::Scattered> lies;
  for (const Post::Letter& letter : post.letters) lies.push_back(letter.lies);
  LevelRandomizer::PutDown(m_letters, lies);
  LevelRandomizer::PutDown({m_stamps.begin(), m_stamps.end() - 1}, post.stamps);

  std::vector<Ref<Collider>> letters = taken;
  std::vector<Collider*> loose;
  for (const DragObject* letter : m_letters) letters.push_back(letter->collider);
  for (const DragObject* stamp : m_stamps) {
    loose.push_back(stamp->collider);
    for (const DragObject* letter : m_letters)
      stamp->object().Need<StickToSurfaces>().AddStickableSurface(*letter->collider);
  }
  loose.pop_back();
  LieApart(loose, *table, letters);
}

// Pushed below loose stamps, a letter sends off those that would hide its places. What was put onto it rides along.
void FarPostLevel::ClearRow(DragObject& letter) {
  const std::vector<Ref<SpriteRenderer>>& row = letter.object().Need<EnvelopeSet>().StampSlots;
  std::vector<Ref<Collider>> others = taken;
  for (const DragObject* any : m_letters) others.push_back(any->collider);
  std::vector<DragObject*> hiding;
  std::vector<Collider*> colliders;
  for (DragObject* stamp : m_stamps) {
    if (stamp->disableTargetDetection) continue;  // the cat has it
    const Bounds lies = stamp->collider->WorldBounds();
    auto isBelow = [&](const SpriteRenderer* slot) {
      return slot->object().Need<Collider>().WorldBounds().Overlaps(lies);
    };
    const bool isLoose = !stamp->HasPlace() && !stamp->object().Need<StickToSurfaces>().IsSticking();
    if (isLoose && std::ranges::any_of(row, isBelow)) hiding.push_back(stamp), colliders.push_back(stamp->collider);
    else others.push_back(stamp->collider);
  }
  std::vector<Vec3> from;
  for (const DragObject* stamp : hiding) from.push_back(stamp->object().Position());
  LieApart(colliders, *table, others);
  for (std::size_t i = 0; i < hiding.size(); ++i) {
    hiding[i]->originObjectPos = hiding[i]->object().Position();  // where it also goes back to from now on
    hiding[i]->object().SetPosition(from[i]);
    hiding[i]->SlideTo(hiding[i]->originObjectPos);
  }
}

bool FarPostLevel::CheckWinCondition(GameEventData& data) {
  if (!LaidOutLevel::CheckWinCondition(data)) return false;
  constexpr Vec2 places[] = {{-2.1f, 0.55f}, {0.9f, 0.75f}, {3.9f, 0.55f}};
  for (std::size_t i = 0; i < postmarks.size(); ++i) {
    const SceneObject& letter = Helpers::InTurn(m_letters, i / std::size(places))->object();
    postmarks[i]->SetPosition(letter.ToWorld(Vec3(places[i % std::size(places)])));
  }
  return true;
}
