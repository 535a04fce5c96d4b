#include "game/levels/far_post/FarPostLevel.h"

#include "engine/maths/StableSort.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Refuses.h"
#include "game/helpers/Lists.h"
#include "game/levels/far_post/EnvelopeSet.h"
#include "game/levels/far_post/LicksStamps.h"
#include "game/levels/far_post/StampRows.h"
#include "game/levels/far_post/StampsRandomizerData.h"
#include "game/objects/Draggables.h"
#include "game/objects/SolutionSets.h"

REGISTER_COMPONENT(FarPostLevel)
REGISTER_COMPONENT(EnvelopeSet)

void FarPostLevel::Init(const Post& post) {
  for (SceneObject* before : std::vector(objects->Children())) DestroyAtFrameEnd(before);
  m_stamps.clear();
  draggable->targetGroups.clear();
  draggable->solutions.clear();
  draggable->equivalentTargets.clear();
  for (std::size_t i = 0; i < post.letters.size(); ++i) AddEnvelope(post.letters[i], letterRoom.at(i));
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
  PutDown(post.stamps);
  cat->Lick(*m_stamps.back());
}

static std::vector<float> WidthsOf(const std::vector<DragObject*>& stamps) {
  std::vector<float> widths;
  for (const DragObject* stamp : stamps) widths.push_back(stamp->renderer->sprite->Units().x);
  return widths;
}

void FarPostLevel::AddEnvelope(const Post::Letter& letter, Vec2 at) {
  constexpr float moved = 0.04f;  // of how far it was thrown: letters don't lie on each other
  EnvelopeSet& envelope = Instantiate(*RngData->EnvelopeSetPrefab, &*objects)->Need<EnvelopeSet>();
  envelope.object().SetLocalPosition(Vec3(at + letter.lies.at * moved));
  envelope.object().SetLocalRotation(letter.lies.degrees * moved);
  envelope.EnvelopeVisual->sprite = RngData->Envelopes.at(letter.envelope);
  envelope.address->sprite = RngData->ReturnAddresses.at(letter.address);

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

// In the order in which they were thrown, so that none hides another.
void FarPostLevel::PutDown(const std::vector<LevelRandomizer::Scattered>& places) const {
  constexpr float careless = 0.04f, tilt = 0.4f;
  std::vector<std::size_t> order(m_stamps.size() - 1);  // the last one sticks to the nose
  for (std::size_t i = 0; i < order.size(); ++i) order[i] = i;
  StableSort(order, [&](std::size_t a, std::size_t b) { return places.at(a).at.x < places.at(b).at.x; });
  for (std::size_t i = 0; i < order.size(); ++i) {
    const LevelRandomizer::Scattered& thrown = places[order[i]];
    SceneObject& stamp = m_stamps[order[i]]->object();
    stamp.SetLocalPosition(Vec3(looseRoom.at(i) + thrown.at * careless, stamp.LocalPosition().z));
    stamp.SetLocalRotation(thrown.degrees * tilt);
  }
}
