#include "game/menus/FirstLight.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "engine/content/Texts.h"
#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "engine/core/World.h"
#include "engine/maths/Numbers.h"
#include "engine/render/Painter.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "game/audio/AudioManager.h"
#include "game/flow/GameManager.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/input/PadloomPlayer.h"
#include "game/menus/IntroCredits.h"
#include "game/menus/MenuManager.h"
#include "game/menus/MenuTheme.h"
#include "game/menus/TitleMenu.h"
#include "game/menus/dialogs/UIModal.h"
#include "game/services/IntroManager.h"
#include "game/services/MobileLicenseManager.h"

REGISTER_COMPONENT(FirstLight)

void FirstLight::Created() {
  object().SetParent(nullptr);
  World::Get().KeepThroughScenes(object());
}

void FirstLight::Started() {
  const auto* services = World::Get().Find<MobileLicenseManager>();
  const SaveData* save = services ? services->m_localSave.get() : nullptr;
  if (save) AudioManager::SetVolumes(save->playerPrefs);
  Texts::Get().SelectChosen(save ? save->playerPrefs.language : -1);
  m_isKnown = save;
  credits->Init(nullptr);
  credits->SetVisible(true);
  Play();
}

// On the other cores, once the first picture is there and while the cat still sleeps: nothing shall stop it in the
// middle of a leap.
void FirstLight::ReadAhead() const {
  if (!Painter::Exists()) return;
  SpritePages& pictures = Painter::Get().sprites;
  for (const Asset<Sprite>& picture : soon) pictures.Prepare(*picture);
  const auto* title = Content::Get().GetTemplate("menus/title")->Get<TitleMenu>();
  for (const Image* image : title->object().AllInChildren<Image>(Inactive::Included)) {
    const auto* theme = image->object().GetInParents<MenuTheme>(Inactive::Included);
    if (image->sprite && (!theme || theme == title->Themes.front())) pictures.Prepare(*image->sprite);
  }
}

static const IntroManager* Question() {  // none once the game is on its way
  const auto* services = World::Get().Find<MobileLicenseManager>();
  return services ? static_cast<const IntroManager*>(services->introManager) : nullptr;
}

static bool IsGameThere() {
  const MenuManager* menus = MenuManager::Instance();
  return GameManager::Instance() && menus && menus->ActiveMenu() && !menus->IsTransitioning();
}

bool FirstLight::Takes(const GameCursor& hand) const {
  using enum Controller::Type;
  const Controller* device = PadloomPlayer::ActiveController();
  const bool hasNoPointer = device && (device->type == Keyboard || device->type == Joystick);
  constexpr float kNear = 1.6f;  // units: it swings
  const auto corners = ring->WorldCorners();
  if (m_isKnown || credits->object().IsActive()) return m_isKnown;
  return hasNoPointer || Length(hand.cursorWorldPos - (corners[0] + corners[2]) * 0.5f) < kNear;
}

void FirstLight::Update() {
  const GameCursor* hand = GameCursor::Input();
  if (!hand || m_isOver) return;
  auto* services = World::Get().Find<MobileLicenseManager>();
  const bool isOtherKey = InputHelpers::InputStartPress() || InputHelpers::InputBackPress();
  if ((InputHelpers::InputGrabPress() && Takes(*hand)) || (m_isKnown && isOtherKey)) {
    m_grip = hand->cursorUIPos.y;
    if (Question()) m_isPulled = true;
    else if (services) services->Hurry();  // the cat has it already
  }
  if (!m_isPulled) return;
  constexpr float kLeast = 40, kMost = 110, kBack = 2, kSpeed = 20;
  const float pulled = InputHelpers::InputGrab() ? std::clamp(m_grip - hand->cursorUIPos.y, kLeast, kMost) : 0;
  const float now = Lerp(cord->AnchoredPosition().y, -pulled, 1 - std::exp(-kSpeed * TheClock.realFrame));
  cord->SetAnchoredPosition({0, now});
  if (pulled == 0 && now > -kBack && services) services->Hurry();  // not before: loading makes the hand stumble
}

Routine FirstLight::Play() {
  cat->Play(tries.front());
  cat->speed = 0;  // it sleeps on
  co_await EndOfFrame();
  ReadAhead();
  credits->OnMenuTransitionIn({});
  co_await Until([this] { return !credits->object().IsActive(); });
  cat->speed = 1;
  constexpr double kTry = 1.5;  // seconds
  for (std::size_t next = 0; Question(); next = next + 1 < tries.size() ? next + 1 : 1) {
    const bool wasPulled = m_isPulled;
    cat->Play(wasPulled ? "Sits" : tries[next]);
    co_await Until([=, this, end = TheClock.realNow + kTry] {
      return TheClock.realNow >= end || m_isPulled != wasPulled || !Question() || Question()->IsAsking();
    });
    if (!Question()) break;
    if (!Question()->IsAsking()) {
      if (wasPulled && !InputHelpers::InputGrab()) m_isPulled = false;  // a service takes its time: it tries again
      continue;
    }
    m_isOver = true, m_isPulled = false;
    cord->SetAnchoredPosition({});
    cat->Play("Gone");  // it has sat down on what the player is asked about
    co_await Until([] { return !Question(); });
  }
  constexpr float kLeap = 0.4f;
  cat->Rebind();
  cat->Play(m_isPulled ? "Sits" : "Catches");
  if (!m_isPulled) co_await RealSeconds(kLeap);
  co_await Until([this] { return IsGameThere() && !(m_isPulled && InputHelpers::InputGrab()); });
  m_isOver = true;
  constexpr float kPull = 0.1f, kFlight = 0.55f, kLast = 0.2f;
  auto* title = MenuManager::Instance()->GetMenu<TitleMenu>();
  if (m_isPulled) {
    cat->SetEnabled(false);
    sitting->SetParent(blind->object().Children().front());  // where the title's cat sits, too
  } else {
    cat->Play("Flies");
    if (title) title->LetCatIn(kPull + kFlight);
  }
  TheTweens.Value(0, 1, kFlight,
                  {.ease = Ease::InQuad,
                   .delay = kPull,
                   .realTime = true,
                   .onStep = {this, [this](float part, float) { Raise(part); }},
                   .on = &object()});
  co_await RealSeconds(kPull + kFlight + kLast);
  if (m_isPulled && title) title->PromptForReview();
  DestroyAtFrameEnd(&object());
}

// The picture stays where it is: it is the dark that goes.
void FirstLight::Raise(float part) {
  const float height = object().Need<RectTransform>().Size().y * part;
  blind->SetOffsets({0, height}, {0, 0});
  blind->object().Children().front()->Need<RectTransform>().SetAnchoredPosition({0, -height / 2});
  lath->SetAnchoredPosition({0, height - lath->Size().y / 2});
  if (m_isPulled) cord->SetAnchoredPosition({0, height});
}
