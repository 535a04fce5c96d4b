#pragma once
#include "engine/core/Tweens.h"
#include "game/flow/PhasedLevel.h"

class Clearables;
class PawPrintsCloth;

// The root of one section. It has a say once that has come in.
class PawPrintsSectionView : public Component {
 public:
  SETTINGS(Component)
  virtual void OnTransitionComplete() {}  // (replace)
};

// A floor in sections, with a cloth for each. As soon as one is clean, and its cloth let go, it slides off and the next
// one comes.
class PawPrintsLevel : public Level {
 public:
  struct SectionViewController {
    float clothScale = 1;
    Ref<PawPrintsCloth> Cloth;
    Ref<Clearables> clearables;
    Ref<PawPrintsSectionView> view;
    RECORD(clothScale, Cloth, clearables, view)
  };

  float SectionYStart = -15;  // where a section waits; it leaves by as much the other way
  float SectionEnterTime = 1, SectionEnterDelay = 1;
  Ease SectionEnterTween = Ease::InOutBack;
  bool FirstSectionComesWithLevel = false;  // off: it slides in like the others
  std::vector<SectionViewController> SectionViewControllers;
  SETTINGS(Level, SectionYStart, SectionEnterTime, SectionEnterDelay, SectionEnterTween, FirstSectionComesWithLevel,
           SectionViewControllers)

  bool IsTransitioning() const override { return m_transitionID != NO_TRANSITION; }
  PawPrintsCloth* ActiveCloth() const;  // null before the first section
  void MoveToSection(int sectionIndex);

 protected:
  void Enabled() override;

 private:
  static constexpr TweenId NO_TRANSITION = -1;

  const SectionViewController& ActiveSection() const { return SectionViewControllers[m_solvedControllerIndex]; }
  void SlideIn(SceneObject& view);
  void SectionHasComeIn();
  void OnClickReleased(GameEventData& data);

  int m_solvedControllerIndex = -1;  // of the active section
  TweenId m_transitionID = NO_TRANSITION;
  PhasedLevel::DisabledSectionObjects m_incomingDisabledObjects;
};
