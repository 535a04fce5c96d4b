#include <SDL.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <set>

#include "engine/content/Content.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/maths/Random.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "engine/ui/EventSystem.h"
#include "game/flow/SaveFile.h"
#include "game/flow/SaveSystem.h"
#include "game/flow/SaveText.h"
#include "game/services/IntroManager.h"
#include "game/services/MobileLicenseManager.h"
#include "tests/LongPlay.h"
#include "tests/TestServices.h"

namespace {

// What the platform keeps for the player, and what is still on its way there.
struct Cloud {
  std::string bytes;
  std::vector<std::string> underway;
  void Arrive() {
    for (const std::string& text : std::exchange(underway, {})) bytes = text;
  }
};

// A machine's line to it: it answers at once, late or never, and what it has lost may have got there all the same.
class BadLine : public GameService {
 public:
  BadLine(Cloud& cloud, Random& chance) : m_cloud(cloud), m_chance(chance) {}

  bool HasNetwork() const override { return true; }
  Awaitable<bool> SignIn() override { return Answer(m_isSignedIn = m_chance.Int(0, 5) > 0); }
  bool IsSignedIn() const override { return m_isSignedIn; }
  Awaitable<Status> OpenSavedGame(std::string) override { return Answer(AnyStatus()); }
  Awaitable<SavedGame> ReadSavedGame(std::string) override {
    const Status status = AnyStatus();
    return Answer(SavedGame{status, status == Status::Success ? m_cloud.bytes : ""});
  }
  Awaitable<Status> WriteSavedGame(std::string, std::string bytes) override {
    const Status status = AnyStatus();
    if (m_chance.Int(0, 5) == 0) m_cloud.underway.push_back(bytes);
    else if (status == Status::Success) m_cloud.bytes = bytes;
    return Answer(status);
  }
  Awaitable<std::vector<Achievement>> Achievements() override { return Answered(std::vector<Achievement>()); }
  Awaitable<bool> ReportAchievement(std::string, double) override { return Answered(true); }
  void ShowAchievements() override {}

 private:
  Status AnyStatus() { return m_chance.Int(0, 8) ? Status::Success : Status::InternalError; }
  template <class T> Awaitable<T> Answer(T value) {
    const int mood = m_chance.Int(0, 8);
    if (mood > 1) return Answered(value);
    auto answer = std::make_shared<Completion<T>>();
    m_open.push_back(answer);
    if (mood == 0)
      TheTweens.Call(m_chance.Float(0, 16), {nobody, [=] { answer->Complete(value); }}, {.realTime = true});
    return answer->Done();
  }

  Cloud& m_cloud;
  Random& m_chance;
  bool m_isSignedIn = false;
  std::vector<std::shared_ptr<void>> m_open;
};

// Two machines and what has been solved on either, in an order of starts, plays and accidents that a seed decides.
class Household {
 public:
  explicit Household(int seed) : m_chance(seed) {
    for (const std::string& folder : m_folders) Renew(folder);
  }
  ~Household() {
    Files::before = nullptr;
    Files::SetFolder(m_home);
    for (const std::string& folder : m_folders) std::filesystem::remove_all(folder);
    if (m_place != m_home) std::filesystem::remove(m_place);
  }

  void Live() {
    const std::string& machine = m_folders[m_chance.Int(0, 2)];
    if (m_chance.Int(0, 6) == 0) {  // another one takes its place
      m_cloud.Arrive();
      Renew(machine);
      std::erase_if(m_solved, [there = Found()](const std::string& each) { return !there.contains(each); });
    }
    if (m_chance.Int(0, 2)) m_cloud.Arrive();
    Files::SetFolder(machine);
    SaveFile::Forget();
    Files::before = [this, isFull = m_chance.Int(0, 4) == 0](Files::Step step, const std::string&) {
      if (isFull && step == Files::Step::Write && m_chance.Int(0, 3)) throw std::runtime_error("no room");
    };
    Play();
    SaveSystem::Forget();
    Files::before = nullptr;
  }

  std::set<std::string> Lost() {
    std::set<std::string> lost = m_solved;
    for (const std::string& each : Found()) lost.erase(each);
    return lost;
  }

 private:
  static void Renew(const std::string& folder) {
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
  }

  void Play() {
    World world;
    Device device;
    Content content(std::string(CONTENT) + "/../tests/game/content");
    Input input;
    EventSystem events;
    device.gameService = std::make_unique<BadLine>(m_cloud, m_chance);
    content.ChangeScene("BootScene");
    for (int frames = 0; !SaveSystem::HasData(); ++frames) {
      ASSERT_LT(frames, 200) << "the game starts after 20 seconds at the latest";
      world.Frame(0.1f);
      auto& services = *World::Get().Find<MobileLicenseManager>();
      if (services.introManager && services.introManager->IsAsking())
        m_chance.Int(0, 2) ? services.UseLocalSave() : services.UseCloudSave();
    }
    for (int moves = m_chance.Int(0, 5); moves > 0; --moves) {
      Solve();
      for (int frames = m_chance.Int(0, 60); frames > 0; --frames) world.Frame(0.1f);
    }
  }

  void Solve() {
    SaveData& save = *SaveSystem::data;
    const std::string name = std::to_string(++m_count);
    if (m_chance.Int(0, 3)) {
      save.levelCompletionData.front().solutions.push_back({"Solution " + name});
    } else {
      ++save.ruzirEdozProgress.CompleteCount;
      save.ruzirEdozProgress.m_ruzirEdozHistory.push_back({.levelIndex = 1, .complete = true, .dateString = name});
    }
    if (!SaveSystem::SaveGame()) return;  // the player is told
    for (const std::string& each : In(save)) m_solved.insert(each);
  }

  static std::set<std::string> In(const SaveData& save) {
    std::set<std::string> solved;
    for (const auto& level : save.levelCompletionData)
      for (const auto& solution : level.solutions) solved.insert(solution.solutionId);
    for (const auto& day : save.ruzirEdozProgress.m_ruzirEdozHistory) solved.insert("Day " + day.dateString);
    return solved;
  }

  std::set<std::string> Found() {
    std::vector<std::string> texts{m_cloud.bytes};
    for (const std::string& folder : m_folders)
      for (const auto& file : std::filesystem::directory_iterator(folder))
        if (file.is_regular_file()) texts.push_back(*Files::Read(file.path().string()));
    std::set<std::string> found;
    for (const std::string& text : texts)
      if (const ReadSave save = FromText(SaveSystem::Unobfuscate(text)); save.data) found.merge(In(*save.data));
    return found;
  }

  const std::string m_home = Files::Folder();
  // In memory, where there is such a place: thousands of starts would wait for the disk.
  const std::string m_place =
      std::filesystem::exists("/dev/shm") ? "/dev/shm/household-" + std::to_string(getpid()) : m_home;
  const std::string m_folders[2] = {m_place + "/desk", m_place + "/phone"};
  Random m_chance;
  Cloud m_cloud;
  std::set<std::string> m_solved;  // and saved, by its name
  int m_count = 0;
};

TEST(Cloud, TwoMachinesNeverLoseWhatWasSolved) {
  LogCatcher log;
  SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);  // once, not at each start
  TheRandom = Random();
  const int orders = HasTimeForLongPlays() ? 3000 : 250;
  constexpr int kLives = 8;
  for (int seed = 0; seed < orders; ++seed) {
    Household household(seed);
    for (int life = 0; life < kLives; ++life) {
      household.Live();
      ASSERT_EQ(household.Lost(), std::set<std::string>{}) << "order " << seed << ", start " << life;
    }
  }
}

}  // namespace
