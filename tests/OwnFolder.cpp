#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/platform/Files.h"

namespace {

// No test ever sees or touches the files of a real player.
class OwnFolder : public testing::Environment {
 public:
  void SetUp() override { Files::SetFolder(m_path); }
  void TearDown() override { std::filesystem::remove_all(m_path); }

 private:
  std::string m_path = testing::TempDir() + "in-its-place-" + std::to_string(getpid());
};
static testing::Environment* const s_ownFolder = testing::AddGlobalTestEnvironment(new OwnFolder);

}  // namespace
