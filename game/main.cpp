#include <cstdio>
#include <exception>

#include "engine/platform/App.h"

int main() {
  try {
    App app("In Its Place");
    Content::Get().ChangeScene("MainScene");
    app.Run();
  } catch (const std::exception& error) {
    std::fprintf(stderr, "error: the game can't start: %s\n", error.what());
    return 1;
  }
}
