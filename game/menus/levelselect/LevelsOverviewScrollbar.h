#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Tweens.h"
#include "engine/ui/PointerEvents.h"

class Image;
class LevelsTrack;
class RectTransform;
class Sprite;
struct GameEventData;

// Beside the Scrollbar of a level track: the whole track at a glance, with a mark for each level.
class LevelsOverviewScrollbar : public Component, public IPointerPress {
 public:
  Template levelOverviewPrefab;  // one mark, an Image
  Ref<RectTransform> overviewItemsContainer;
  std::vector<Asset<Sprite>> defaultSprites, unlockedSprites;  // of which each mark has one
  Color regularColor;
  Color highlightColor;                 // all solutions are found
  Color handleColor{0, 0, 0, 0};        // clear black: the picture's own
  float overviewItemSize = 30;          // canvas pixels, like the next one
  float overviewItemSpacing = 0;        // between marks, and at both ends
  bool displayItemsSquare = false;      // the bar is as long as they need, up to its length in content
  float overviewChapterItemHeight = 0;  // by which a chapter's mark is taller
  float scrollbarSqueezeScale = 1;      // of the handle's height while it is held
  Asset<AudioClip> scrollGrabSFX, scrollReleaseSFX, scrollMoveSFX;
  SETTINGS(Component, levelOverviewPrefab, overviewItemsContainer, defaultSprites, unlockedSprites, regularColor,
           highlightColor, handleColor, overviewItemSize, overviewItemSpacing, displayItemsSquare,
           overviewChapterItemHeight, scrollbarSqueezeScale, scrollGrabSFX, scrollReleaseSFX, scrollMoveSFX)

  void Init(LevelsTrack& track);
  void UpdateOverviewAppearance();
  void SetColors(Color regular, Color highlight, Color handle);
  void OverviewItemUnlock(int item);
  void SqueezeScroll() { ScaleHandle(scrollbarSqueezeScale); }
  void ReleaseScroll() { ScaleHandle(1); }

  void PointerPressed(Vec2 at) override;
  void PointerReleased() override;

 private:
  void LayoutOverview();
  void ScaleHandle(float height);
  void OnScroll(float value);

  Ref<LevelsTrack> m_track;
  std::vector<Ref<Image>> m_items;
  float m_longest = 0;  // canvas pixels that the bar may take
  float m_previousValue = 0;
};
