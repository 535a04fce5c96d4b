#pragma once
#include "engine/platform/Device.h"
#include "game/flow/SaveData.h"
#include "game/input/InputHelpers.h"
#include "game/menus/Menu.h"

class Dropdown;
class Slider;
class Toggle;

// What the player can set. It takes effect and is remembered as soon as a control changes, and saved as the menu
// closes. Any control may be missing. What makes no sense for the present controls is greyed out.
class SettingsMenu : public Menu {
 public:
  using ControlType = InputHelpers::ControlType;
  struct UnsupportedSettingsForControlType {
    ControlType controlType = ControlType::None;
    std::vector<Ref<SceneObject>> unsupportedInputGroups;  // each holds one control
    RECORD(controlType, unsupportedInputGroups)
  };

  Ref<Slider> musicVolume, sfxVolume;
  Ref<Dropdown> languageDropdown, resolutionDropdown, sensitivityDropdown;
  Ref<Toggle> fullscreenToggle, vsyncToggle, batterySaverToggle, vibrationToggle, tapToHoldToggle, cursorAssistToggle,
      quickSelectToggle, zoomToggle, wiggleEffectToggle, colourblindToggle, showRetryMenuToggle, notificationToggle;
  std::vector<UnsupportedSettingsForControlType> unsupportedSettingsForControlType;
  Ref<SceneObject> optionsDeactivatedMessage;  // shows while something is greyed out
  float unsupportedInputGroupAlpha = 0.5f;

  SETTINGS(Menu, musicVolume, sfxVolume, languageDropdown, resolutionDropdown, sensitivityDropdown, fullscreenToggle,
           vsyncToggle, batterySaverToggle, vibrationToggle, tapToHoldToggle, cursorAssistToggle, quickSelectToggle,
           zoomToggle, wiggleEffectToggle, colourblindToggle, showRetryMenuToggle, notificationToggle,
           unsupportedSettingsForControlType, optionsDeactivatedMessage, unsupportedInputGroupAlpha)
  OPERATIONS(Menu, ResetLevelProgress)

  void Init(std::shared_ptr<::MenuData> menuData) override;
  void Setup(std::shared_ptr<::MenuData> menuData) override;
  void CloseMenu() override;
  std::vector<RectTransform*> GetActiveMenuItems() const override;
  void ResetLevelProgress();

 protected:
  void Update() override;
  void LanguageChanged() override;

 private:
  struct Switch {  // a toggle, what it sets, and what that changes at once
    Ref<Toggle> toggle;
    bool SaveData::Prefs::* pref;
    std::function<void(bool)> apply;
  };
  std::vector<Switch> Switches();

  void SetupInputValues();
  void PopulateLanguages();
  void PopulateResolutions();
  void PopulateSensitivities();
  void SetLanguage(int index);
  void SetNotifications(bool on);
  void SetResolution(int index);
  void SetSensitivity(int index);
  void CheckCurrentControlType();
  void DeactivateUnsupportedInputGroupsForControl(ControlType type);
  static void SetInputGroupInteractable(const SceneObject& group, bool on, float alpha);

  std::vector<Device::Resolution> m_resolutions;  // behind the options of their list
  Device::Resolution m_shownResolution;
  ControlType m_controlType = ControlType::None;
  bool m_backToTitle = false;  // the level that it would lead back to is gone
};
