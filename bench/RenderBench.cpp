// Frames full of sprites, beside a program that has its textures and corners ready and only makes the draw calls.
#include <array>
#include <cmath>

#include "bench/Bench.h"
#include "engine/core/World.h"
#include "engine/render/DrawOrder.h"
#include "engine/render/Painter.h"
#include "engine/render/Screen.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/WipedSprite.h"

static constexpr int kWidth = 1280, kHeight = 720, kPictures = 10, kPictureSize = 128;

static Pixels Disc(int number) {  // each in its own ink, with clear corners
  Pixels disc(kPictureSize, kPictureSize);
  // 63.5 is the middle of pixels 0 to 127, and a radius of 62 leaves a clear rim.
  for (int y = 0; y < kPictureSize; ++y)
    for (int x = 0; x < kPictureSize; ++x)
      if (std::hypot(x - 63.5f, y - 63.5f) < 62)
        disc.At(x, y) = 0xff000000 | 0x123456u * static_cast<unsigned>(number + 1);
  return disc;
}

// The steps share no factor with 1152 and 592, so the sprites scatter before places repeat: (64,
// 64), then (257, 453). The margin of 64 is half a picture, which keeps even the large ones wholly
// on the screen.
static Vec2 PlaceOf(int sprite) {  // pixels
  return {static_cast<float>(64 + sprite * 193 % 1152), static_cast<float>(64 + sprite * 389 % 592)};
}

namespace {
// What one would write for this alone.
class PlainFrame {
 public:
  PlainFrame(int sprites, float pixels) : m_sprites(sprites) {
    for (int i = 0; i < kPictures; ++i) m_textures[i] = MakeTexture(Disc(i));
    GLuint vertex = Compile(GL_VERTEX_SHADER, R"(#version 300 es
      layout(location = 0) in vec4 corner; out vec2 spot;
      void main() { spot = corner.zw; gl_Position = vec4(corner.xy, 0.0, 1.0); })");
    GLuint fragment = Compile(GL_FRAGMENT_SHADER, R"(#version 300 es
      precision mediump float; in vec2 spot; out vec4 result; uniform sampler2D picture;
      void main() { result = texture(picture, spot); })");
    m_program = glCreateProgram();
    glAttachShader(m_program, vertex), glAttachShader(m_program, fragment);
    glLinkProgram(m_program);
    std::vector<std::array<float, 4>> corners;
    // Half a sprite in clip space, where the screen is 2 wide: 128 pixels of 1280 give 0.1.
    const Vec2 half{pixels / kWidth, pixels / kHeight};
    for (int i = 0; i < sprites; ++i) {
      const Vec2 at = PlaceOf(i) / Vec2{kWidth / 2.0f, kHeight / 2.0f} - Vec2{1, 1};
      // Two triangles for each sprite. The last two numbers turn -1 to 1 into 0 to 1 for the
      // texture, with y reversed because the picture's first row is its top.
      for (auto [x, y] : {std::pair{-1.f, -1.f}, {1.f, -1.f}, {-1.f, 1.f}, {-1.f, 1.f}, {1.f, -1.f}, {1.f, 1.f}})
        corners.push_back({at.x + x * half.x, at.y + y * half.y, x / 2 + 0.5f, 0.5f - y / 2});
    }
    // The vertex array remembers the buffer and its format, so Draw only has to bind it.
    glGenVertexArrays(1, &m_layout);
    glBindVertexArray(m_layout);
    glGenBuffers(1, &m_corners);
    glBindBuffer(GL_ARRAY_BUFFER, m_corners);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size() * sizeof corners[0]), corners.data(),
                 GL_STATIC_DRAW);
    glVertexAttribPointer(0, 4, GL_FLOAT, false, 0, nullptr);
    glEnableVertexAttribArray(0);
  }

  void Draw(bool hasOneTexture) const {
    glClearColor(0.8f, 0.8f, 0.8f, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_BLEND);
    // For colours already multiplied by their alpha: a clear corner of zeros leaves the background
    // as it is.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glUseProgram(m_program);
    glBindVertexArray(m_layout);
    glBindTexture(GL_TEXTURE_2D, m_textures[0]);
    // With one texture all sprites go out in a single call, the cheapest way there is. Otherwise
    // every sprite costs a bind and a call, as neighbours in the order have different pictures.
    if (hasOneTexture) return glDrawArrays(GL_TRIANGLES, 0, m_sprites * 6);
    for (int i = 0; i < m_sprites; ++i) {
      glBindTexture(GL_TEXTURE_2D, m_textures[i % kPictures]);
      glDrawArrays(GL_TRIANGLES, i * 6, 6);
    }
  }

 private:
  static GLuint Compile(GLenum stage, const char* source) {
    GLuint shader = glCreateShader(stage);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    return shader;
  }
  static GLuint MakeTexture(const Pixels& pixels) {
    GLuint texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    // The default filter expects mipmaps. None are uploaded, so without this line the texture
    // would be incomplete and sample as black.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, pixels.width, pixels.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 pixels.data.data());
    return texture;
  }

  int m_sprites;
  std::array<GLuint, kPictures> m_textures{};
  GLuint m_program = 0, m_layout = 0, m_corners = 0;
};
}  // namespace

// Lays the same sprites at the same places for both sides, with the pictures dealt out in turn.
static void CompareFrames(Bench& bench, int count, float pixels) {
  World world;
  DrawOrder order;
  Screen screen("Bench", kWidth, kHeight);
  Camera& camera = *NewObject("Camera")->Add<Camera>();
  std::array<Asset<Sprite>, kPictures> pictures;
  for (int i = 0; i < kPictures; ++i) {
    auto sprite = std::make_shared<Sprite>("disc " + std::to_string(i), Disc(i));
    sprite->pixelsPerUnit = 72;
    pictures[i] = sprite;
  }
  for (int i = 0; i < count; ++i) {
    SceneObject* object = NewObject("Sprite");
    object->SetLocalPosition(camera.ScreenToWorld(PlaceOf(i)));
    object->SetLocalScale({pixels / kPictureSize, pixels / kPictureSize, 1});
    object->Add<SpriteRenderer>()->sprite = pictures[i % kPictures];
  }
  // Made after the Screen, because its constructor already calls OpenGL and needs a context.
  PlainFrame plain(count, pixels);
  // Both sides show the frame and wait for it to be done, or only the handing over of commands
  // would be timed.
  auto finish = [&] { screen.Show(), glFinish(); };
  // Calls the drawing alone, without the rest of a World frame. Sprites under 10 pixels are set
  // against the single call: 3,000 of them in one, but the 300 large ones in 300.
  bench.Compare([&] { world.drawing(), finish(); }, [&] { plain.Draw(pixels < 10), finish(); });
}

static Bench s_sprites("frame of 300 sprites", 1.2, [](Bench& bench) { CompareFrames(bench, 300, 128); });
static Bench s_tiny("frame of 3,000 tiny sprites", 1.5, [](Bench& bench) { CompareFrames(bench, 3000, 2); });

// As large as a window in a level is drawn for 1440 lines, and the hand flies from one corner to the other.
static Bench s_wiped("stroke over a whole window, in 1/5 frame", 1, [](Bench& bench) {
  const Sprite steam("steam", Pixels(1300, 1070, 0xffffffff));
  WipedSprite window(steam);
  // Each run is one stroke from corner to corner, together with the question of what ink is left.
  // A fifth of a frame is about 3,333 microseconds.
  bench.Compare([&] { window.Wipe({0, 0}, steam.size, 250), Bench::Use(window.PartsWithInk()); }, 1e6 / 60 / 5);
});
