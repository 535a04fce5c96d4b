/*
 * Fills in the texts of a chapter card when it starts, and on request draws the line under the
 * title with sound and vibration. Localised texts come first, then the card's own; a label that
 * isn't set is skipped.
 */
#include "game/flow/Chapter.h"

#include "engine/audio/AudioClip.h"
#include "engine/content/Texts.h"
#include "engine/core/Tweens.h"
#include "engine/render/LineRenderer.h"
#include "engine/ui/Label.h"
#include "game/audio/SoundFX.h"
#include "game/helpers/Localisation.h"
#include "game/input/Vibration.h"

REGISTER_COMPONENT(Chapter)

void Chapter::Started() { SetChapterText(); }

void Chapter::SetChapterText() {
  const std::string number = std::to_string(chapterNumber);
  std::string title = localizedTitle.Text();
  if (chapterTitleText) chapterTitleText->text = title.empty() ? chapterTitle : title;
  if (!chapterDetails) return;

  std::string label = localizedChapterLabel.Text();
  if (label.empty()) label = Texts::Get().Find("UI", "chapter_chapter" + number).value_or("");
  // The last resort: "Part {0}" in chapter 3 becomes "Part 3".
  if (label.empty()) label = Helpers::Replaced(chapterDetails->text, "{0}", number);
  chapterDetails->text = label;
}

void Chapter::ChapterUnderline() {
  if (!underline || !chapterTitleText || underline->points.size() < 2) return;
  const Rect title = chapterTitleText->TextBounds();
  const SceneObject& words = chapterTitleText->object();
  SceneObject& line = underline->object();
  line.SetPosition({words.ToWorld({title.min.x, title.min.y}).x, line.Position().y, line.Position().z});
  // Measured in the line's own space after it was moved to the title's left edge, so the length
  // counts from there and takes in any scaling.
  const float length = line.ToLocal(words.ToWorld({title.max.x, title.min.y})).x;

  auto draw = [this](float to, float) { underline->points[1].x = to; };
  TheTweens.Value(0, length, lineDrawSpeed, {.ease = Ease::InOutCubic, .onStep = {this, draw}, .on = &object()});
  if (underlineSFX.empty()) return;
  SoundFX::Play(underlineSFX, underlineVolume);
  if (Vibration* vibration = Vibration::Instance()) vibration->SFXVibration(underlineSFX.front());
}

void Chapter::SetIconText() {
  Label* label = object().GetInChildren<Label>();
  // A label that already has a text keeps it.
  if (label && label->text.empty()) label->text = std::to_string(chapterNumber);
}
