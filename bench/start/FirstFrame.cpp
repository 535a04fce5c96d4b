// From its start to its first frame, and no further; then it says how many megabytes it took at most.
// usage: first-frame engine | plain
#include <SDL2/SDL_image.h>
#include <unistd.h>

#include <cstdio>
#include <fstream>
#include <string>

#include "engine/content/Content.h"
#include "engine/core/World.h"
#include "engine/render/DrawOrder.h"
#include "engine/render/Painter.h"
#include "engine/render/Screen.h"
#include "engine/render/SpriteRenderer.h"

static constexpr int kWidth = 1920, kHeight = 1080;

static std::vector<std::string> Pictures() {  // one background, and what all levels share
  std::vector<std::string> names{"bg_shelf"};
  for (const std::string& name : AssetLibrary<Sprite>::Names())
    if (name.find('/') == name.npos && !name.starts_with("bg_")) names.push_back(name);
  return names;
}

static Vec2 PlaceOf(std::size_t number) {  // units
  return number == 0 ? Vec2()
                     : Vec2{static_cast<float>(number % 10) * 1.7f - 8, static_cast<float>(number / 10) * 2.0f - 5};
}

[[noreturn]] static void End() {
  glFinish();
  std::ifstream status("/proc/self/status");
  for (std::string word; status >> word;)
    if (double kilobytes = 0; word == "VmHWM:" && status >> kilobytes) std::printf("%.1f\n", kilobytes / 1024);
  std::fflush(stdout);
  _exit(0);
}

static void DrawWithEngine() {
  World world;
  Content content(CONTENT);
  DrawOrder order;
  Screen screen("First frame", kWidth, kHeight);
  NewObject("Camera")->Add<Camera>();
  for (std::size_t i = 0; const std::string& name : Pictures()) {
    SceneObject* object = NewObject(name);
    object->SetLocalPosition(PlaceOf(i++));
    object->Add<SpriteRenderer>()->sprite = GetAsset<Sprite>(name);
  }
  world.Frame(1 / 60.0f);
  screen.Show();
  End();
}

static GLuint Compile(GLenum stage, const char* source) {
  GLuint shader = glCreateShader(stage);
  glShaderSource(shader, 1, &source, nullptr);
  glCompileShader(shader);
  return shader;
}

// What one would write for this alone.
static void DrawPlainly() {
  SDL_Init(SDL_INIT_VIDEO);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_Window* window = SDL_CreateWindow("First frame", 0, 0, kWidth, kHeight, SDL_WINDOW_OPENGL);
  SDL_GL_CreateContext(window);
  GLuint program = glCreateProgram();
  glAttachShader(program, Compile(GL_VERTEX_SHADER, R"(#version 300 es
    uniform vec4 area; out vec2 spot;
    void main() {
      spot = vec2(gl_VertexID & 1, gl_VertexID >> 1);
      gl_Position = vec4(area.xy + area.zw * spot, 0.0, 1.0);
    })"));
  glAttachShader(program, Compile(GL_FRAGMENT_SHADER, R"(#version 300 es
    precision mediump float; in vec2 spot; out vec4 result; uniform sampler2D picture;
    void main() { result = texture(picture, vec2(spot.x, 1.0 - spot.y)); })"));
  glLinkProgram(program);
  glUseProgram(program);
  glEnable(GL_BLEND);
  glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
  glClear(GL_COLOR_BUFFER_BIT);
  for (std::size_t i = 0; const std::string& name : Pictures()) {
    SDL_Surface* picture = IMG_Load((AssetLibrary<Sprite>::folder + "/" + name + ".png").c_str());
    GLuint texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, picture->w, picture->h, 0, GL_RGBA, GL_UNSIGNED_BYTE, picture->pixels);
    const Vec2 half{80 / 9.0f, 5}, size = Vec2{picture->w / 144.0f, picture->h / 144.0f} / half;
    const Vec2 corner = PlaceOf(i++) / half - size * 0.5f;
    glUniform4f(glGetUniformLocation(program, "area"), corner.x, corner.y, size.x, size.y);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    SDL_FreeSurface(picture);
  }
  SDL_GL_SwapWindow(window);
  End();
}

int main(int count, char** arguments) {
  if (count > 1 && std::string(arguments[1]) == "plain") DrawPlainly();
  DrawWithEngine();
}
