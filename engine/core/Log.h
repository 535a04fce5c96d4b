#pragma once
#include <string>
#include <vector>

// The log has three levels. Any thread may write to it.
void LogInfo(const std::string& text);
void LogWarning(const std::string& text);
void LogError(const std::string& text);

// While one exists, the log is kept in it, and only errors are printed, too: for tests that expect something.
class LogCatcher {
 public:
  LogCatcher();
  ~LogCatcher();
  std::vector<std::string> infos, warnings, errors;

 private:
  LogCatcher* m_outer;
};
