#pragma once
#include "engine/content/LocalizedText.h"
#include "game/flow/LevelsCompletionInfo.h"
#include "game/menus/Menu.h"

class Image;
class Label;
class LevelsTrack;

// The menu in which the player picks a level of the campaign. Its header and its wall are those of the chapter in the
// middle of the track.
class LevelSelect : public Menu {
 public:
  struct Section {  // of the track
    int SectionIndex = 0;
    int TrackStartIndex = 0;
    std::string SectionTitle;                         // shown when there is no localised one
    LocalizedText LocalizedTitle, LocalizedSubtitle;  // the subtitle is the usual one when left empty
    Color BackgroundColor{0, 0, 0, 0};
    LevelList SectionLevels;
    LevelsCompletionInfo CompletionInfo() const { return LevelsCompletionInfo(SectionLevels); }
  };

  Ref<LevelsTrack> levelsTrack;
  Ref<Image> background;  // the wall; may be empty
  Ref<Image> daylight;    // that falls on it, unless it is a dark one
  Ref<Image> lamplight;   // on a dark one
  Ref<SceneObject> menuHeader;
  Ref<Label> menuTitle, menuSubtitle, completionPercentageText;
  Color nightInk;  // of these, on a dark wall
  SETTINGS(Menu, levelsTrack, background, daylight, lamplight, menuHeader, menuTitle, menuSubtitle,
           completionPercentageText, nightInk)

  LevelList Levels;  // in the order of the track
  std::vector<Section> Sections;
  const Section& ActiveSection() const;                  // an empty one before the first
  virtual std::string LevelScope() const { return ""; }  // in the save: the campaign, or an expansion's key

  void Init(std::shared_ptr<::MenuData> menuData) override;
  void Setup(std::shared_ptr<::MenuData> menuData) override;
  void HandleInput() override;
  std::vector<RectTransform*> GetActiveMenuItems() const override;  // the levels near the middle, too
  RectTransform* FirstItem() const override;                        // the level that can be played nearest to it
  void OnTrackInit();
  void OnTrackUpdated();

 protected:
  virtual bool ShowMenuHeader() const { return true; }
  virtual void SetLevels();
  virtual void SetMenuTitle();
  virtual void SetMenuDetails();
  virtual void SetupSections();
  void LanguageChanged() override { SetMenuHeader(); }
  void BringIntoView(RectTransform& item) override;
  void Fill();  // the track, anew

 private:
  bool StepChapter(Vec2 direction);  // with the hand on the bar that shows them all
  void SetMenuHeader();
  Color SectionBackgroundColor() const;
  void SetBackgroundColour(Color wall);
  void LevelSelected(GameEventData& data);

  int m_activeSection = -1;
  std::array<Color, 3> m_dayInks;
};
