#include "game/mechanics/dance/catintro/RadialCatIntro.h"

#include <cmath>
#include <utility>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/maths/Random.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/Music.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/dance/catintro/ColorRegistry.h"

REGISTER_COMPONENT(RadialCatIntro)

using CircleType = CircleManager::CircleType;

static constexpr float kWholeView = 15;  // units from the middle, on any screen

static void SetTrigger(const Ref<Animator>& animator, const char* trigger) {
  if (animator) animator->SetTrigger(trigger);
}

static void SetActive(const std::vector<Ref<SceneObject>>& scene, bool active) {
  for (SceneObject* part : scene)
    if (part) part->SetActive(active);
}

void RadialCatIntro::Init() {
  object().SetActive(true);
  IsComplete = false;
  m_startTime = TheClock.now;
  if (circle && BackCircles && FrontCircles)
    m_circles = {*circle, *BackCircles, *FrontCircles, CircleCount, World::TheOne<ColorRegistry>()};
  SetActive(HiddenStageSettings.scene, true);
  SetActive(RevealStageSettings.scene, false);
  m_wait = HiddenStageSettings.EyesOpenDelay;
  m_stage = Stage::Hidden;
}

Color RadialCatIntro::BackgroundColor() const {
  return m_stage == Stage::Hidden ? HiddenStageSettings.CatHiddenBGColor : RevealStageSettings.CatRevealBGColor;
}

float RadialCatIntro::NormalToClosestNote() const {
  const SongClock& song = SongClock::Get();
  const float interval = PetStageSettings.BeatPressInterval;
  return 2 * std::abs(song.OffStep(interval)) / song.Seconds(interval);
}

Color RadialCatIntro::CircleColor(int index) const {
  const std::vector<Color>& colors = PetStageSettings.CircleColors;
  return colors.empty() ? Color() : colors[static_cast<std::size_t>(index) % colors.size()];
}

void RadialCatIntro::Purr() const {
  const Vec2 volume = PetStageSettings.PurrVolumeRange;
  SoundFX::Play(PetStageSettings.PurringSFX, TheWhim.Float(volume.x, volume.y));
}

void RadialCatIntro::Update() {
  ShowNote();
  if (m_stage == Stage::Hidden) Blink();
  else if (m_stage == Stage::Petting) ShowDiscs();
  else if (m_stage == Stage::Dancing) Dance();
}

void RadialCatIntro::ShowNote() {
  const float note = SongClock::Get().PartOfStep(PetStageSettings.BeatPressInterval);
  std::vector<Ref<Animator>> dancers = PetStageSettings.Garnish;
  dancers.insert(dancers.end(), {CatImage, TailImage});
  for (Animator* dancer : dancers)
    if (dancer && dancer->IsRunning()) dancer->SetFloat("Note", note);
}

// ---- In the dark

void RadialCatIntro::Blink() {
  m_wait -= TheClock.frame;
  if (m_wait > 0) return;
  const Vec2 range = HiddenStageSettings.BlinkIntervalRange;
  m_wait = TheWhim.Float(range.x, range.y);
  SetTrigger(EyesImage, EyesImage && EyesImage->CurrentState().name == "EyesShut" ? "EyesOpen" : "EyesBlink");
}

void RadialCatIntro::OnClick() {
  if (m_stage == Stage::Hidden) Reveal();
  else if (m_stage == Stage::Petting) Pet();
}

// What was dark goes on in front, with a hole in it that grows.
void RadialCatIntro::Reveal() {
  m_stage = Stage::Revealed;
  if (GameManager* game = GameManager::Instance()) game->SetBackgroundColor(RevealStageSettings.CatRevealBGColor);
  SetActive(HiddenStageSettings.scene, false);
  SetActive(RevealStageSettings.scene, true);
  const Color dark = HiddenStageSettings.CatHiddenBGColor;
  m_underlay = m_circles.LoanCircle(CircleType::Background);
  m_overlay = m_circles.LoanCircle(CircleType::Background);
  m_colorCycleIndex = 0;
  ShowDiscs();
  const bool isSeen = m_circles.BeginCircleAnim({.circleType = CircleType::Foreground,
                                                 .start = {dark, kWholeView, kWholeView},
                                                 .end = {dark, kWholeView, 0},
                                                 .time = RevealStageSettings.RevealCircleAnimTime},
                                                {this, [this] { m_stage = Stage::Petting; }});
  if (!isSeen) m_stage = Stage::Petting;
  if (!PetStageSettings.GoodPetSFX.empty()) SoundFX::Play(PetStageSettings.GoodPetSFX[0]);
  Purr();
}

// ---- Being stroked

bool RadialCatIntro::IsInTime() const {
  constexpr double kTooLong = 60;  // seconds
  const PetSettings& settings = PetStageSettings;
  const bool isTired = m_attempts > settings.AutoCompletePetCount && TheClock.now - m_startTime > kTooLong;
  return isTired || NormalToClosestNote() <= settings.InputErrorMarginNormal;
}

void RadialCatIntro::Pet() {
  constexpr float kHold = 1;  // seconds in which it only enjoys it, or minds
  const PetSettings& settings = PetStageSettings;
  if (m_endDelay >= 0 || m_hold > 0) return Purr();
  const bool isGood = IsInTime();
  m_hold = kHold;
  const double note = std::round(SongClock::Get().Beats() / settings.BeatPressInterval);
  if (m_attempts++ == 0) m_firstNote = note;
  SetTrigger(CatImage, isGood ? "GoodPet" : "BadPet");
  m_hits = isGood ? m_hits + 1 : 0;
  ShowGarnish();
  if (!isGood) return SoundFX::Play(settings.ChirpingSFX);
  ++m_colorCycleIndex;
  SpreadRing(CircleColor(m_colorCycleIndex));
  if (!settings.GoodPetSFX.empty())
    SoundFX::Play(settings.GoodPetSFX[static_cast<std::size_t>(m_hits) % settings.GoodPetSFX.size()]);
  if (m_hits < settings.TargetPetCount) return;
  m_endDelay = settings.EndStageDelay;
  if (m_attempts == m_hits && note - m_firstNote < m_hits) GameEventManager::AddGameEvent<GameEvent_CatPetStreak>();
}

// From the dish over the whole table.
void RadialCatIntro::SpreadRing(Color color) {
  constexpr float kThin = 0.15f, kWide = 0.7f;
  m_circles.BeginCircleAnim(
      {.start = {color, PetStageSettings.BGCircleRadius, kThin}, .end = {color, kWholeView, kWide}});
}

void RadialCatIntro::ShowGarnish() {
  const PetSettings& settings = PetStageSettings;
  const int count = static_cast<int>(settings.Garnish.size());
  for (int i = 0; i < count; ++i)
    if (Animator* part = settings.Garnish[i]) part->SetBool("Open", i * settings.TargetPetCount < m_hits * count);
}

// Between two strokes a disc in the next colour fills the dish exactly at each note.
void RadialCatIntro::ShowDiscs() {
  m_hold -= TheClock.frame;
  if (m_underlay && m_overlay) {
    const float whole = PetStageSettings.BGCircleRadius, off = NormalToClosestNote();
    const bool isFull = m_hold > 0 && m_hits > 0;
    const float radius = isFull ? whole : m_hold > 0 ? 0 : whole * (1 - off * off);
    m_circles.Show(*m_underlay, {CircleColor(std::max(0, m_colorCycleIndex - isFull)), whole, whole});
    m_circles.Show(*m_overlay, {CircleColor(m_colorCycleIndex + !isFull), radius, radius});
  }
  if (m_endDelay >= 0 && (m_endDelay -= TheClock.frame) < 0) BeginDance();
}

// ---- Dancing

void RadialCatIntro::BeginDance() {
  m_stage = Stage::Dancing;
  m_wait = 0;
  if (GameCursor* cursor = GameCursor::Input()) cursor->HideCursor();
  Music* music = Music::Instance();
  if (music && DanceStageSettings.CatFlipMusic) music->QueueSong(DanceStageSettings.CatFlipMusic, true);
}

void RadialCatIntro::Dance() {
  const SongClock& song = SongClock::Get();
  if (!m_isLast && song.StepBegins(DanceStageSettings.CircleEmissionRateInBeats)) EmitCircle();
}

void RadialCatIntro::EmitCircle() {
  const DanceSettings& dance = DanceStageSettings;
  const std::vector<int>& counts = dance.FrameAdvanceCircleCounts;
  const bool hasFrames = m_catFrameIndex < dance.CatFlipFrames.size();
  const int next = m_catFrameIndex < counts.size() ? counts[m_catFrameIndex] : m_circleIndex;
  m_isLast = !hasFrames && m_circleIndex >= next;
  const std::vector<Color>& colors = dance.CircleColors;
  const Color color = colors.empty() ? Color()
                      : m_isLast     ? colors.back()
                                     : colors[static_cast<std::size_t>(m_circleIndex) % colors.size()];
  if (m_isLast) OnCatFlipEvent();
  const CircleManager::CircleAnimDetails growth{.circleType = m_circleType,
                                                .start = {color, 0, kWholeView},
                                                .end = {color, kWholeView, kWholeView},
                                                .time = SongClock::Get().Seconds(dance.CircleGrowBeats)};
  auto end = [this, isLast = m_isLast] { IsComplete = isLast; };
  if (!m_circles.BeginCircleAnim(growth, {this, end})) IsComplete = m_isLast;
  if (hasFrames && m_circleIndex >= next) ShowCatFrame();
  ++m_circleIndex;
}

// Whatever has grown over it slips behind it.
void RadialCatIntro::ShowCatFrame() {
  const DanceSettings& dance = DanceStageSettings;
  if (dance.CatFlips) {
    dance.CatFlips->sprite = dance.CatFlipFrames[m_catFrameIndex];
    dance.CatFlips->object().SetActive(false);
    dance.CatFlips->object().SetActive(true);
  }
  SetActive(RevealStageSettings.scene, false);
  m_circles.MoveForgroundToBackground();
  m_circleType = CircleType::Background;
  ++m_catFrameIndex;
}

void RadialCatIntro::OnCatFlipEvent() { m_circleType = CircleType::Foreground; }
