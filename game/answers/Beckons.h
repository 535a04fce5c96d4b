#pragma once
#include "engine/render/DrawPart.h"

class Conversation;
class HandsRest;
class LevelObject;
class Reason;

// Somebody who has something to say: a lid, a door or a paw by a gesture, anybody by a thought, which has a "Bubble".
// Here and in each Reason beside this stands why; when they do is decided by the level's Conversation.
class Beckons : public DrawPart {
 public:
  std::vector<Ref<LevelObject>> others;  // all of these have their places; may name itself, too, which doesn't count
  std::vector<Ref<LevelObject>> minds;   // or one of these was put where it doesn't belong
  // Once that is where it belongs, nothing is left to say. Moved last by the hand, it is the turn of whoever wants it.
  Ref<LevelObject> wants;
  bool evenSettled = false;        // a thought for whatever may be wrong also comes when nothing seems to be
  std::string trigger = "Beckon";  // of its animator, in which a state "Rests" ends it as the hand goes on
  SETTINGS(DrawPart, others, minds, wants, evenSettled, trigger)

  void Ask();  // something has just been done that it minds
  static void AskAll(const std::vector<Ref<Beckons>>& objectors);
  void Rest();  // at once, too

  bool IsThought() const;
  bool IsSeenToThink() const;
  bool HasReason() const;      // of its own; else a thought is for whatever may be wrong
  virtual bool IsDue() const;  // what is said here holds (extend)
  // Neither is the level won, nor has it what it wants, nor is it in the hand, nor in its own place without a Reason.
  bool MaySpeak() const;

 protected:
  void Started() override;
  void Enabled() override;
  virtual void Beckon();          // (extend)
  const HandsRest& Hand() const;  // in this level

 private:
  friend class Conversation;
  std::vector<Reason*> Reasons() const;
  bool IsAstray(const LevelObject* thing) const;
  bool HaveOthersPlaces() const;
  bool HasItsWish() const;
  void Wonder();  // a thought: it is about to come
  void Speak();

  // For the Conversation, by the clock; below 0 never
  double m_enabledAt = -1, m_dueAt = -1, m_spokeAt = -1;
  int m_times = 0;  // that it has spoken since then
  bool m_isAsked = false, m_wasAskedInVain = false;
  bool m_wonders = false;  // about what has been chosen by its reasons
};
