#pragma once

// Who lies in front among what the hand has moved: whatever it took last. A place in it is a sorting order, and as many
// units of depth. Before the places run out, all that was moved closes up, so that nothing ever passes anything else.
class HandOrder {
 public:
  int Front() const { return m_front; }                  // the place of what was taken last
  void Begin(int place) { m_behind = m_front = place; }  // all that is moved from now on lies in front of that
  int Next();                                            // for what is taken now

 private:
  void CloseUp();

  int m_behind = 0;  // the last place that the hand has not given
  int m_front = 0;
};
