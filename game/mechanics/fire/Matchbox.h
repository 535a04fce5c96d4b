#pragma once
#include <array>

#include "engine/core/Tweens.h"
#include "game/mechanics/fire/Match.h"

class BoxCollider;

// What a box of one colour makes of the matches that come into it.
struct TransmuteResultDetails {
  ::MatchColor MatchColor = ::MatchColor::None, ResultingColor = ::MatchColor::None;
  RECORD(MatchColor, ResultingColor)
};
struct TransmuteDetails {
  ::MatchColor MatchboxColor = ::MatchColor::None;
  std::vector<TransmuteResultDetails> TransmuteResults;
  RECORD(MatchboxColor, TransmuteResults)
};

// A matchbox with its tray. It holds six matches, and changes their colours by shutting and shaking. The white one
// waits for one of each, and makes a single white one of them.
class Matchbox : public Component {
 public:
  static constexpr int MAX_MATCHES = 6;
  static constexpr const char* SHAKE_TRIGGER_NAME = "Shake";
  INNER_ENUM(State, Closed, Closing, Open, Opening)

  State ActionState = State::Closed;
  Ref<SceneObject> MatchHolder;
  MatchColor Color = MatchColor::None;
  State StartState = State::Open;
  float OpenYPos = 1, ClosedYPos = 0;   // of the tray
  float OpenSpeed = 1, CloseSpeed = 1;  // seconds
  float ContainedMatchYPos = 0;         // below the MatchHolder
  Ref<SpriteRenderer> Background;       // the tray
  Ref<::BoxCollider> BoxCollider;
  Asset<AudioClip> BoxCloseSfx, BoxOpenSfx;
  std::vector<Asset<AudioClip>> BoxShakeSfx;
  SETTINGS(Component, ActionState, MatchHolder, Color, StartState, OpenYPos, ClosedYPos, OpenSpeed, CloseSpeed,
           ContainedMatchYPos, Background, BoxCollider, BoxCloseSfx, BoxOpenSfx, BoxShakeSfx)
  OPERATIONS(Component, ShakeCompleteAnimEvent)

  std::vector<Ref<Match>> Matches;  // in the order in which they came

  void Init(std::vector<TransmuteDetails> colorTransmuteDetails);
  bool IsColor(MatchColor color) const { return Color == color; }
  bool IsFinalMatchbox() const { return IsColor(MatchColor::White); }
  bool IsActiveMatchbox() const { return m_transmuting; }
  MatchColor ConvertColor(MatchColor matchColor) const;  // None: it stays what it is
  MatchColor GetTransmuteColor(MatchColor matchColor) const { return ConvertColor(matchColor); }
  bool CheckComplete() const;  // the white one has all colours

  bool TryAddMatch(Match& match, bool teleported);  // which also gets into a shut box
  void RemoveMatch(Match& match);
  void ToggleMatchColliders(bool active);

  void Open(Callback<> onComplete = {});
  void Close(Callback<> onComplete = {});
  void Shake(Callback<> onShakeComplete);
  void ShakeCompleteAnimEvent();
  void BeginTransmute(Callback<> onTransmuteOpen);  // shuts, shakes, changes what is in it, and opens
  void Transmute();

 protected:
  void Enabled() override;
  void Update() override;

 private:
  bool Fits(const Match& match) const;  // it has the box's colour; in the white box, one that was not there yet
  void Slide(bool opens);
  void HasSlid(bool opens);
  Vec3 PlaceOfSlot(int slot) const;
  int NearestFreeSlot(float x) const;
  void LeanMisfits();

  bool m_transmuting = false;
  State m_targetState = State::Closed;
  std::vector<TransmuteDetails> m_colorTransmuteDetails;
  Callback<> m_onOpened, m_onClosed, m_onShakeComplete;
  std::array<Ref<Match>, MAX_MATCHES> m_occupiedSlots;
  TweenId m_slide = 0;
};
