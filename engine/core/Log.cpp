#include "engine/core/Log.h"

#include <cstdio>
#include <mutex>
#include <utility>

static std::mutex s_mutex;
static LogCatcher* s_catcher = nullptr;

static void Write(const char* level, std::vector<std::string> LogCatcher::* kept, const std::string& text) {
  std::lock_guard lock(s_mutex);
  if (s_catcher) (s_catcher->*kept).push_back(text);
  if (!s_catcher || kept == &LogCatcher::errors) std::fprintf(stderr, "%s: %s\n", level, text.c_str());
}

void LogInfo(const std::string& text) { Write("info", &LogCatcher::infos, text); }
void LogWarning(const std::string& text) { Write("warning", &LogCatcher::warnings, text); }
void LogError(const std::string& text) { Write("error", &LogCatcher::errors, text); }

LogCatcher::LogCatcher() {
  std::lock_guard lock(s_mutex);
  m_outer = std::exchange(s_catcher, this);
}
LogCatcher::~LogCatcher() {
  std::lock_guard lock(s_mutex);
  s_catcher = m_outer;
}
