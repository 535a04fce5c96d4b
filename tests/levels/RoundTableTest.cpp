#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/Music.h"
#include "game/flow/SaveSystem.h"
#include "game/mechanics/dance/catintro/RadialCatIntro.h"
#include "game/mechanics/dance/children/RotateOnClickRadialChild.h"
#include "game/mechanics/dance/pieces/StrawberryPhaseManager.h"
#include "game/mechanics/sliding/PanObject.h"
#include "tests/LongPlay.h"
#include "tests/OnEvent.h"
#include "tests/levels/DancePlayer.h"

namespace {

// ---- Each dance, from wherever it stands

void Pull(LevelPlayer& player, const char* thing, Vec2 to) {
  Await(player, thing);
  player.Try(thing, to);
}

// By a hand that finds out by itself how much too late it is.
void StrokeCat(LevelPlayer& player, int times) {
  auto& intro = The<RadialCatIntro>(player, "Under the Cover");
  player.Tap("Lap");
  player.Wait(1);
  float early = 0.04f;  // as a part of the way from note to note
  for (int strokes = 0; strokes < 60 && intro.HitCount() < times; ++strokes) {
    player.Until("a note", [&] { return SongClock::Get().PartOfStep(4) > 1 - early; });
    const int before = intro.HitCount();
    player.Tap("Lap");
    if (intro.HitCount() <= before) early = early < 0.5f ? early + 0.07f : 0.04f;
    player.Wait(0.8f);
  }
}
void WakeParty(LevelPlayer& player) {
  const auto& intro = The<RadialCatIntro>(player, "Under the Cover");
  StrokeCat(player, intro.PetStageSettings.TargetPetCount);
  player.Until("the first dance", [&] { return intro.IsComplete; });
}

void CloseHedge(LevelPlayer& player) {
  for (const char* plate : {"Right Plate", "Upper Plate", "Left Plate", "Lower Plate"}) {
    if (The<LevelObject>(player, "Plates Ring").Placed()) return;
    Await(player, plate);
    while (!The<RotateOnClickRadialChild>(player, plate).isAtCorrectAngle()) player.Tap(plate);
  }
}

void FryEggs(LevelPlayer& player) {
  if (!The<LevelObject>(player, "Yolks").Placed()) Pull(player, "Yolk 1", {0, 3.2f});
}
void PickDaisies(LevelPlayer& player) { Pull(player, "Fork 1", {0, 4.2f}); }

void Roll(LevelPlayer& player, const char* ball) {
  const auto& round = The<PanObject>(player, ball);
  if (!round.Placed()) Await(player, ball);
  for (int i = 0; i < 8 && !round.Placed(); ++i) {
    const Vec2 off{round.panOffset.x - Round(round.panOffset.x), round.panOffset.y - Round(round.panOffset.y)};
    const Vec2 way = off * round.PanTileSize();
    player.Try(ball, player.At(ball) + Unit(way) * std::min(Length(way), 1.2f));
  }
  EXPECT_TRUE(round.Placed()) << ball;
}
void RollApples(LevelPlayer& player) { Roll(player, "Peel 1"), Roll(player, "Peel 2"), Roll(player, "Peel 3"); }
void RollHedgehog(LevelPlayer& player) { Roll(player, "Spines"); }

void CloseCake(LevelPlayer& player) {
  if (!The<LevelObject>(player, "Cake").Placed()) Pull(player, "Piece 1", {0, 1.5f});
}
using State = StrawberryPhaseManager::StrawberryState;
void LeadStrawberries(LevelPlayer& player, State until) {
  const auto& phases = The<StrawberryPhaseManager>(player, "Strawberries");
  for (int i = 0; i < 8 && !phases.isSolved && phases.currState != until; ++i) {
    Await(player, "Strawberry 1");
    const float angle = AngleOf(player.At("Strawberry 1")), slice = 30 + 60 * Round((angle - 30) / 60);
    const bool isToTurn = phases.currState == State::ROTATE;
    player.Try("Strawberry 1", Around(isToTurn ? slice : angle, isToTurn ? 2.6f : 4.7f));
  }
}
void ServeStrawberries(LevelPlayer& player) { LeadStrawberries(player, State::NOT_PRESENT); }

void ChaseTail(LevelPlayer& player) {
  Await(player, "Cat of the Dish");
  DevicePlayer::Way round;
  for (int angle = 0; angle > -600; angle -= 60) round.push_back(Around(angle, 1.6f));
  for (int rounds = 0; rounds < 8 && !The<LevelObject>(player, "Chase").Placed(); ++rounds)
    player.Try("Cat of the Dish", round.back(), round);
}

const LevelSolution s_lunch{
    "Round Table",
    "RadialDance_0",
    {WakeParty, CloseHedge, FryEggs, PickDaisies, RollApples, RollHedgehog, CloseCake, ServeStrawberries, ChaseTail},
    false,
    2.5f};

// ---- Their pages in the notebook

void SeeCatAsk(LevelPlayer& player) {
  StrokeCat(player, 2);
  player.Until("it asks again", [] { return SongClock::Get().PartOfStep(4) > 0.85f; });
}
void TurnOntoSlices(LevelPlayer& player) { LeadStrawberries(player, State::MOVE_TO_END); }
void SeeCatRun(LevelPlayer& player) { Await(player, "Cat of the Dish"); }
const LevelStep s_pages[] = {{"Round Table", "cover", {SeeCatAsk}},
                             {"Round Table", "plates", s_lunch.Until(2)},
                             {"Round Table", "daisies", s_lunch.Until(3), 1.2f},
                             {"Round Table", "apples", s_lunch.Until(6)},
                             {"Round Table", "wreath", After(s_lunch.Until(7), TurnOntoSlices), 1},
                             {"Round Table", "tail", After(s_lunch.Until(8), SeeCatRun)}};

// ---- Whatever happens

struct WithoutIntro : LevelPlayer {
  explicit WithoutIntro(int dance = 0) : LevelPlayer("") {
    Content::Get().GetTemplate("levels/round_table")->Get<RadialDanceParty>()->index = dance;
    Begin("Round Table");
  }
};

TEST(RoundTable, CanBeDancedToItsEndWhateverTheHandHasDone) {
  for (int round = 0; round < (HasTimeForLongPlays() ? 12 : 1); ++round) {
    SCOPED_TRACE(round);
    WithoutIntro player;
    DanceAfterFumbling(player, round,
                       {{CloseHedge},
                        {FryEggs, PickDaisies},
                        {RollApples, RollHedgehog},
                        {CloseCake, ServeStrawberries},
                        {ChaseTail}});
  }
}

TEST(RoundTable, ADaisyIsPickedByItsForkOrByItsFlower) {
  for (const float at : {1.5f, 3.2f, 4.0f}) {
    WithoutIntro player(1);
    FryEggs(player);
    Await(player, "Fork 1");
    player.Wait(1.5f);
    player.Point({0, at});
    player.Press();
    player.Point({0, at + 0.95f});
    player.Release();
    EXPECT_TRUE(The<LevelObject>(player, "Fork 1").Placed()) << at;
  }
}

TEST(RoundTable, APlateTurnsAsTheHandGoesRoundIt) {
  WithoutIntro player;
  Await(player, "Left Plate");
  const SceneObject& plate = player.Thing("Left Plate");
  for (float way : {-0.8f, 0.8f}) {  // down along its right side is by the clock
    const Vec2 middle = player.At("Left Plate");
    const float before = plate.LocalRotation();
    player.Point(middle + Vec2{0.8f, -way});
    player.Press();
    player.Point(middle + Vec2{0.8f, way});
    player.Release();
    player.Wait(1);
    EXPECT_NEAR(ShorterTurn(before, plate.LocalRotation()), way < 0 ? -90 : 90, 8) << "it may be dancing";
  }
}

TEST(RoundTable, ACakeIsTakenByItsRimAndAStrawberryByItsLeaves) {
  WithoutIntro player(3);
  Await(player, "Piece 1");
  EXPECT_TRUE(IsTakenBy(player, "Piece 1", {0, 1.6f}));
  CloseCake(player);
  Await(player, "Strawberry 1");
  EXPECT_TRUE(IsTakenBy(player, "Strawberry 1", {0.9f, 0.5f}));
}

TEST(RoundTable, TheGuestMindsPlatesThatAllLieTheWrongWayRound) {
  WithoutIntro player;
  Await(player, "Left Plate");
  auto isThoughtOf = [&] { return player.Thing("Thought of the Snail").Child("Bubble")->LocalScale().x > 0.5f; };
  for (int i = 0; i < 300; ++i, player.Frames()) ASSERT_FALSE(isThoughtOf()) << "one is right";
  player.Tap("Upper Plate");
  player.Until("it thinks of a whole blossom", isThoughtOf);

  const char* byTurnsTooMuch[] = {"Right Plate", "Lower Plate", "Left Plate", "Upper Plate"};
  for (int turns = 3; turns >= 0; --turns) {
    const char* plate = byTurnsTooMuch[turns];
    while (!The<RotateOnClickRadialChild>(player, plate).isAtCorrectAngle()) player.Tap(plate);
    for (int i = 0; i < turns; ++i) player.Tap(plate);
  }
  player.Until("it has stopped", [&] { return !isThoughtOf(); }, 6);
  player.Until("it minds that all have their blossoms on the right", isThoughtOf, 12);
}

TEST(RoundTable, TheGuestLooksForwardToEachCourseOnceTheHandRests) {
  struct {
    int dance;
    const char* thing;
    Vec2 to;
  } half[] = {{1, "Yolk 1", {0, 1.9f}}, {2, "Peel 3", {2, -0.8f}}, {3, "Piece 1", {0, 2.8f}}};
  for (const auto& [dance, thing, to] : half) {
    SCOPED_TRACE(thing);
    WithoutIntro player(dance);
    Pull(player, thing, to);
    player.Until("it thinks", [&] { return player.Thing("The Guest Thinks").Child("Bubble")->LocalScale().x > 0.5f; });
  }
}

TEST(RoundTable, TheCatSaysWhatItWantsWhenSomethingElseIsTidied) {
  LevelPlayer player("Round Table");
  player.Tap("Lap");
  player.Wait(1.5f);
  player.Tap("Bone 3");
  player.Until("a hand", [&] { return player.Thing("Wants to Be Stroked").Child("Bubble")->LocalScale().x > 0.5f; });
}

TEST(RoundTable, ACatThatIsOnlyTouchedStartsAfterItsTail) {
  WithoutIntro player(4);
  Await(player, "Cat of the Dish");
  const float before = player.Thing("Chase").LocalRotation();
  player.Tap("Cat of the Dish");
  player.Wait(0.6f);
  EXPECT_GT(std::abs(ShorterTurn(before, player.Thing("Chase").LocalRotation())), 20);
}

TEST(RoundTable, TheDishOfTheChaseWaitsForItsEntrance) {
  WithoutIntro player(3);
  CloseCake(player);
  ServeStrawberries(player);
  const SceneObject& dance = player.Thing("Tail");
  player.Until("the next dance", [&] { return dance.IsActive(); });
  player.Wait(0.3f);
  EXPECT_EQ(dance.Child("Dish")->LocalScale().x, 0);
}

TEST(RoundTable, ACatHasItsTailWhenItIsLetGoInTheMidstOfTheChase) {
  WithoutIntro player(4);
  Await(player, "Cat of the Dish");
  const auto& chase = The<LevelObject>(player, "Chase");
  auto run = [&] {
    player.Point(Around(0, 1.6f));
    player.Press();
    for (int angle = 0; angle > -540; angle -= 5)
      player.hand.MoveMouse(Player::OnScreen(Around(angle, 1.6f))), player.Frames();
  };
  run();
  EXPECT_FALSE(chase.Placed());
  player.Wait(1);
  player.Release();
  EXPECT_FALSE(chase.Placed()) << "it stood";
  run();
  player.Release();
  EXPECT_TRUE(chase.Placed());
}

TEST(RoundTable, ACatLetGoTooSoonWouldStillRunAfterItsTail) {
  WithoutIntro player(4);
  Await(player, "Cat of the Dish");
  player.Try("Cat of the Dish", Around(-90, 1.6f), {Around(-30, 1.6f), Around(-60, 1.6f)});
  auto isThoughtOf = [&] { return player.Thing("Misses Its Tail").Child("Bubble")->LocalScale().x > 0.5f; };
  player.Until("it thinks of that", isThoughtOf);
  ChaseTail(player);
  EXPECT_FALSE(isThoughtOf());
}

TEST(RoundTable, StrawberriesArePulledThenTurnedThenTaken) {
  WithoutIntro player(3);
  CloseCake(player);
  const auto& phases = The<StrawberryPhaseManager>(player, "Strawberries");
  Await(player, "Strawberry 1");
  const float from = AngleOf(player.At("Strawberry 1"));
  player.Try("Strawberry 1", Around(from + 30, 2.8f));
  EXPECT_EQ(phases.currState, State::ROTATE);
  player.Wait(1);
  EXPECT_NEAR(AngleOf(player.At("Strawberry 1")), from, 11)
      << "a pull doesn't turn them, though they point out the way";
  player.Wait(20);
  EXPECT_EQ(phases.currState, State::ROTATE) << "they wait for the hand";
  TurnOntoSlices(player);
  player.Wait(1);
  EXPECT_FALSE(phases.isSolved) << "the cake isn't served yet";
  player.Try("Strawberry 1", player.At("Strawberry 1") * 0.96f);
  EXPECT_TRUE(phases.isSolved) << "a touch will do, and trembles";
}

TEST(RoundTable, MayEndOnAnotherGround) {
  WithoutIntro player(4);
  auto& party = dynamic_cast<RadialDanceParty&>(*player.Level()->Level());
  const Color sea = party.LastWipeColor = Color::Hex(0x2f8788);
  party.doOutroCircleWipe = true;
  player.Until("the dance has its ground", [&] { return Camera::Main()->background == party.BackgroundColor(); });
  EXPECT_FALSE(Camera::Main()->background == sea);
  ChaseTail(player);
  player.Until("the last ground comes", [&] { return Camera::Main()->background == sea; }, 3);
}

// The cat's tail comes down when the note is heard.
TEST(RoundTable, StaysInTimeWithItsMusicWhateverInterruptsIt) {
  LevelPlayer player("Round Table");
  player.Tap("Lap");
  player.Wait(2);
  const SceneObject& tail = player.Thing("Tail of the Cat");
  const Music& music = *Music::Instance();
  const std::pair<const char*, std::function<void()>> interruptions[] = {
      {"nothing", [] {}},
      {"a long frame", [&] { player.app.Frame(0.5f); }},
      {"a pause", [&] { player.Pause(), player.Wait(3.3f), player.Choose("Resume"); }},
      {"another window", [&] {
         World::Get().Tell(&Component::FocusChanged, false);
         player.Wait(1.7f);
         World::Get().Tell(&Component::FocusChanged, true);
       }}};
  for (const auto& [what, interrupt] : interruptions) {
    interrupt();
    player.Until("it goes on", [&] { return TheClock.scale > 0; });
    player.Frames(2);
    for (int frame = 0; frame < 300; ++frame, player.Frames()) {
      const float beats = music.GetTime() * music.GetBpm() / 60, note = std::fmod(beats, 4.0f) * 60 / music.GetBpm();
      const bool isHeardNow = note < 1 / 60.0f;
      if (isHeardNow) EXPECT_LT(std::abs(SignedAngle(tail.LocalRotation())), 12) << what;
      EXPECT_LT(std::abs(std::remainder(SongClock::Get().Beats() - beats, 16)) * 60 / music.GetBpm(), 0.03) << what;
    }
  }
}

TEST(RoundTable, DiscsUnderTheCatCanBeToldApartWithoutTheirColours) {
  LevelPlayer player("Round Table");
  SaveSystem::data->playerPrefs.colourblindMode = true;
  player.Click({0, 0});
  player.Wait(1.5f);
  auto lightness = [](Color color) { return 0.3f * color.r + 0.59f * color.g + 0.11f * color.b; };
  for (int stroke = 0; stroke < 3; ++stroke) {
    player.Until("both discs are seen", [&] { return SongClock::Get().PartOfStep(4) > 0.8f; });
    const std::vector<SpriteRenderer*> discs = player.Thing("Gravy").AllInChildren<SpriteRenderer>();
    ASSERT_GE(discs.size(), 2u);
    EXPECT_GT(std::abs(lightness(discs[0]->color) - lightness(discs[1]->color)), 0.15f) << stroke;
    player.Until("the note", [&] { return SongClock::Get().PartOfStep(4) > 0.97f; });
    player.Click({0, 0});
    player.Wait(1.2f);
  }
}

struct CatOnTheDish : LevelPlayer {
  CatOnTheDish() : LevelPlayer("Round Table") {
    Click({0, 0});
    Wait(1.5f);
  }
  RadialCatIntro& intro() { return The<RadialCatIntro>(*this, "Under the Cover"); }
  int Stroke(float beatsAfterNote) {
    Until("the moment", [&] { return SongClock::Get().PartOfStep(4) > 0.5f; });
    Until("the moment", [&] { return std::fmod(SongClock::Get().PartOfStep(4) * 4 + 2, 4.0f) > 2 + beatsAfterNote; });
    hand.PressMouse();
    Frames();
    hand.ReleaseMouse();
    Wait(0.3f);
    return intro().HitCount();
  }
};

TEST(RoundTable, DancesOnceItIsStrokedInTimeSoManyTimesInARow) {
  CatOnTheDish player;
  int streaks = 0;
  OnEvent<GameEvent_CatPetStreak> onStreak([&](GameEventData&) { ++streaks; });
  auto& lemon = *player.Thing("Lemon 2").Get<Animator>();
  EXPECT_EQ(player.Stroke(1.6f), 0) << "the first one, too, has to be in time";
  EXPECT_EQ(player.Stroke(0), 1);
  EXPECT_EQ(player.Stroke(0.05f), 2);
  EXPECT_NE(lemon.CurrentState().name, "Slice");
  EXPECT_EQ(player.Stroke(1.6f), 0) << "it washes";
  EXPECT_EQ(lemon.CurrentState().name, "Slice") << "what had opened shuts";
  while (player.intro().HitCount() < player.intro().PetStageSettings.TargetPetCount) player.Stroke(0);
  EXPECT_EQ(streaks, 0) << "not from the first stroke on";
  player.Until("it dances", [&] { return player.intro().IsComplete; });
}

TEST(RoundTable, WhoeverHasTriedForAMinuteMayStrokeItAsTheyLike) {
  CatOnTheDish player;
  const double begun = TheClock.now;
  while (TheClock.now < begun + 56) ASSERT_EQ(player.Stroke(1.6f), 0) << TheClock.now - begun;
  player.Wait(3);
  EXPECT_EQ(player.Stroke(1.6f), 1);
}

TEST(RoundTable, FeelsEachTurnOfAHandThatStaysOnTheCat) {
  LevelPlayer player("Round Table");
  const auto& intro = The<RadialCatIntro>(player, "Under the Cover");
  player.Click({0, 0});
  player.Wait(1.5f);
  auto untilNote = [&] {
    player.Until("between two notes", [] { return std::abs(SongClock::Get().PartOfStep(4) - 0.5f) < 0.1f; });
    player.Until("a note", [] { return SongClock::Get().PartOfStep(4) < 0.1f; });
  };
  untilNote();
  player.hand.PressMouse();
  player.Frames(2);
  EXPECT_EQ(intro.HitCount(), 1);
  untilNote();
  for (float x : {0.6f, 1.2f, 0.3f}) player.hand.MoveMouse(Player::OnScreen({x, 0})), player.Frames(2);
  EXPECT_EQ(intro.HitCount(), 2);
  player.hand.ReleaseMouse();
}

}  // namespace
