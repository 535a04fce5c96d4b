#include "game/levels/credits/CreditsSections.h"

#include "engine/animation/Animator.h"
#include "engine/core/Tweens.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/RunningLevel.h"
#include "game/input/GameCursor.h"
#include "game/levels/credits/Credits.h"
#include "game/menus/MenuManager.h"
#include "game/menus/MenuTransitionWipe.h"

REGISTER_COMPONENT(CreditsSections)

CreditsSection* CreditsSections::CurrentSection() const {
  return Sections.empty() ? nullptr : Sections[m_sectionIndex];
}

void CreditsSections::SetSection(int index) {
  m_sectionIndex = std::max(0, std::min(index, static_cast<int>(Sections.size()) - 1));
}

void CreditsSections::Started() {
  for (CreditsSection* section : Sections) section->Show(SectionPart::None, {});
}

void CreditsSections::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_MenuDeactivated>(this, &CreditsSections::RestoreCatPawCursor);
}

void CreditsSections::Disabled() {
  if (GameCursor* hand = GameCursor::Input()) hand->SetCursorMode(GameCursor::CursorMode::Human);
}

void CreditsSections::Begin() {
  if (Sections.empty()) return CreditsComplete();
  ShowSection(m_sectionIndex, SectionPart::Primary);
  if (auto* eyes = object().Get<Animator>()) eyes->SetTrigger("OpenEyes");
  else OnEyesOpened();
}

void CreditsSections::OnEyesOpened() {
  m_creditsActive = true;
  RunningLevel::SetInteractable(true);
  SetCatPawCursor();
}

// ---- From part to part

void CreditsSections::ShowSection(int index, SectionPart part) {
  for (CreditsSection* section : Sections)
    if (section != Sections[index]) section->Show(SectionPart::None, {});
  m_sectionIndex = index;
  if (Background) Background->color = part == SectionPart::Secondary ? Color{0, 0, 0, 0} : Sections[index]->BGColor;
  Sections[index]->Show(part, {this, &CreditsSections::OnSectionShowComplete});
}

void CreditsSections::TransitionSection(int index, SectionPart part) {
  if (!SectionTransition) return ShowSection(index, part);
  RunningLevel::SetInteractable(false);
  SectionTransition->Sweep();
  SoundFX::Play(SectionTransition->wipeOpenSFX);
  auto after = [this](float seconds, std::function<void()> then) {
    TheTweens.Call(seconds, {this, std::move(then)}, {.realTime = true, .on = &object()});
  };
  after(SectionTransition->CoveredAfter(), [=, this] { ShowSection(index, part); });
  after(SectionTransition->wipeSpeed, [] { RunningLevel::SetInteractable(true); });
}

void CreditsSections::OnSectionShowComplete(bool allPartsComplete) {
  const bool isLast = m_sectionIndex + 1 == static_cast<int>(Sections.size());
  if (!allPartsComplete) TransitionSection(m_sectionIndex, SectionPart::Secondary);
  else if (!isLast) TransitionSection(m_sectionIndex + 1, SectionPart::Primary);
  else CreditsComplete();
}

void CreditsSections::CreditsComplete() {
  if (auto* credits = object().GetInParents<Credits>()) credits->CreditsComplete();
}

// ---- The paw

void CreditsSections::SetCatPawCursor() {
  GameCursor* hand = GameCursor::Input();
  if (!hand) return;
  hand->SetCursorMode(GameCursor::CursorMode::Cat);
  hand->SetCursorState(GameCursor::CursorState::CatPaw);
}

void CreditsSections::RestoreCatPawCursor(GameEventData&) {
  const CreditsSection* section = CurrentSection();
  const bool isCat = m_creditsActive && section && section->ShowCursor() && !MenuManager::Instance()->ModalActive();
  if (isCat && GameManager::Instance()->IsPlayingState()) SetCatPawCursor();
}

void CreditsSections::Update() {
  GameCursor* hand = GameCursor::Input();
  if (!hand || !GameManager::Instance()->IsPlayingState()) return;
  const CreditsSection* section = CurrentSection();
  const bool isShown = m_creditsActive && section && section->ShowCursor();
  if (!isShown) hand->HideCursor();
  else if (hand->cursorState == GameCursor::CursorState::Hidden) hand->Reset();
}
