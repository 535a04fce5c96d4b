#include "game/levels/gallery/Frame_Rotateables.h"

#include <utility>

#include "game/answers/LooksAtMissing.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/gallery/Frame_RotateObject.h"

REGISTER_COMPONENT(Frame_Rotateables)

void Frame_Rotateables::Started() {
  Rotateables::Started();
  InitFrames();
}

void Frame_Rotateables::Enabled() {
  Rotateables::Enabled();
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionInComplete>(this, &Frame_Rotateables::LevelIsIn);
}

std::vector<Frame_RotateObject*> Frame_Rotateables::Frames() const {
  std::vector<Frame_RotateObject*> frames;
  for (const Ref<LevelObject>& object : *rotateObjects)
    if (auto* frame = object.As<Frame_RotateObject>()) frames.push_back(frame);
  return frames;
}

void Frame_Rotateables::InitFrames() {
  m_hasArrived = false;
  for (Frame_RotateObject* frame : Frames()) frame->Init(*this);
}

void Frame_Rotateables::StartFrameMaze() {
  const std::vector<Frame_RotateObject*> frames = Frames();
  if (!frames.empty()) frames.front()->TryEnterFrom(nullptr);
}

// Where no painting has been turned since it last began, it would only go the same way again, and takes its time.
void Frame_Rotateables::ResetProgress() {
  constexpr float kTakesItsTime = 5;  // seconds
  InitFrames();
  if (std::exchange(m_isTurned, false)) return StartFrameMaze();
  m_begins = TheTweens.Call(kTakesItsTime, {this, [this] { BeginWaiting(); }});
}

void Frame_Rotateables::BeginWaiting() {
  if (!m_begins) return;
  TheTweens.Cancel(std::exchange(m_begins, 0));
  StartFrameMaze();
}

void Frame_Rotateables::OnEntryAnimComplete(Frame_RotateObject& currentFrame) {
  for (Frame_RotateObject* frame : Frames())
    if (frame != &currentFrame && frame->TryEnterFrom(&currentFrame)) return;
  if (!currentFrame.IsCompletionFrame) return ResetProgress();
  m_hasArrived = true;
  Report(true);
}

// What has arrived stays there, however the paintings hang later. Until then, what still lies in the first one says
// after each try where it would go.
void Frame_Rotateables::UpdateSolvedCondition(LevelObject& dropped) {
  if (m_hasArrived) return;
  Rotateables::UpdateSolvedCondition(dropped);
  m_isTurned = true;
  BeginWaiting();
  constexpr float kSoon = 0.6f, kAgain = 1.5f;
  TheTweens.Cancel(m_stirs);
  m_stirs = TheTweens.Call(kSoon, {this, [this] {
                                     Stir();
                                     m_stirs = TheTweens.Call(kAgain, {this, [this] { Stir(); }});
                                   }});
}

void Frame_Rotateables::Stir() {
  if (const std::vector<Frame_RotateObject*> frames = Frames(); !frames.empty()) frames.front()->Stir();
}
