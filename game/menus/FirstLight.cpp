#include "game/menus/FirstLight.h"

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "engine/content/Texts.h"
#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "engine/core/World.h"
#include "engine/render/Painter.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "game/audio/AudioManager.h"
#include "game/flow/GameManager.h"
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

Routine FirstLight::Play() {
  cat->Play(tries.front());
  co_await EndOfFrame();
  ReadAhead();
  constexpr double kTry = 1.5;  // seconds
  for (std::size_t next = 0; Question(); next = next + 1 < tries.size() ? next + 1 : 1) {
    cat->Play(tries[next]);
    const double end = TheClock.realNow + kTry;
    co_await Until([end] { return TheClock.realNow >= end || !Question() || Question()->IsAsking(); });
    if (!Question() || !Question()->IsAsking()) continue;
    cat->Play("Gone");  // it has sat down on what the player is asked about
    co_await Until([] { return !Question(); });
  }
  cat->Rebind();
  cat->Play("Catches");
  co_await Until(IsGameThere);
  cat->Play("Flies");
  constexpr float kPull = 0.1f, kFlight = 0.55f, kLast = 0.2f;
  if (auto* menu = MenuManager::Instance()->GetMenu<TitleMenu>()) menu->LetCatIn(kPull + kFlight);
  TheTweens.Value(0, 1, kFlight,
                  {.ease = Ease::InQuad,
                   .delay = kPull,
                   .realTime = true,
                   .onStep = {this, [this](float part, float) { Raise(part); }},
                   .on = &object()});
  co_await RealSeconds(kPull + kFlight + kLast);
  DestroyAtFrameEnd(&object());
}

// The picture stays where it is: it is the dark that goes.
void FirstLight::Raise(float part) {
  const float height = object().Get<RectTransform>()->Size().y * part;
  blind->SetOffsets({0, height}, {0, 0});
  blind->object().Children().front()->Get<RectTransform>()->SetAnchoredPosition({0, -height / 2});
  lath->SetAnchoredPosition({0, height - lath->Size().y / 2});
}
