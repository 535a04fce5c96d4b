/*
 * Times a World frame with 200 Animator objects against a bare loop over 200 structs, both fed by
 * one shared clip of three tracks. The engine side reaches the tracks through a controller with a
 * single state; the plain side samples them itself and stores place, rotation and scale. Either
 * side goes on by 1/60 second for each run.
 */
#include "bench/Bench.h"
#include "engine/animation/Animator.h"
#include "engine/core/World.h"
#include "engine/maths/Numbers.h"

// Each moves its object and turns and scales a child, all the time.
static Bench s_animators("200 animators", 4, [](Bench& bench) {
  auto track = [](const char* name, AnimatedValue::Kind kind, int count) {
    AnimationClip::Track track;
    track.what = {.name = name, .path = std::string(name).starts_with("Lid") ? "Lid" : "", .kind = kind};
    track.what.count = count;
    // The keys lie at 0, 0.5, 1, 1.5 and 2 seconds, so the last one falls on the clip's end. The
    // first number goes 0, 3, 0, 3, 0 and the second climbs from 0 to 2.
    for (int i = 0; i < 5; ++i) track.keys.push_back({i * 0.5f, Ease::InOutSine, {i % 2 * 3.0f, i * 0.5f}, nullptr});
    return track;
  };
  auto clip = std::make_shared<AnimationClip>();
  clip->seconds = 2;
  clip->loops = true;
  clip->tracks = {track("at", AnimatedValue::Kind::Place, 2), track("Lid/rotation", AnimatedValue::Kind::Rotation, 1),
                  track("Lid/scale", AnimatedValue::Kind::Scale, 2)};
  auto controller = std::make_shared<AnimatorController>();
  controller->states.emplace_back().clip = clip;

  World world;
  struct Plain {
    float time = 0;
    Vec2 place, scale;
    float rotation = 0;
    Heading heading;
  };
  std::vector<Plain> plain(200);
  for (int i = 0; i < 200; ++i) {
    SceneObject& object = *NewObject("o");
    NewObject("Lid", &object);
    object.Add<Animator>()->controller = controller;
  }
  bench.Compare([&] { world.Frame(1 / 60.0f); },
                [&] {
                  for (Plain& p : plain) {
                    p.time += 1 / 60.0f;
                    // Subtracting keeps what is left over, so the loop doesn't drift.
                    if (p.time >= 2) p.time -= 2;
                    Numbers place = clip->tracks[0].At(p.time), scale = clip->tracks[2].At(p.time);
                    p.place = {place[0], place[1]};
                    p.rotation = clip->tracks[1].At(p.time)[0];
                    p.heading = HeadingOf(p.rotation);
                    p.scale = {scale[0], scale[1]};
                  }
                  Bench::Use(plain[7].place.x + plain[9].heading.cos);
                });
});
