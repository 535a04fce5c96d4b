// Mistakes in code that the compiler or the build tells.
#include <cstdio>
#include <map>

#include "engine/content/Folders.h"
#include "engine/core/Ease.h"
#include "tests/TestFolder.h"

namespace {

// ---- What can be a setting

enum class Unnamed { Small, Large };
struct Plain {};
struct Entry {
  float weight = 0;
  RECORD(weight)
};
class OnlyDeclared;

static_assert(IsReadable<std::vector<Entry>> && IsReadable<std::optional<Ease>> &&
              IsReadable<SharedList<Ref<Component>>>);
static_assert(!IsReadable<double> && !IsReadable<std::vector<Plain>> && !IsReadable<std::optional<Unnamed>>);
static_assert(!IsReadable<std::map<std::string, int>> && !IsReadable<std::vector<Component*>>);
static_assert(!IsReadable<Ref<OnlyDeclared>>, "its header is missing");

// What the build says of such a file.
std::string Complaints(const std::string& code, const std::string& file = "Code.h", const char* rule = "hooks") {
  const TestFolder folder;
  folder.Write(file, code);
  const std::string script = std::string(CONTENT) + "/../engine/core/" + rule + ".awk";
  FILE* said = popen(("cd " + folder.path + " && awk -f " + script + " " + file).c_str(), "r");
  std::string text;
  for (int letter; (letter = std::fgetc(said)) != EOF;) text += static_cast<char>(letter);
  pclose(said);
  return text;
}

// ---- Hooks that forget their base's

TEST(Mistakes, AForgottenBaseIsTold) {
  const std::string code = R"(
class Component {
  virtual void Enabled() {}
  virtual void Update() {}
};
class Box : public Component {
  void Enabled() override { Open(); }
  virtual void Open() {  // (extend)
    m_isOpen = true;
  }
  virtual int Size() { return 1; }
};
class Lid : public Box {};
class Tin : public Lid, private Other {
  void Update() override { Rattle(); }
  int Size() override { return 2; }
)";
  struct Case {
    const char *lines, *complaint;
  };
  for (const Case& c : {
           Case{"  void Enabled() override;\n};\nvoid Tin::Enabled() {\n  Shine();\n  Lid::Enabled();\n}", ""},
           {"  void Enabled() override;\n};\nvoid Tin::Enabled() {\n  Shine();\n}",
            "Tin::Enabled forgets what Box::Enabled does"},
           {"  void Enabled() override { Component::Enabled(); }\n};", "Tin::Enabled forgets what Box::Enabled does"},
           {"  void Enabled() override {}  // it never rattles (replaces)\n};", ""},
           {"  void Open() override { Shine(); }\n};", "Tin::Open forgets what Box::Open does"},
           {"  void Open() override {\n    if (m_isOpen) Box::Open();\n  }\n};", ""},
       }) {
    const std::string told = Complaints(code + c.lines);
    if (*c.complaint) EXPECT_NE(told.find(std::string("Code.h:17: error: ") + c.complaint), std::string::npos) << told;
    else EXPECT_EQ(told, "");
  }
}

TEST(Mistakes, TwoComponentsOfOneNameAreToldWithTheirFiles) {
  EXPECT_EQ(Complaints("REGISTER_COMPONENT(Lid)\nREGISTER_COMPONENT(Tin)\n"), "");
  const std::string told = Complaints("REGISTER_COMPONENT(Lid)\nREGISTER_COMPONENT(Tin)\nREGISTER_COMPONENT(Lid)\n");
  EXPECT_NE(told.find("Code.h:3: error: there is another component Lid in "), std::string::npos) << told;
}

// ---- Files that include what stands above them

TEST(Mistakes, AnIncludeFromAHigherFloorIsToldWithItsLine) {
  struct Case {
    const char *file, *included, *complaint;
  };
  for (const Case& c : {
           Case{"engine/ui/Code.h", "engine/render/Sprite.h", ""},
           {"engine/render/Code.h", "engine/text/Fonts.h", ""},
           {"engine/render/Code.h", "engine/ui/Image.h", "engine/render must not include engine/ui"},
           {"engine/audio/Code.h", "engine/input/Input.h", "engine/audio must not include engine/input"},
           {"engine/platform/Code.h", "game/helpers/Lists.h", "engine/platform must not include game/helpers"},
           {"game/events/Code.h", "game/flow/Level.h", "game/events must not include game/flow"},
           {"game/events/Code.h", "game/helpers/Lists.h", "game/events must not include game/helpers"},
           {"game/objects/Code.h", "game/menus/MenuManager.h", ""},
           {"game/objects/Code.h", "game/levels/pencils/Pencil.h", "game/objects must not include game/levels"},
           {"game/levels/Code.h", "tests/Player.h", "game/levels must not include tests/Player.h"},
       }) {
    const std::string told =
        Complaints("#pragma once\n#include \"" + std::string(c.included) + "\"\n", c.file, "includes");
    if (*c.complaint) EXPECT_EQ(told.find(std::string(c.file) + ":2: error: " + c.complaint), 0) << told;
    else EXPECT_EQ(told, "");
  }
  EXPECT_NE(Complaints("class Game;\n", "game/games/Code.h", "includes").find("game/games has no floor yet"),
            std::string::npos);
}

}  // namespace
