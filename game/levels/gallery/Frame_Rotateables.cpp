#include "game/levels/gallery/Frame_Rotateables.h"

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

void Frame_Rotateables::ResetProgress() {
  InitFrames();
  StartFrameMaze();
}

void Frame_Rotateables::Try() { Frames().front()->Stir(); }

void Frame_Rotateables::OnEntryAnimComplete(Frame_RotateObject& currentFrame) {
  for (Frame_RotateObject* frame : Frames())
    if (frame != &currentFrame && frame->TryEnterFrom(&currentFrame)) return;
  if (!currentFrame.IsCompletionFrame) return ResetProgress();
  m_hasArrived = true;
  Report(true);
}

// What has arrived stays there, however the paintings hang later.
void Frame_Rotateables::UpdateSolvedCondition(LevelObject& dropped) {
  if (m_hasArrived) return;
  Rotateables::UpdateSolvedCondition(dropped);
  m_isTurned = true;
}
