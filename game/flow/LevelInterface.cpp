#include "game/flow/LevelInterface.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/Music.h"
#include "game/events/GameEventManager.h"
#include "game/flow/ArchiveManager.h"
#include "game/flow/Chapter.h"
#include "game/flow/DLCManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelManager.h"
#include "game/flow/LevelTransition.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Localisation.h"
#include "game/input/GameCursor.h"
#include "game/interludes/Interlude.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(LevelInterface)

using Pictures = AssetLibrary<Sprite>;

// With the folder where it lies: the level's own, or one around that.
static std::string NameOf(const std::string& picture, const LevelInterface& level) {
  return NearestName(level.ContentKey + "/", picture, Pictures::Has);
}

LevelInterface* LevelInterface::Active() {
  GameManager* game = GameManager::Instance();
  return game && game->levelManager ? game->levelManager->ActiveLevelInterface : nullptr;
}

std::string LevelIdOf(const SceneObject& object) {
  return Helpers::Trimmed(Helpers::Replaced(Helpers::Replaced(object.name, "(Clone)", ""), " Interface", ""));
}

// ---- What it is

std::string LevelInterface::LevelId() const { return LevelIdOf(object()); }
std::string LevelInterface::FileName() const { return ContentKey.substr(ContentKey.rfind('/') + 1); }
bool LevelInterface::HasPicture(const std::string& name) const { return Pictures::Has(NameOf(name, *this)); }
Asset<Sprite> LevelInterface::Picture(const std::string& name) const {
  return name.empty() ? nullptr : Pictures::Get(NameOf(name, *this));
}

bool LevelInterface::IsTodaysHolidayDaily(DateTime day) const {
  return std::any_of(DailyDates.begin(), DailyDates.end(), [&](DateTime date) { return date.Date() == day.Date(); });
}

bool LevelInterface::IsRuzirEdoz() const {
  bool isRandomized = m_level ? m_level->IsRandomized() : IsRandomizable;
  return (IsHolidayDaily() || isRandomized) && !IsArchiveLevel();
}

bool LevelInterface::IsArchiveLevel() const {
  ArchiveManager* archive = GameManager::Instance()->ArchiveManager;
  return archive && archive->GetArchiveLevel(*this);
}

bool LevelInterface::IsCampaignLevel() const {
  return !IsChapter() && !IsRuzirEdoz() && !IsDLCLevel() && !IsArchiveLevel();
}

const DLCDetails* LevelInterface::DLCDetails() const {
  DLCManager* expansions = GameManager::Instance()->DLCManager;
  return expansions ? expansions->GetDLCByLevel(*this) : nullptr;
}

// ---- The running level

SceneObject* LevelInterface::LevelTransform() const { return m_level ? &m_level->object() : nullptr; }

bool LevelInterface::interactable() const {
  return m_level && m_level->interactable && GameManager::Instance()->IsPlayingState();
}

bool LevelInterface::IsTransitioning() const {
  return m_level && (m_transition->IsRunning() || m_level->IsTransitioning());
}

bool LevelInterface::TransitionInCompleted() const {
  return m_level && !IsTransitioning() && m_level->object().Position() == Vec3();
}

bool LevelInterface::Completed() const { return m_level && m_level->Completed(); }
bool LevelInterface::Solved() const { return m_level && m_level->Solved(); }
bool LevelInterface::Skipped() const { return m_level && m_level->Skipped() && !IsChapter() && !IsCredits; }

bool LevelInterface::DoCompleteSilently() const { return CompleteSilently && !TheLevels().ShuffleActive(); }
bool LevelInterface::DoPreventRetryMenu() const {
  return (PreventRetryMenu || CancelTransition) && !TheLevels().ShuffleActive();
}

bool LevelInterface::ShowRetryMenu() const {
  return SolutionCount != 0 && SaveSystem::HasData() && SaveSystem::data->playerPrefs.showRetryMenu &&
         !DoPreventRetryMenu() && !Skipped() && !IsRuzirEdoz() && !DoCompleteSilently();
}

bool LevelInterface::Skippable() const {
  if (!Resettable() || m_level->preventSkipping || Completed() || IsRuzirEdoz() || IsCredits) return false;
  return std::none_of(m_level->interludes.begin(), m_level->interludes.end(),
                      [](Interlude* interlude) { return interlude && interlude->InterludeIsEndingLevel(); });
}

bool LevelInterface::AllowPause() const {
  std::vector<Ref<Interlude>> scenes = interludes();
  return std::all_of(scenes.begin(), scenes.end(),
                     [](Interlude* interlude) { return !interlude || interlude->AllowPause(); });
}

bool LevelInterface::HintAvailable() const { return !IsTransitioning() && !Completed() && !HintImages().empty(); }

bool LevelInterface::IsInColourblindMode() const {
  return ColourblindContentKey.empty() ? WantsColourblindMode() : m_loadedAddressableKey == ColourblindContentKey;
}

bool LevelInterface::WantsColourblindMode() const {
  return HasColourblindMode && SaveSystem::HasData() && SaveSystem::data->playerPrefs.colourblindMode;
}

bool LevelInterface::IsInWantedMode() const { return IsInColourblindMode() == WantsColourblindMode(); }

std::vector<Asset<Sprite>> LevelInterface::HintImages() const {
  if (!m_level) return {};
  std::vector<Asset<Sprite>> pages = m_level->Hints();
  if (!pages.empty()) return pages;
  auto page = [&](int number) { return NameOf("pages/" + FileName() + "_" + std::to_string(number), *this); };
  for (int i = 1; Pictures::Has(page(i)); ++i) pages.push_back(Pictures::Get(page(i)));
  return pages;
}
std::vector<Ref<Interlude>> LevelInterface::interludes() const {
  return m_level ? m_level->interludes : std::vector<Ref<Interlude>>();
}
bool LevelInterface::InterludesComplete() const { return !m_level || !m_level->OutstandingInterlude(); }
int LevelInterface::RandomSeed() const { return m_level ? m_level->RandomSeed() : -1; }
Color LevelInterface::ActiveBackgroundColor() const {
  const Color own = m_level ? m_level->BackgroundColor() : Color{0, 0, 0, 0};
  return own == Color{0, 0, 0, 0} ? BackgroundColor : own;
}
int LevelInterface::score() const { return m_level ? m_level->score : 0; }

const std::vector<Ref<LevelObject>>& LevelInterface::allLevelObjects() const {
  static const std::vector<Ref<LevelObject>> none;
  return m_level ? m_level->allLevelObjects : none;
}

int LevelInterface::GetPlacedObjectsCount() const {
  const std::vector<Ref<LevelObject>>& objects = allLevelObjects();
  return static_cast<int>(
      std::count_if(objects.begin(), objects.end(), [](LevelObject* object) { return object && object->Placed(); }));
}

void LevelInterface::SetActive(bool active) {
  object().SetActive(active);
  if (m_level) m_level->object().SetActive(active);
}

void LevelInterface::SetInteractable(bool interactable) {
  if (m_level) m_level->interactable = interactable;
}

void LevelInterface::SetLocalPosition(Vec3 position) { m_level->object().SetLocalPosition(position); }

void LevelInterface::RegisterObjectController(ObjectController& controller) {
  m_level->RegisterObjectController(controller);
}

void LevelInterface::SetupLevelObjects(const std::vector<Ref<LevelObject>>& levelObjects, bool clear,
                                       bool sortObjects) {
  m_level->SetupLevelObjects(levelObjects, clear, sortObjects);
}

// ---- Its content

Task<Ref<Level>> LevelInterface::LoadLevel(bool forceReload) {
  if (m_level) {
    if (!forceReload && IsInWantedMode()) co_return m_level;
    ReleaseAssetsAndDestroyLevel();
  }
  const SceneObject& content = *co_await LoadTemplate();
  if (GameCursor* hand = GameCursor::Input()) m_timesHandWasHidden = hand->timesHidden;
  SceneObject* root = Instantiate(content, &object());
  m_level = root->Get<::Level>();
  if (!m_level) {
    DestroyNow(root);
    throw std::runtime_error("the content of " + LevelId() + " has no Level at its root");
  }
  m_transition = root->Add<LevelTransition>();
  m_transition->level = this;
  SetActive(true);
  ListenToLevelEvents(true);
  co_return m_level;
}

Task<> LevelInterface::LoadAhead() {
  const SceneObject& content = *co_await LoadTemplate();
  for (SpriteRenderer* picture : content.AllInChildren<SpriteRenderer>(Inactive::Included)) picture->Prepare();
}

Task<const SceneObject*> LevelInterface::LoadTemplate() {
  const std::string key = WantsColourblindMode() && !ColourblindContentKey.empty() ? ColourblindContentKey : ContentKey;
  if (!PreLoadTemplate && m_loadedAddressable && key == m_loadedAddressableKey) co_return m_loadedAddressable.get();
  ReleaseAddressable();
  if (PreLoadTemplate) co_return &*PreLoadTemplate;
  m_loadedAddressable = co_await Content::LoadTemplate(key);
  m_loadedAddressableKey = key;
  co_return m_loadedAddressable.get();
}

Task<bool> LevelInterface::LevelAddressableAssetExists() {
  try {
    co_await Content::LoadTemplate(ContentKey);
    co_return true;
  } catch (const std::exception&) { co_return false; }
}

void LevelInterface::ReleaseAddressable() {
  m_loadedAddressable = nullptr;
  m_loadedAddressableKey.clear();
}

void LevelInterface::DestroyLevel() {
  if (!m_level) return;
  m_transition->Stop();
  ListenToLevelEvents(false);
  DestroyAtFrameEnd(&m_level->object());
  m_level = nullptr;
}

void LevelInterface::ReleaseAssetsAndDestroyLevel() {
  SetActive(false);  // or what waits for its start still starts, in no level
  DestroyLevel();
  ReleaseAddressable();
}

// ---- Coming and going

void LevelInterface::TransitionLevelIn() { m_transition->In(); }
void LevelInterface::TransitionLevelOut(bool vanish, bool silently, float delay, Callback<> onTweenComplete) {
  m_transition->Out(vanish, silently, delay, std::move(onTweenComplete));
}
void LevelInterface::PauseTransitionTween() { m_transition->Pause(true); }
void LevelInterface::ResumeTransitionTween() { m_transition->Pause(false); }

void LevelInterface::HasComeIn() {
  GameCursor* hand = GameCursor::Input();
  if (hand && hand->cursorState == GameCursor::CursorState::Hidden && hand->timesHidden == m_timesHandWasHidden)
    hand->Reset();
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionInComplete>({.LevelInterface = this});
}

// What the last entry up to a level's own asks for, or else their catalogue; null when that is nothing.
static QueueMusic* MusicOfChapter(const LevelInterface& level, const LevelList& levels) {
  const SceneObject* catalogue = levels.empty() ? nullptr : levels.front()->object().Parent();
  QueueMusic* music = catalogue ? catalogue->Get<QueueMusic>() : nullptr;
  for (LevelInterface* entry : levels) {
    if (auto* own = entry->object().Get<QueueMusic>()) music = own;
    if (entry->LevelIndex == level.LevelIndex) return music;
  }
  return nullptr;
}

Task<> LevelInterface::QueueLevelMusic(bool fromStart) {
  std::vector<Ref<QueueMusic>> queues = m_level->musicQueues;
  const bool isOwn = !queues.empty();
  if (!isOwn) queues = {MusicOfChapter(*this, TheLevels().CatalogueOf(*this))};
  Ref<Music> music = Music::Instance();
  if (!music) co_return;
  co_await music->LoadSongs(queues);
  if (fromStart && isOwn && queues[0]) queues[0]->queueType = QueueMusic::QueueType::Start;
  for (Ref<QueueMusic> queue : queues)
    if (queue && music) co_await music->QueueSong(queue, false);
}

// ---- Events

void LevelInterface::ListenToLevelEvents(bool listen) {
  auto on = [&]<class Event>(Event, void (LevelInterface::*method)(GameEventData&)) {
    if (listen) GameEventManager::AddEventListener<Event>(this, method);
    else GameEventManager::RemoveEventListener<Event>(this, method);
  };
  if (IsChapter()) {
    on(GameEvent_LevelTransitionInComplete(), &LevelInterface::DoChapterIntro);
    on(GameEvent_LevelReset(), &LevelInterface::ChapterReset);
  } else {
    on(GameEvent_ObjectControllerSolved(), &LevelInterface::CheckWinCondition);
    on(GameEvent_LevelHintTaken(), &LevelInterface::HintTaken);
  }
}

void LevelInterface::CheckWinCondition(GameEventData& data) {
  ::Level* const content = m_level;
  if (!content) return;
  int scoreBefore = score();
  if (content->CheckWinCondition(data)) {
    GameEventManager::AddGameEvent<GameEvent_LevelConditionMet>({.LevelInterface = this});
    if (m_level == content) CompleteLevel();
  }
  if (m_level == content && score() != scoreBefore)  // it may have been restarted or left
    GameEventManager::AddGameEvent<GameEvent_LevelScoreChanged>({.LevelInterface = this});
}

void LevelInterface::HintTaken(GameEventData& data) {
  if (!m_level || data.LevelInterface != this) return;
  m_level->SetLevelHintTaken(true);
  SaveData::LevelCompletionData* record = IsRuzirEdoz() ? nullptr : GetLevelCompletionData();
  if (record) record->hintUsed |= HintUsed();  // at once, since the level may be left or begun anew
}

void LevelInterface::DoChapterIntro(GameEventData&) {
  auto* chapter = dynamic_cast<Chapter*>(Level());
  CompleteLevel();
  if (chapter && m_level == chapter) chapter->ChapterUnderline();
}

void LevelInterface::ChapterReset(GameEventData&) {
  if (auto* chapter = dynamic_cast<Chapter*>(Level())) chapter->SetChapterText();
}

void LevelInterface::CompleteLevel() {
  if (!m_level || Completed()) return;
  const Interlude* awaited = m_level->OutstandingInterlude();
  if (!awaited) TheLevels().LevelComplete(*this, m_level->solvedSolutionId);
  else if (m_level->conditionMet && !awaited->eventQueued)
    LogWarning(LevelId() + " is not over before " + awaited->Title() + ", which nothing has queued");
}
