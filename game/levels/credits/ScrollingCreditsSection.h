#pragma once
#include "engine/text/TextLayout.h"
#include "game/levels/credits/CreditsSection.h"

class CreditsData;
class Label;
namespace CreditsImages {
struct Token;
}

// The last part of the credits rises in time with the song, and comes to rest as that ends.
class ScrollingCreditsSection : public CreditsSection {
 public:
  Ref<::CreditsData> CreditsData;
  Ref<Label> Text;
  Ref<SceneObject> ScrollArea;      // around all that rises
  Ref<SceneObject> LogosFolder;     // more pictures for the text, beside those in Objects
  Ref<SceneObject> KelderhausLogo;  // what comes to rest where the scroll began
  Ref<SceneObject> CatPaw;          // comes to the screen's lower edge then; may be empty
  bool leavesPaw = false;           // to the player, to play with meanwhile
  SETTINGS(CreditsSection, CreditsData, Text, ScrollArea, LogosFolder, KelderhausLogo, CatPaw, leavesPaw)

  float SongSectionProgress = 0;  // 0 to 1

  bool ShowCursor() const override;  // else only for a dialog
  bool ScrollComplete() const { return SongSectionProgress == 1; }
  void Show(SectionPart part, Callback<bool> onComplete) override;

 protected:
  void Started() override;
  void Update() override;  // (replaces)
  void LanguageChanged() override { InitScroll(); }

 private:
  void InitScroll();
  SceneObject* FindImage(const std::string& name) const;
  void PlaceImage(const CreditsImages::Token& token, const TextLayout::Line& line);
  float SongTime() const;
  void Scroll();
  void OnScrollEnd();

  float ScrollStartSongTime = 0;
  float m_exitDelay = 0;
};
