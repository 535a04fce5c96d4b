#include "tests/drawn/DrawnScene.h"

#include "engine/render/Sprite.h"

// One for as many tests as want the same size: opening it takes longer than a test.
static std::unique_ptr<Screen> s_screen;

void DrawnScene::OpenScreen(int width, int height) {
  static std::pair<int, int> size;
  if (s_screen && size == std::pair(width, height)) return;
  CloseScreen();
  s_screen = std::make_unique<Screen>("Tests", width, height);
  size = {width, height};
}

void DrawnScene::CloseScreen() { s_screen.reset(); }

DrawnScene::DrawnScene(int width, int height) {
  OpenScreen(width, height);
  camera.background = kBlack;
}

Asset<Sprite> DrawnScene::MakeSquare(int pixels) {
  auto sprite = std::make_shared<Sprite>("square", Pixels(pixels, pixels, 0xffffffff));
  sprite->pixelsPerUnit = static_cast<float>(pixels);
  return sprite;
}

SpriteRenderer& DrawnScene::Square(Vec2 at, Color color, int sortingOrder, SceneObject* parent) {
  static const Asset<Sprite> square = MakeSquare();
  SceneObject* object = NewObject("Square", parent);
  object->SetLocalPosition(at);
  auto& shown = *object->Add<SpriteRenderer>();
  shown.sprite = square, shown.color = color, shown.sortingOrder = sortingOrder;
  return shown;
}

Pixels DrawnScene::Draw() {
  world.Frame(1 / 60.0f);
  return Screen::Get().Read();
}

Color DrawnScene::At(const Pixels& shown, Vec2 point) {
  const Vec2 pixel = Camera::Main()->WorldToScreen(point);
  const std::uint32_t p = shown.At(static_cast<int>(pixel.x), shown.height - 1 - static_cast<int>(pixel.y));
  auto part = [&](int shift) { return static_cast<float>(p >> shift & 255) / 255; };
  return {part(0), part(8), part(16)};
}
