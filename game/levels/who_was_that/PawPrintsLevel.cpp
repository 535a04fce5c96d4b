#include "game/levels/who_was_that/PawPrintsLevel.h"

#include "engine/core/Log.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/RunningLevel.h"
#include "game/input/GameCursor.h"
#include "game/interludes/Interlude.h"
#include "game/levels/who_was_that/PawPrintsCloth.h"
#include "game/mechanics/cleaning/Clearables.h"

REGISTER_COMPONENT(PawPrintsSectionView)
REGISTER_COMPONENT(PawPrintsLevel)

void PawPrintsLevel::Enabled() {
  Level::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClickReleased>(this, &PawPrintsLevel::OnClickReleased);
  auto isWhole = [](const SectionViewController& it) { return it.Cloth && it.clearables && it.view; };
  if (SectionViewControllers.empty() || !std::ranges::all_of(SectionViewControllers, isWhole))
    return LogError(Title() + " needs sections, each with its Cloth, clearables and view");
  MoveToSection(0);
}

PawPrintsCloth* PawPrintsLevel::ActiveCloth() const {
  return m_solvedControllerIndex < 0 ? nullptr : &*ActiveSection().Cloth;
}

// ---- From one section to the next

void PawPrintsLevel::MoveToSection(int sectionIndex) {
  m_solvedControllerIndex = sectionIndex;
  const SectionViewController& active = ActiveSection();
  SceneObject& view = active.view->object();
  SceneObject* previous = sectionIndex > 0 ? &SectionViewControllers[sectionIndex - 1].view->object() : nullptr;
  GameEventManager::AddGameEvent<GameEvent_ObjectControllerEnteredPhase>(
      {.ObjectController = active.clearables, .Index = -1});
  for (const SectionViewController& section : SectionViewControllers) {
    SceneObject& other = section.view->object();
    other.SetActive(&other == &view || &other == previous);
    if (&other != previous) other.SetLocalPosition({0, SectionYStart, 0});
  }
  if (!previous && FirstSectionComesWithLevel) return view.SetLocalPosition({});

  if (GameCursor* cursor = GameCursor::Input()) cursor->HideCursor();
  if (previous) {
    TheTweens.MoveLocalY(*previous, -SectionYStart, SectionEnterTime,
                         {.ease = SectionEnterTween, .delay = SectionEnterDelay});
    if (SoundFX* sounds = SoundFX::Instance()) sounds->Placed(sectionIndex - 1);
    for (Interlude* scene : view.AllInChildren<Interlude>()) interludes.push_back(scene);  // it was hidden until now
  }
  SlideIn(view);
}

void PawPrintsLevel::SlideIn(SceneObject& view) {
  m_incomingDisabledObjects = PhasedLevel::DisabledSectionObjects(view);
  auto keepHandsOff = [](float, float) { RunningLevel::SetInteractable(false); };
  m_transitionID = TheTweens.MoveLocalY(view, 0, SectionEnterTime,
                                        {.ease = SectionEnterTween,
                                         .delay = SectionEnterDelay,
                                         .onStep = {this, keepHandsOff},
                                         .onComplete = {this, &PawPrintsLevel::SectionHasComeIn}});
}

void PawPrintsLevel::SectionHasComeIn() {
  m_incomingDisabledObjects.SetObjectsEnabled(true);
  m_transitionID = NO_TRANSITION;
  if (m_solvedControllerIndex > 0) SectionViewControllers[m_solvedControllerIndex - 1].view->object().SetActive(false);
  ActiveCloth()->SetInteractable(true);
  if (GameCursor* cursor = GameCursor::Input()) cursor->SetCursorState(GameCursor::CursorState::Hand);
  RunningLevel::SetInteractable(true);
  ActiveSection().view->OnTransitionComplete();
}

void PawPrintsLevel::OnClickReleased(GameEventData& data) {
  const bool isActiveCloth = ActiveCloth() && data.LevelObject == ActiveCloth();
  if (IsTransitioning() || !isActiveCloth || !ActiveSection().clearables->IsSolved) return;
  const int next = m_solvedControllerIndex + 1;
  if (next == static_cast<int>(SectionViewControllers.size())) return;
  PhasedLevel::DisabledSectionObjects(ActiveSection().view->object());
  MoveToSection(next);
}
