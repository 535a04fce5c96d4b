#pragma once
#include "game/layouts/LaidOutLevel.h"

class Collider;
class DragObject;
class Draggables;
class EnvelopeSet;
class LicksStamps;
class SolutionSets;
class StampsRandomizerData;

// What has come out of the sack: letters, and stamps that have come off them.
struct Post {
  struct Letter {
    std::string sequence;  // its row, as StampRows has it
    int envelope = 0, address = 0;
    std::vector<int> designs;         // of A, B and so on
    std::vector<int> removed;         // places whose stamps have come off, one of each design
    LevelRandomizer::Scattered lies;  // how far it has been moved
    RECORD(sequence, envelope, address, designs, removed, lies)
  };
  std::vector<Letter> letters;
  std::vector<LevelRandomizer::Scattered> stamps;  // those that have come off, letter by letter
  RECORD(letters, stamps)
};

// Each row of stamps goes on as it began, once the loose ones stick again. The last of them sticks to the cat's nose.
class FarPostLevel : public LaidOutLevel<Post> {
 public:
  Ref<StampsRandomizerData> RngData;
  Ref<Draggables> draggable;
  Ref<SolutionSets> solutionSet;
  Ref<SceneObject> objects;                 // all that comes out of the sack
  Ref<Collider> table;                      // on which loose stamps lie
  std::vector<Ref<Collider>> taken;         // but not there, and on no letter
  std::vector<Ref<SceneObject>> postmarks;  // three for each letter
  Template SampleStamp;
  Ref<LicksStamps> cat;
  SETTINGS(LaidOutLevel, layout, RngData, draggable, solutionSet, objects, table, taken, postmarks, SampleStamp, cat)

  void Init(const Post& post) override;
  bool CheckWinCondition(GameEventData& data) override;

 protected:
  void Enabled() override;

 private:
  void AddEnvelope(const Post::Letter& letter);
  void SetTargets(const Post::Letter& letter, EnvelopeSet& envelope, const std::vector<DragObject*>& loose);
  void ExchangeSingles(const Post& post);
  void PutDown(const Post& post) const;
  void SetEnvelopesTargetObstructions() const;
  void ClearRow(DragObject& letter);

  std::vector<Ref<DragObject>> m_letters;
  std::vector<Ref<DragObject>> m_stamps;  // that have come off
};
