#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <filesystem>
#include <random>

#include "engine/maths/Random.h"
#include "engine/platform/App.h"
#include "engine/platform/Files.h"
#include "game/developer/StartAtLevel.h"

namespace {
// For those who make levels: files of its own, which are gone afterwards, so that nobody's progress is touched.
class PassingFolder {
 public:
  PassingFolder() : m_path(std::filesystem::temp_directory_path() / "in-its-place-XXXXXX") {
    if (!mkdtemp(m_path.data())) throw std::runtime_error("no place for files in " + m_path);
    Files::SetFolder(m_path);
  }
  ~PassingFolder() {
    std::error_code ignored;  // it lies among what the system clears away
    std::filesystem::remove_all(m_path, ignored);
  }

 private:
  std::string m_path;
};
}  // namespace

int main(int count, char** words) {
  std::signal(SIGXFSZ, SIG_IGN);  // where files may not grow, saving fails as on a full disk
  try {
    std::optional<PassingFolder> folder;
    if (count > 1) folder.emplace();
    if (!Files::ClaimFolder()) throw std::runtime_error("it is already open");  // two would save over each other
    // Saves are told apart by a number from it.
    TheRandom = TheWhim = Random(static_cast<std::int32_t>(std::random_device()()));
    App app("In Its Place");
    if (count > 1) {
      Content::Get().LoadScene("templates/services");
      Content::Get().ChangeScene("MainScene");
      app.Frame(0);
      StartAtLevel(words[1], count > 2 ? std::atoi(words[2]) : 0, count > 3 ? words[3] : "");
    } else {
      Content::Get().ChangeScene("first_light");
    }
    app.Run();
  } catch (const std::exception& error) {
    std::fprintf(stderr, "error: the game can't start: %s\n", error.what());
    return 1;
  }
}
