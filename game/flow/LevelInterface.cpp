#include "game/flow/LevelInterface.h"

#include <algorithm>
#include <cctype>
#include <map>

#include "engine/content/ContentValue.h"
#include "engine/core/NotKnown.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/Music.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/ArchiveManager.h"
#include "game/flow/Chapter.h"
#include "game/flow/DLCManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelManager.h"
#include "game/flow/LevelsCompletionInfo.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Lists.h"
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

// An entry of a catalogue, or null when the name has another form.
static SceneObject* EntryNamedBy(const ContentValue& from) {
  const std::string name = from.json.isString() ? from.json.asString() : "";
  const std::size_t end = name.rfind('/');
  Content& content = from.file.content;
  if (end == name.npos || !IsFile(content.Folder() + "/" + content.FileOf(name.substr(0, end)))) return nullptr;
  const SceneObject* catalogue = content.GetTemplate(name.substr(0, end));
  return catalogue ? catalogue->Child(name.substr(end + 1)) : nullptr;
}

void Read(const ContentValue& from, Ref<LevelInterface>& level) {
  Template entry;
  if (SceneObject* found = EntryNamedBy(from)) {
    level = found->Get<LevelInterface>();
    return;
  }
  Read(from, entry);
  level = entry ? entry->Get<LevelInterface>() : nullptr;
  if (entry && !level) from.Wrong("this template has no LevelInterface at its root");
}

// "Pencil Case" lies in levels/pencil_case, beside its catalogue.
static std::string ContentKeyOf(std::string name, const std::string& catalogueFile) {
  for (char& letter : name) letter = letter == ' ' ? '_' : static_cast<char>(std::tolower(letter));
  return catalogueFile.substr(0, catalogueFile.rfind('/') + 1) + "levels/" + name;
}

// Among alike ones it stands in their list.
static const Json::Value* LineOf(const std::string& entry, const Json::Value& lines) {
  for (const Json::Value& line : lines) {
    if (!line.isObject()) continue;
    if (line["name"] == entry) return &line;
    if (const Json::Value* found = LineOf(entry, line["each"])) return found;
  }
  return nullptr;
}

// With the entry's own line, where it stands in a catalogue.
static void WrongEntry(const ContentValue& from, const SceneObject& entry, const std::string& what) {
  if (!from.json.isString()) return from.Wrong(what);
  ContentFile file{from.file.content, from.file.content.FileOf(from.json.asString())};
  const Json::Value json = file.Load().value_or(Json::Value());
  const ContentValue catalogue(file, json, nullptr, entry.Parent()->name);
  const Json::Value* line = LineOf(entry.name, json["children"]);
  ContentValue(file, line ? *line : json, &catalogue, entry.name).Wrong(what);
}

static LevelList EntriesBelow(const SceneObject& catalogue, const ContentValue& from) {
  LevelList levels;
  const std::string file = from.file.content.FileOf(from.json.asString());
  for (SceneObject* entry : catalogue.Children()) {
    auto* level = entry->Get<LevelInterface>();
    if (!level) {
      WrongEntry(from, *entry, "it has no LevelInterface");
      continue;
    }
    if (!level->SolutionCount && !level->IsChapter() && !level->IsCredits) level->SolutionCount = 1;
    if (level->ContentKey.empty()) level->ContentKey = ContentKeyOf(level->LevelId(), file);
    for (const std::string& icon : {level->LockedIcon, level->UnlockedIcon}) {
      if (icon.empty() || Pictures::Has(NameOf(icon, *level))) continue;
      std::vector<std::string> names = Pictures::Names();
      std::ranges::transform(names, names.begin(), WithoutFolder);
      WrongEntry(from, *entry, NotKnown("picture", icon, names));
    }
    levels.push_back(level);
  }
  return levels;
}

// What its card leaves out: it is the next chapter, and has all levels up to the one after it. They have its colour.
static void CompleteChapters(const LevelList& levels, Color color) {
  int number = 0;
  std::vector<int>* open = nullptr;
  for (LevelInterface* level : levels) {
    if (level->IsChapter()) color = level->BackgroundColor;
    else if (level->BackgroundColor == Color{0, 0, 0, 0}) level->BackgroundColor = color;
    if (level->IsChapter()) {
      ChapterDetails& chapter = level->ChapterDetails;
      if (!chapter.chapterNumber) chapter.chapterNumber = number + 1;
      number = chapter.chapterNumber;
      open = chapter.levelIndicesInChapter.empty() ? &chapter.levelIndicesInChapter : nullptr;
    } else if (open && !level->IsCredits) {
      open->push_back(level->LevelIndex);
    }
  }
}

void Read(const ContentValue& from, LevelList& levels) {
  int next = 0;
  Color color{0, 0, 0, 0};
  if (from.json.isString()) {
    Template catalogue;
    Read(from, catalogue);
    levels = catalogue ? EntriesBelow(*catalogue, from) : LevelList();
    if (const auto* all = catalogue ? catalogue->Get<LevelInterface>() : nullptr)
      next = std::max(0, all->LevelIndex), color = all->BackgroundColor;
  } else {
    Read<Ref<LevelInterface>>(from, levels);
  }
  std::map<int, LevelInterface*> byIndex;
  for (LevelInterface* level : levels) {
    if (level->LevelIndex < 0) level->LevelIndex = next;
    next = level->LevelIndex + 1;
    LevelInterface* other = byIndex.emplace(level->LevelIndex, level).first->second;
    if (other != level)
      WrongEntry(from, level->object(),
                 "\"" + other->LevelId() + "\" has the same LevelIndex, " + std::to_string(level->LevelIndex));
  }
  CompleteChapters(levels, color);
}

std::string LevelIdOf(const SceneObject& object) {
  return Helpers::Trimmed(Helpers::Replaced(Helpers::Replaced(object.name, "(Clone)", ""), " Interface", ""));
}

// ---- What it is

std::string LevelInterface::LevelId() const { return LevelIdOf(object()); }
std::string LevelInterface::FileName() const { return ContentKey.substr(ContentKey.rfind('/') + 1); }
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

// ---- How far the player has come with it

SaveData::LevelCompletionData* LevelInterface::GetLevelCompletionData() const {
  return SaveSystem::HasData() ? SaveSystem::data->GetLevelCompletionData(*this) : nullptr;
}

bool LevelInterface::IsUnlockedOnLevelSelect() const {
  const SaveData::LevelCompletionData* record = GetLevelCompletionData();
  return record && record->unlockedOnLevelSelect;
}

int LevelInterface::SolutionsFoundCount() const {
  if (m_level && IsRuzirEdoz()) {
    RuzirEdozDetails* day = GameManager::Instance()->PlayedRuzirEdoz();
    return day ? static_cast<int>(day->SolvedIds().size()) : 0;
  }
  const SaveData::LevelCompletionData* record = GetLevelCompletionData();
  // What was found before a level changed stays found, but counts for no more stars than there are.
  return record ? std::min(static_cast<int>(record->solutions.size()), SolutionCount) : 0;
}

bool LevelInterface::AllSolutionsFound() const {
  return SolutionCount <= 0 ? IsUnlocked() : SolutionsFoundCount() >= SolutionCount;
}

bool LevelInterface::HintUsed() const {
  const SaveData::LevelCompletionData* record = GetLevelCompletionData();
  return (m_level && m_level->HintUsed()) || (record && record->hintUsed);
}

int LevelInterface::ChapterCompletionPercentage() const {
  return ChapterDetails.CompletionInfo().CompletionPercentage();
}

// ---- The running level

SceneObject* LevelInterface::LevelTransform() const { return m_level ? &m_level->object() : nullptr; }

bool LevelInterface::interactable() const {
  return m_level && m_level->interactable && GameManager::Instance()->IsPlayingState();
}

bool LevelInterface::IsTransitioning() const {
  return m_transitionTweenId > 0 || (m_level && m_level->IsTransitioning());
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
  m_start.Stop();
  m_transition.Stop();
  m_pauseTransition = false;
  TheTweens.Cancel(std::exchange(m_transitionTweenId, 0));
  if (!m_level) return;
  ListenToLevelEvents(false);
  DestroyAtFrameEnd(&m_level->object());
  m_level = nullptr;
}

void LevelInterface::ReleaseAssetsAndDestroyLevel() {
  SetActive(false);  // or what waits for its start still starts, in no level
  DestroyLevel();
  ReleaseAddressable();
}

// ---- Sliding in and out

// What the content measures as it starts is to be true, so for that moment it stands where it will be played.
Routine LevelInterface::StartInPlace() {
  SetLocalPosition({0, -100});  // nothing of it is seen yet, however tall it is
  co_await BeforeStarts();
  const Vec3 below = LevelTransform()->LocalPosition();
  SetLocalPosition({});
  co_await AfterStarts();
  SetLocalPosition(below);
}

Routine LevelInterface::BeginSlideIn() {
  while (m_pauseTransition) co_await NextFrame();
  if (!m_level) co_return;
  float ownDelay = m_level->overrideTransitionDelays.x;
  m_transitionTweenId = TheTweens.Call(ownDelay > 0 ? ownDelay : TheLevels().transitionInDelay,
                                       {this, &LevelInterface::SlideIn}, {.on = LevelTransform()});
}

// Where a slide begins or ends: the usual height, or beyond it if something would still be in view there.
float LevelInterface::HeightOutOfView(bool isAbove) const {
  const Helpers::Edges view = Helpers::WorldScreenEdges();
  const float now = LevelTransform()->Position().y;
  float height = (isAbove ? view.top : view.bottom) * TheLevels().offscreenMargin;
  const std::vector<Renderer*> parts = LevelTransform()->AllInChildren<Renderer>();
  auto isSeen = [&](const Renderer* part) {
    constexpr float rounding = 1e-3f;
    const float moved = height - now;
    const Bounds bounds = part->WorldBounds();
    return bounds.Max().y + moved > view.bottom + rounding && bounds.Min().y + moved < view.top - rounding;
  };
  while (true) {
    const auto seen = std::find_if(parts.begin(), parts.end(), isSeen);
    if (seen == parts.end()) return height;
    const Bounds bounds = (*seen)->WorldBounds();
    height = now + (isAbove ? view.top - bounds.Min().y : view.bottom - bounds.Max().y);
  }
}

void LevelInterface::SlideIn() {
  TweenId delay = m_transitionTweenId;
  LevelTransform()->SetPosition({0, HeightOutOfView(false)});
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionIn>({.LevelInterface = this});
  if (m_transitionTweenId != delay) return;  // restarted or left
  SlideTo(0, {Ease::OutCubic, Ease::OutBack}, m_level->overrideTransitionOvershoot.x,
          {this, [this] {
             SetInteractable(!m_level->conditionMet);  // it may have been solved on the way
             HasComeIn();
           }});
  if (SoundFX* sounds = SoundFX::Instance(); sounds && !TransitionSilently) sounds->TransitionIn(*this);
  QueueLevelMusic(false);
}

void LevelInterface::HasComeIn() {
  GameCursor* hand = GameCursor::Input();
  if (hand && hand->cursorState == GameCursor::CursorState::Hidden && hand->timesHidden == m_timesHandWasHidden)
    hand->Reset();
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionInComplete>({.LevelInterface = this});
}

Routine LevelInterface::BeginSlideOut(bool vanish, bool silently, float delay, Callback<> onTweenComplete) {
  while (m_pauseTransition || m_transitionTweenId) co_await NextFrame();  // it may still be sliding in
  if (!m_level) co_return;
  float ownDelay = Skipped() ? 0 : m_level->overrideTransitionDelays.y;
  auto slideOut = [=, this] { SlideOut(vanish, silently, onTweenComplete); };
  m_transitionTweenId = TheTweens.Call(ownDelay > 0 ? ownDelay : delay, {this, slideOut}, {.on = LevelTransform()});
}

void LevelInterface::SlideOut(bool vanish, bool silently, const Callback<>& onTweenComplete) {
  TweenId delay = m_transitionTweenId;
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionOut>({.LevelInterface = this});
  if (m_transitionTweenId != delay) return;  // restarted or left
  if (vanish) return onTweenComplete();
  SlideTo(HeightOutOfView(true), {Ease::InCubic, Ease::InBack}, m_level->overrideTransitionOvershoot.y,
          onTweenComplete);
  if (SoundFX* sounds = SoundFX::Instance(); sounds && !silently) sounds->TransitionOut(*this);
}

// Who hears of its end still sees the transition, and may begin another one.
void LevelInterface::SlideTo(float y, SlideEases eases, float ownOvershoot, Callback<> onComplete) {
  auto complete = [this, onComplete] {
    TweenId finished = m_transitionTweenId;
    onComplete();
    if (m_transitionTweenId == finished) m_transitionTweenId = 0;
  };
  bool isPlain = IsChapter() || ownOvershoot == 0;
  m_transitionTweenId =
      TheTweens.MoveLocalY(*LevelTransform(), y, TheLevels().transitionSpeed,
                           {.ease = isPlain ? eases.plain : eases.overshooting,
                            .overshoot = ownOvershoot > 0 ? ownOvershoot : TheLevels().transitionOvershoot,
                            .onComplete = {this, complete}});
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

void LevelInterface::PauseTransitionTween() {
  m_pauseTransition = true;
  TheTweens.Pause(m_transitionTweenId);
}

void LevelInterface::ResumeTransitionTween() {
  m_pauseTransition = false;
  TheTweens.Pause(m_transitionTweenId, false);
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
