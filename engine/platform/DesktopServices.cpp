/*
 * Plays a platform's services with files in one folder and finishes the work of a call before
 * returning its answer. Saved games are stored as raw bytes under their own names; achievements
 * and reminders are JSON files that are read, changed and written back whole. Saved games and
 * reports of achievements are refused until SignIn has set m_isSignedIn. Trouble with files ends
 * in Succeeds, which turns an exception into a log entry and false.
 */
#include "engine/platform/DesktopServices.h"

#include <SDL.h>

#include <filesystem>

#include "engine/core/Log.h"
#include "engine/platform/Files.h"
#include "engine/render/Screen.h"

// The files only stand in for a service: what goes wrong with them is logged and stops nothing.
template <class Code> static bool Succeeds(Code code) {
  try {
    code();
    return true;
  } catch (const std::exception& error) {
    LogError(error.what());
    return false;
  }
}

// Creating the folder can throw, so callers use this inside the code that they give to Succeeds.
static std::string PathOf(const std::string& name) {
  std::string folder = Files::Folder() + "/service";
  std::filesystem::create_directories(folder);
  return folder + "/" + name;
}

static bool Read(const std::string& name, std::string& text) {
  // A missing file is a success with empty text; false is left for files that are there but can't
  // be read.
  return Succeeds([&] { text = Files::Read(PathOf(name)).value_or(""); });
}
static bool Write(const std::string& name, const std::string& text) {
  return Succeeds([&] { Files::Write(PathOf(name), text); });
}

// What can't be read counts as never written.
static Json::Value ReadJson(const std::string& name) {
  std::string text;
  Read(name, text);
  Json::Value json;
  std::unique_ptr<Json::CharReader> reader(Json::CharReaderBuilder().newCharReader());
  bool isRead = false;
  // The parser returns false for bad text but may throw, for instance over nesting that is too
  // deep. In both cases isRead stays false.
  Succeeds([&] { isRead = reader->parse(text.data(), text.data() + text.size(), &json, nullptr); });
  return isRead ? json : Json::Value();
}
static bool WriteJson(const std::string& name, const Json::Value& json) {
  return Write(name, Json::writeString(Json::StreamWriterBuilder(), json));
}

// ---- The account

Awaitable<bool> DesktopGameService::SignIn() { return Answered(m_isSignedIn = true); }

Awaitable<GameService::Status> DesktopGameService::OpenSavedGame(std::string) {
  return Answered(m_isSignedIn ? Status::Success : Status::NotSignedIn);
}

Awaitable<GameService::SavedGame> DesktopGameService::ReadSavedGame(std::string name) {
  if (!m_isSignedIn) return Answered(SavedGame{Status::NotSignedIn});
  SavedGame game;
  if (!Read(name, game.bytes)) game.status = Status::InternalError;
  return Answered(std::move(game));
}

Awaitable<GameService::Status> DesktopGameService::WriteSavedGame(std::string name, std::string bytes) {
  if (!m_isSignedIn) return Answered(Status::NotSignedIn);
  return Answered(Write(name, bytes) ? Status::Success : Status::InternalError);
}

static constexpr const char* kAchievements = "achievements.json";

Awaitable<std::vector<GameService::Achievement>> DesktopGameService::Achievements() {
  Json::Value percents = ReadJson(kAchievements);
  std::vector<Achievement> achievements;
  for (const std::string& id : knownAchievements) {
    // isObject comes first, because jsoncpp refuses a lookup by name in an array or a number.
    // Looking up an absent id adds a null to this copy alone, which isn't written back; the id
    // counts as 0 percent.
    double percent = percents.isObject() && percents[id].isNumeric() ? percents[id].asDouble() : 0;
    achievements.push_back({id, percent, percent >= 100});
  }
  return Answered(std::move(achievements));
}

Awaitable<bool> DesktopGameService::ReportAchievement(std::string id, double percent) {
  if (!m_isSignedIn) return Answered(false);
  Json::Value percents = ReadJson(kAchievements);
  // A missing or unreadable file starts over as an empty object. Otherwise the other ids keep
  // their percentages.
  if (!percents.isObject()) percents = Json::objectValue;
  percents[id] = percent;
  return Answered(WriteJson(kAchievements, percents));
}

// ---- Reminders

static constexpr const char* kReminders = "reminders.json";

void DesktopNotifications::Schedule(const std::string& channelId, const Reminder& reminder) {
  Json::Value json, reminders = ReadJson(kReminders);
  // Reminders are added at the end without a look at the earlier ones, so the same one scheduled
  // twice is there twice until CancelAll.
  if (!reminders.isArray()) reminders = Json::arrayValue;
  json["channel"] = channelId;
  json["when"] = reminder.when.Text("yyyy-MM-dd HH:mm:ss");
  json["title"] = reminder.title;
  json["text"] = reminder.text;
  reminders.append(json);
  WriteJson(kReminders, reminders);
}

void DesktopNotifications::CancelAll() {
  // Without any reminders there is no file, which Files::Delete accepts.
  Succeeds([] { Files::Delete(PathOf(kReminders)); });
}

// ---- The browser and the frames

bool DesktopBrowser::Open(const std::string& address) { return SDL_OpenURL(address.c_str()) == 0; }

bool DesktopFrameStatistics::KnowsGpu() const { return Screen::Exists() && Screen::Get().MeasuresGpu(); }

void DesktopFrameStatistics::Add(const Frame& frame) {
  // The newest is in front, so Latest copies from the beginning and the oldest drops out at the
  // back once there are more than ten.
  m_frames.push_front(frame);
  if (m_frames.size() > 10) m_frames.pop_back();
}

std::vector<FrameStatistics::Frame> DesktopFrameStatistics::Latest(int count) const {
  // Asking for 20 when 10 are kept gives 10.
  return {m_frames.begin(), m_frames.begin() + std::min(count, static_cast<int>(m_frames.size()))};
}
