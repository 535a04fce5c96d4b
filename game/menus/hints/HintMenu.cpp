#include "game/menus/hints/HintMenu.h"

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Extensions.h"
#include "game/menus/hints/HintManager.h"
#include "game/menus/hints/HintPage.h"
#include "game/menus/widgets/CleanableSurfaceUI.h"
#include "game/menus/widgets/DragObjectUI.h"
#include "game/objects/ObjectController.h"

REGISTER_COMPONENT(HintMenu)

static HintManager& Manager() { return *TheGame().HintManager; }

void HintMenu::Init(std::shared_ptr<::MenuData> menuData) {
  // While the menu is hidden, too.
  GameEventManager::AddEventListener<GameEvent_ObjectControllerEnteredPhase>(this, &HintMenu::SetHintController);
  GameEventManager::AddEventListener<GameEvent_LevelHintTaken>(this, &HintMenu::HintTaken);
  Menu::Init(std::move(menuData));
}

void HintMenu::Setup(std::shared_ptr<::MenuData> menuData) {
  Menu::Setup(std::move(menuData));
  SetHints();
}

void HintMenu::SetVisible(bool visible) {
  if (!visible && IsFlipping()) OnPageFlipComplete();
  Menu::SetVisible(visible);
}

int HintMenu::GetHintPageIndexFromSurface(const CleanableSurface& surface) const {
  for (std::size_t i = 0; i < HintPages.size(); ++i)
    if (HintPages[i]->CleanableSurface == &surface) return static_cast<int>(i);
  return -1;
}

// ---- What the pages show

void HintMenu::SetHintController(GameEventData& data) {
  ObjectController* controller = data.ObjectController;
  if (controller && controller->HasHints() && controller->OverrideLevelHint) m_lastActivatedHintController = controller;
}

void HintMenu::SetHints() {
  const LevelInterface* level = LevelInterface::Active();
  if (level) table->color = level->ActiveBackgroundColor();
  if (m_lastActivatedHintController) {
    if (m_currentHintController == m_lastActivatedHintController) return;
    m_currentHintController = m_lastActivatedHintController;
    FillPages(m_currentHintController->Hints);
  } else if (level) {
    const Pictures pictures = level->HintImages();
    const bool areNew = DoRefreshHints(level->LevelIndex, pictures);
    m_hintLevelIndex = level->LevelIndex;
    if (areNew) FillPages(pictures);
  }
}

bool HintMenu::DoRefreshHints(int level, const Pictures& pictures) const {
  const auto shown = static_cast<int>(std::min(pictures.size(), HintPages.size()));
  return level != m_hintLevelIndex || shown != NumActiveHints() ||
         !std::equal(pictures.begin(), pictures.begin() + shown, HintPages.begin(),
                     [](const Asset<Sprite>& picture, HintPage* page) { return page->HintImage->sprite == picture; });
}

void HintMenu::FillPages(const Pictures& pictures) {
  if (pictures.size() > HintPages.size()) LogWarning("The notebook has fewer pages than there are hints");
  m_maxHintIndex = std::max(0, static_cast<int>(std::min(pictures.size(), HintPages.size())) - 1);
  for (std::size_t i = 0; i < HintPages.size(); ++i) {
    HintPage& page = *HintPages[i];
    const bool isUsed = i < pictures.size() && pictures[i];
    page.HintImage->sprite = isUsed ? pictures[i] : nullptr;
    page.HintImage->color = isUsed ? Color{1, 1, 1, 1} : Color{0, 0, 0, 0};
    if (isUsed) page.HintImage->object().Need<RectTransform>().SetSize(page.HintImage->NativeSize());
    page.PageFlipMask->SetTrigger("Reset");
    page.CleanableSurface->ResetDirt();
    page.object().SetActive(false);
  }
  m_currentHintIndex = m_animatingTowardsHintIndex = 0;
  Manager().ResetFlags();
  EnableHint(0);
  ShowControls();
  notepad->object().SetLocalRotation(Extensions::RandomElement<float>(TheWhim, {5, 2.5f, 1, -1, -2.5f, -5}));
}

// ---- Turning pages

void HintMenu::SwitchToHint(int index) {
  if (index < 0 || index > m_maxHintIndex || IsFlipping() || IsClosing()) return;
  EnableHint(index);
  if (index != m_currentHintIndex) StartPageFlipAnimation(index);
}

void HintMenu::EnableHint(int index) {
  HintPages[index]->object().SetActive(true);
  Manager().cleanableScribble = HintPages[index]->CleanableSurface;
  HintSeen(Manager().HintsTakenIndexes().contains(index));
}

// The page in front rises, or comes down again, and uncovers or covers the one behind.
void HintMenu::StartPageFlipAnimation(int index) {
  const bool isForward = index > m_currentHintIndex;
  HintPages[std::min(index, m_currentHintIndex)]->PageFlipMask->SetTrigger(isForward ? "AnimateHideHigher"
                                                                                     : "AnimateRevealHigher");
  HintPages[std::max(index, m_currentHintIndex)]->PageFlipMask->SetTrigger(isForward ? "AnimateRevealLower"
                                                                                     : "AnimateHideLower");
  PageFlipSurface->object().SetActive(true);
  PageFlipSurface->SetTrigger(isForward ? "Animate" : "AnimateReverse");
  Eraser->object().Need<Image>().raycastTarget = false;  // nobody rubs a page that turns
  m_animatingTowardsHintIndex = index;
  SoundFX::Play(PageFlipSFX);
}

void HintMenu::OnPageFlipComplete() {
  PageFlipSurface->object().SetActive(false);
  Eraser->object().Need<Image>().raycastTarget = true;
  HintPages[m_currentHintIndex]->object().SetActive(false);  // or the eraser would rub it, too
  m_currentHintIndex = m_animatingTowardsHintIndex;
  ShowControls();
}

void HintMenu::ShowControls() {
  NextHintControl->SetActive(m_currentHintIndex < m_maxHintIndex);
  PreviousHintControl->SetActive(m_currentHintIndex > 0);
}

// ---- Who has seen it

void HintMenu::HintTaken(GameEventData&) {
  HintSeen(true);
  if (auto* looks = hintSeenIcon ? hintSeenIcon->Get<Animator>() : nullptr) looks->SetTrigger("Start");
}

void HintMenu::HintSeen(bool seen) {
  if (!hintSeenIcon) return;
  TheTweens.Cancel(m_rising);
  if (seen) m_rising = TheTweens.Scale(*hintSeenIcon, {1, 1, 1}, 1, {.ease = Ease::OutElastic, .realTime = true});
  else hintSeenIcon->SetLocalScale({1, 0, 1});
}
