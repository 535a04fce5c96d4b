#pragma once
#include <functional>

#include "engine/core/Component.h"
#include "game/menus/daily/RuzirEdozMenu.h"

class Button;
class Image;
class Label;

// A patch on the blanket. Until it is earned there is only its seam; then it drops onto that, and a needle runs round
// it. Dialogs show it, too.
class RuzirEdozBadge : public Component {
 public:
  using BadgeDetails = RuzirEdozMenu::BadgeDetails;

  // ---- How a new one comes: it shows in the middle of the screen, then drops into its place. Seconds, and sizes times
  // its own.
  Ease PopAnimType = Ease::Punch;
  float PopAnimDelay = 0.5f, PopAnimTime = 0.5f, PopTargetScale = 1.5f, PopAnimOvershoot = 1;
  Ease MoveAnimType = Ease::InOutElastic;
  float MoveAnimTime = 1, MoveAnimOvershoot = 0;
  Ease ScaleAnimType = Ease::InOutElastic;
  float ScaleAnimTime = 1, ScaleAnimOvershoot = 0;
  float SewTime = 1;          // in which the needle runs round it
  Ref<RectTransform> Needle;  // may be empty

  Ref<Image> Silhouette;  // where it will be
  Ref<Image> Badge;       // shows once it is earned
  Ref<Image> Banner;      // its seam
  Ref<Image> Icon;        // lies on the pivot of its picture
  Ref<::Button> Button;   // may be empty
  Ref<Label> Text;        // solved days that it takes
  Ref<SceneObject> Star;  // beside that number; may be empty
  std::vector<Asset<AudioClip>> BadgePopSfx, BadgeStampSfx;
  SETTINGS(Component, PopAnimType, PopAnimDelay, PopAnimTime, PopTargetScale, PopAnimOvershoot, MoveAnimType,
           MoveAnimTime, MoveAnimOvershoot, ScaleAnimType, ScaleAnimTime, ScaleAnimOvershoot, SewTime, Needle,
           Silhouette, Badge, Banner, Icon, Button, Text, Star, BadgePopSfx, BadgeStampSfx)

  // With something to do afterwards it is new, and comes as such after so many seconds.
  void Init(const BadgeDetails& details, const std::string& label, bool isUnlocked, bool revealBadge = false,
            float delayBadgePop = 0, std::function<void()> onAnimComplete = nullptr);
  int BadgeIndex() const { return m_badgeDetails.badgeIndex; }
  bool IsUnlocked() const;
  int BadgeCompletionCount() const { return m_badgeCompletionCount; }  // the number on its label, or 0

  void SetBadgeLabel(const std::string& text, bool visible, float size = -1);  // below 0 the size stays
  void ShowHideBadgeLabel(bool visible);
  void SetBadgeClickable(bool clickable, Callback<> onClick = {});
  void Sparkle();  // something about it is new

  int SpriteIndex() const { return m_spriteIndex; }  // of its icon
  Asset<Sprite> IconSprite() const;
  int GetBadgeSpriteIndexBySeed(int seed, const std::vector<int>& excludedIconIndexes = {}) const;
  void SetBadgeIconBySeed(int seed, const std::vector<int>& excludedIconIndexes = {});
  void SetBadgeIconBySpriteIndex(int index);
  void SetIconSprite(const Asset<Sprite>& sprite);

 private:
  void UpdateBounds();  // to the size of its picture
  void BringToFront(bool isInFront);
  void Pop();
  void Drop();
  void Land();
  void Sew(float done, float);

  BadgeDetails m_badgeDetails;
  int m_spriteIndex = 0, m_badgeCompletionCount = 0;
  Vec3 m_badgeScale;  // of Badge at rest; 0 until it is known
  std::function<void()> m_onAnimComplete;
};
