#include "game/menus/SettingsMenu.h"

#include "engine/content/Texts.h"
#include "engine/core/Log.h"
#include "engine/platform/App.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "game/audio/AudioManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Hierarchy.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/input/PadloomPlayer.h"
#include "game/input/Vibration.h"
#include "game/services/MobileLicenseManager.h"
#include "game/services/NotificationManager.h"

REGISTER_COMPONENT(SettingsMenu)

static SaveData::Prefs& Prefs() { return SaveSystem::data->playerPrefs; }

static NotificationManager* Reminders() {
  const MobileLicenseManager* services = GameManager::Instance()->MobileLicenseManager;
  return services ? static_cast<NotificationManager*>(services->notifications) : nullptr;
}

// ---- Switches

std::vector<SettingsMenu::Switch> SettingsMenu::Switches() {
  using Saved = SaveData::Prefs;
  const auto later = [](bool) {};  // whoever it concerns reads it when it matters
  return {
      {fullscreenToggle, &Saved::fullscreen,
       [](bool) {
         Prefs().resolution = 0;  // the other one was chosen for the window, or for the full screen
         GameManager::Instance()->ApplyDisplaySettings();
       }},
      {vsyncToggle, &Saved::vsync, [](bool on) { Device::Get().SetVerticalSync(on); }},
      {batterySaverToggle, &Saved::batterySaver,
       [](bool on) { App::Get().frameLimit = on ? App::kMostFrames / 2 : App::kMostFrames; }},
      {vibrationToggle, &Saved::vibration,
       [](bool on) {
         if (Vibration* vibration = Vibration::Instance(); vibration && on) vibration->Pulse(0, 0);
       }},
      {tapToHoldToggle, &Saved::tapToHold, [](bool on) { GameCursor::Input()->isInTapToHold = on; }},
      {cursorAssistToggle, &Saved::cursorAssist, later},
      {quickSelectToggle, &Saved::quickSelect, later},
      {zoomToggle, &Saved::zoomEnabled, later},
      {wiggleEffectToggle, &Saved::wiggleEffect, later},
      {colourblindToggle, &Saved::colourblindMode, later},
      {showRetryMenuToggle, &Saved::showRetryMenu,
       [](bool on) {  // the finished level behind this menu then leads on by itself, or waits again
         const GameManager& game = TheGame();
         const Gameplay_GameState* play = game.GameplayState();
         const LevelInterface* level = LevelInterface::Active();
         if (play && play->GameplayStateData() && level && level->Completed())
           play->GameplayStateData()->SetProceedToNextLevel(!on);
       }},
  };
}

// ---- Opening and closing

static void SpeakLanguage(int index) {
  Texts::Get().SelectChosen(index);
  if (Reminders() && Prefs().notifications) Reminders()->ResetRuzirEdozNotifications();
}

void SettingsMenu::Init(std::shared_ptr<::MenuData> menuData) {
  for (const Switch& setting : Switches()) {
    if (!setting.toggle) continue;
    auto change = [setting](bool on) {
      Prefs().*setting.pref = on;
      setting.apply(on);
    };
    setting.toggle->changed.Add({this, change});
  }
  auto listen = [this](auto& control, auto change) {
    if (control) control->changed.Add({this, change});
  };
  listen(musicVolume, [](float value) { AudioManager::SetVolume("Music", Prefs().musicVolume = value); });
  listen(sfxVolume, [](float value) { AudioManager::SetVolume("SFX", Prefs().sfxVolume = value); });
  listen(languageDropdown, [this](int index) { SetLanguage(index); });
  listen(resolutionDropdown, [this](int index) { SetResolution(index); });
  listen(sensitivityDropdown, [this](int index) { SetSensitivity(index); });

  listen(notificationToggle, [this](bool on) { SetNotifications(on); });

  SpeakLanguage(Prefs().language);
  App::Get().frameLimit = Prefs().batterySaver ? App::kMostFrames / 2 : App::kMostFrames;
  Menu::Init(std::move(menuData));
}

void SettingsMenu::Setup(std::shared_ptr<::MenuData> menuData) {
  Menu::Setup(std::move(menuData));
  m_controlType = ControlType::None;
  CheckCurrentControlType();
}

void SettingsMenu::CloseMenu() {
  if (IsClosing()) return;
  SaveSystem::SaveGame();
  Close(std::exchange(m_backToTitle, false) ? GameStateType::Title : GameStateType::None);
}

void SettingsMenu::ResetLevelProgress() {
  GameManager::Instance()->levelManager->StopGame(true);
  SaveSystem::data->ResetLevelData();
  m_backToTitle = true;
  LogInfo("Level Progress successfully reset");
}

void SettingsMenu::SetupInputValues() {
  if (musicVolume) musicVolume->SetValueWithoutNotice(AudioManager::GetVolume("Music"));
  if (sfxVolume) sfxVolume->SetValueWithoutNotice(AudioManager::GetVolume("SFX"));
  for (const Switch& setting : Switches())
    if (setting.toggle) setting.toggle->SetOnWithoutNotice(Prefs().*setting.pref && setting.toggle->interactable);
  if (notificationToggle) {
    notificationToggle->SetOnWithoutNotice(Prefs().notifications && Reminders() &&
                                           Reminders()->AreNotificationsAllowed());
    notificationToggle->object().Parent()->SetActive(Reminders() && Device::Get().notifications->AreThere());
  }
  PopulateLanguages();
  PopulateResolutions();
  PopulateSensitivities();
}

void SettingsMenu::SetNotifications(bool on) {
  if (on && !Reminders()->CheckNotificationAccess()) {
    notificationToggle->SetOnWithoutNotice(false);
    return GameManager::Instance()->MobileLicenseManager->OpenNotificationPermissionWindow();
  }
  if (on) Reminders()->ResetRuzirEdozNotifications();
  else Reminders()->DisableRuzirEdozNotifications();
  Prefs().notifications = on;
}

// ---- Lists

void SettingsMenu::PopulateLanguages() {
  if (!languageDropdown) return;
  languageDropdown->options.clear();
  for (const Locale& locale : Texts::Get().Locales()) languageDropdown->options.push_back(locale.ownName);
  languageDropdown->SetValueWithoutNotice(Texts::Get().Selected());
}

void SettingsMenu::SetLanguage(int index) { SpeakLanguage(Prefs().language = index); }

void SettingsMenu::LanguageChanged() { PopulateSensitivities(); }

void SettingsMenu::PopulateSensitivities() {
  const GameCursor* cursor = GameCursor::Input();
  if (!sensitivityDropdown || !cursor) return;
  sensitivityDropdown->options.clear();
  for (const GameCursor::Sensitivity& option : cursor->joystickSensitivityOptions)
    sensitivityDropdown->options.push_back(Texts::Get().Find("UI", option.key).value_or(option.name));
  sensitivityDropdown->SetValueWithoutNotice(cursor->SensitivityIndex());
}

void SettingsMenu::SetSensitivity(int index) {
  GameCursor& cursor = *GameCursor::Input();
  Prefs().sensitivity = index;
  cursor.SetCursorSensitivity(static_cast<float>(cursor.joystickSensitivityOptions[index].speed));
}

static std::string NameOf(const Device::Resolution& resolution) {  // 1920x1080 - 60Hz
  const std::string size = std::to_string(resolution.width) + "x" + std::to_string(resolution.height);
  return resolution.refreshRate > 0 ? size + " - " + std::to_string(resolution.refreshRate) + "Hz" : size;
}

// The present one is among them, also when the player has pulled the window to a size of its own.
void SettingsMenu::PopulateResolutions() {
  if (!resolutionDropdown) return;
  const Device::Resolution now = m_shownResolution = Device::Get().CurrentResolution();
  m_resolutions = Device::Get().Resolutions();
  auto shown = std::ranges::find_if(m_resolutions, [&](const Device::Resolution& each) {
    return each.width == now.width && each.height == now.height;
  });
  if (now.width > 0 && shown == m_resolutions.end()) shown = m_resolutions.insert(shown, now);
  resolutionDropdown->options.clear();
  for (const Device::Resolution& each : m_resolutions) resolutionDropdown->options.push_back(NameOf(each));
  resolutionDropdown->SetValueWithoutNotice(static_cast<int>(shown - m_resolutions.begin()));
}

void SettingsMenu::SetResolution(int index) {
  Prefs().resolution = index;
  Device::Get().SetResolution(m_resolutions[index]);
}

// ---- What the present controls have no use for

void SettingsMenu::Update() {
  CheckCurrentControlType();
  if (fullscreenToggle && fullscreenToggle->interactable)  // the window's own means may have changed it
    fullscreenToggle->SetOnWithoutNotice(Prefs().fullscreen);
  const bool isResized = Device::Get().CurrentResolution() != m_shownResolution;
  if (isResized && resolutionDropdown && !resolutionDropdown->IsOpen()) PopulateResolutions();
  Menu::Update();
}

void SettingsMenu::CheckCurrentControlType() {
  const Controller* controller = PadloomPlayer::ActiveController();
  if (!controller) return;
  const auto type = InputHelpers::GetControlType(controller->type);
  const bool isOnlyStart = m_controlType == ControlType::Mouse && InputHelpers::InputStart();  // a mouse has none
  if (type == m_controlType || isOnlyStart) return;
  m_controlType = type;
  DeactivateUnsupportedInputGroupsForControl(type);
  SetupInputValues();
}

void SettingsMenu::DeactivateUnsupportedInputGroupsForControl(ControlType type) {
  for (const SceneObject* group : Helpers::FindChildrenWithTag(object(), "Input Group"))
    SetInputGroupInteractable(*group, true, 1);
  bool isAnyUnsupported = false;
  for (const UnsupportedSettingsForControlType& entry : unsupportedSettingsForControlType) {
    if (entry.controlType != type) continue;
    for (const SceneObject* group : entry.unsupportedInputGroups)
      if (group) SetInputGroupInteractable(*group, false, unsupportedInputGroupAlpha), isAnyUnsupported = true;
  }
  if (optionsDeactivatedMessage) optionsDeactivatedMessage->SetActive(isAnyUnsupported);
}

void SettingsMenu::SetInputGroupInteractable(const SceneObject& group, bool on, float alpha) {
  auto* control = group.GetInChildren<Selectable>(Inactive::Included);
  auto* look = group.Get<CanvasGroup>();
  if (!control || !look) return;
  if (auto* list = dynamic_cast<Dropdown*>(control); list && !on) list->Close();  // or nobody could
  control->interactable = look->interactable = on;
  look->alpha = alpha;
}

std::vector<RectTransform*> SettingsMenu::GetActiveMenuItems() const {
  std::vector<RectTransform*> items = Menu::GetActiveMenuItems();
  std::erase_if(items, [](const RectTransform* item) {
    const auto* control = item->object().Get<Selectable>();
    return control && !control->interactable;
  });
  return items;
}
