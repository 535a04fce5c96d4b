#pragma once
#include "engine/maths/Random.h"
#include "game/mechanics/dance/exits/DefaultMoveAwayExitStrategy.h"
#include "game/mechanics/dance/rings/RDPObjectAnimManager.h"
#include "game/mechanics/dance/rings/RadialDance.h"
#include "game/mechanics/dance/rings/RadialObject.h"
#include "tests/game/objects/Tray.h"

// A tray with a single dance, whose rings a test lays out, begins, and turns by hand.
struct Ballroom : Tray {
  RadialDance& dance;
  DefaultMoveAwayExitStrategy& away;

  Ballroom() : dance(*tray->Add<RadialDance>()), away(*NewObject("Away", tray)->Add<DefaultMoveAwayExitStrategy>()) {
    DestroyNow(puzzle);
    away.exitAnimSetting.time = 0.5f;
    away.exitRadius = 30;
  }

  template <class Child = RadialChild> RadialObject& Ring(const std::string& name, int count, float radius) {
    SceneObject& made = *NewObject(name, tray);
    auto& ring = *made.Add<RadialObject>();
    made.Add<RDPObjectAnimManager>()->exitAnimation = &away;
    ring.radius = radius;
    for (int i = 0; i < count; ++i) {
      BoxCollider& box = Box((name + " " + std::to_string(i)).c_str(), {}, {1, 1}, "Object", made);
      ring.radialObjects.push_back(box.object().Add<Child>());
      box.object().Add<RDPObjectAnimManager>();
    }
    dance.levelObjects->push_back(&ring);
    return ring;
  }

  void Begin() {
    tray->SetActive(true);
    dance.Initialize(0);
    Wait(3);
  }

  static float Angle(const RadialObject& ring) { return SignedAngle(ring.object().LocalRotation()); }
  static Vec2 Around(float degrees, float distance) { return HeadingOf(degrees).Turned({distance, 0}); }

  // In an arc, as a hand does, from wherever that child is.
  void Sweep(const std::string& child, float degrees, float outwards = 0, int frames = 30) {
    const Vec2 from = At(child.c_str());
    const float angle = AngleOf(from), distance = Length(from);
    Take(child.c_str());
    for (int i = 1; i <= frames; ++i) {
      const float part = static_cast<float>(i) / static_cast<float>(frames);
      hand.MoveMouse(OnScreen(Around(angle + degrees * part, distance + outwards * part)));
      Frames(1);
    }
    Release();
  }
};
