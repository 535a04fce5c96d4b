#pragma once
#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/platform/Services.h"

class Image;
class Label;

// One achievement in the list.
class AchievementEntry : public Component {
 public:
  Ref<Label> title, description;
  Ref<SceneObject> rosette;   // once it is earned
  Ref<SceneObject> progress;  // on the way there
  Ref<Image> progressFill;
  Ref<Label> progressLabel;  // {0} in it becomes the percentage
  SETTINGS(Component, title, description, rosette, progress, progressFill, progressLabel)

  void Show(const GameService::Achievement& achievement);
};

// All that the player's account knows, from its opening on: what is earned first.
class AchievementList : public Component {
 public:
  Template entry;    // an AchievementEntry
  Ref<Label> count;  // 3/65
  SETTINGS(Component, entry, count)

 protected:
  void Created() override { Fill(); }

 private:
  Task<> Fill();
};
