#include "game/levels/credits/ScrollingCreditsSection.h"

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/ui/Label.h"
#include "game/flow/GameManager.h"
#include "game/helpers/Framing.h"
#include "game/input/GameCursor.h"
#include "game/levels/credits/Credits.h"
#include "game/levels/credits/CreditsData.h"
#include "game/menus/MenuManager.h"

REGISTER_COMPONENT(ScrollingCreditsSection)

using CreditsImages::Justifiy;

bool ScrollingCreditsSection::ShowCursor() const { return leavesPaw || MenuManager::Instance()->ModalActive(); }

void ScrollingCreditsSection::Show(SectionPart part, Callback<bool> onComplete) {
  m_onShowComplete = std::move(onComplete);
  object().SetActive(part != SectionPart::None);
}

float ScrollingCreditsSection::SongTime() const {
  const auto* credits = object().GetInParents<Credits>();
  return credits ? credits->SongTime() : 0;
}

void ScrollingCreditsSection::Started() {
  InitScroll();
  ScrollStartSongTime = SongTime();
  if (GameCursor* hand = GameCursor::Input(); hand && !leavesPaw) hand->SetCursorMode(GameCursor::CursorMode::Human);
}

// ---- The text, and the pictures in it

void ScrollingCreditsSection::InitScroll() {
  for (const SceneObject* folder : {Objects, LogosFolder})
    if (folder)
      for (SceneObject* image : folder->Children()) image->SetActive(false);
  std::vector<std::string> lines = CreditsData->TextAsset;
  std::vector<std::vector<CreditsImages::Token>> images(lines.size());
  for (std::size_t i = 0; i < lines.size(); ++i)
    if (!CreditsImages::TryParse(lines[i], images[i])) return LogError("BuildCredits: Failed to parse Image Tokens");

  Text->text.clear();
  for (const std::string& line : lines) Text->text += CreditsData->MarkUp(line);
  for (std::size_t i = 0; i < lines.size(); ++i)
    for (const CreditsImages::Token& token : images[i]) PlaceImage(token, Text->Layout().Lines()[i]);
}

static std::string Small(std::string text) {
  for (char& letter : text) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
  return text;
}

SceneObject* ScrollingCreditsSection::FindImage(const std::string& name) const {
  std::vector<SceneObject*> images;
  if (Objects) images = Objects->Children();
  if (KelderhausLogo) images.push_back(KelderhausLogo);
  if (LogosFolder) images.insert(images.end(), LogosFolder->Children().begin(), LogosFolder->Children().end());
  const auto found =
      std::ranges::find_if(images, [&](auto* image) { return Small(image->name).starts_with(Small(name)); });
  return found == images.end() ? nullptr : *found;
}

void ScrollingCreditsSection::PlaceImage(const CreditsImages::Token& token, const TextLayout::Line& line) {
  SceneObject* image = FindImage(token.name);
  if (!image) return LogWarning("The credits have no picture \"" + token.name + "\"");
  const Rect text = Text->TextBounds();
  const float x = token.justify == Justifiy::CENTER
                      ? text.Centre().x
                      : text.min.x + line.left + (token.justify == Justifiy::RIGHT ? line.width : 0);
  const Vec3 beside = Text->object().ToWorld({x, text.max.y + line.top - line.height / 2, 0});
  image->SetPosition(beside + Vec3(token.offset));
  image->SetLocalPosition(Vec3(image->LocalPosition().xy(), 0));
  image->SetActive(true);
}

// ---- Rising

void ScrollingCreditsSection::Update() {
  if (GameManager::Instance()->Paused()) return;
  if (!ScrollComplete()) Scroll();
  if (m_exitDelay <= 0) return;
  m_exitDelay -= TheClock.frame;
  if (m_exitDelay <= 0) m_onShowComplete(true);
}

void ScrollingCreditsSection::Scroll() {
  const float length = CreditsData->ScrollSongSectionEnd - ScrollStartSongTime;
  SongSectionProgress = length > 0 ? Clamp01((SongTime() - ScrollStartSongTime) / length) : 1;
  ScrollArea->SetLocalPosition({0, -KelderhausLogo->LocalPosition().y * SongSectionProgress, 0});
  if (ScrollComplete()) OnScrollEnd();
}

void ScrollingCreditsSection::OnScrollEnd() {
  m_exitDelay = std::max(CreditsData->ExitDelay, 1e-3f);
  constexpr float pictureEdge = -5;  // taller screens show more below, from where it would not reach
  if (CatPaw) CatPaw->SetPosition({0, std::max(Helpers::WorldScreenBounds().Min().y, pictureEdge), 0});
  if (auto* animator = ScrollArea->Get<Animator>()) animator->SetTrigger(CreditsData->ScrollEndAnimTriggerName);
}
