#include <csignal>
#include <cstdio>
#include <exception>
#include <random>

#include "engine/maths/Random.h"
#include "engine/platform/App.h"
#include "engine/platform/Files.h"

int main() {
  std::signal(SIGXFSZ, SIG_IGN);  // where files may not grow, saving fails as on a full disk
  try {
    if (!Files::ClaimFolder()) throw std::runtime_error("it is already open");  // two would save over each other
    TheRandom = Random(static_cast<std::int32_t>(std::random_device()()));  // saves are told apart by a number from it
    App app("In Its Place");
    Content::Get().ChangeScene("MainScene");
    app.Run();
  } catch (const std::exception& error) {
    std::fprintf(stderr, "error: the game can't start: %s\n", error.what());
    return 1;
  }
}
