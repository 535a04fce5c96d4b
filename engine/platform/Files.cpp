/*
 * Keeps the game's files so that a write leaves either the old text or the new one, not a half.
 * Write puts the text into a neighbour ending in ".new", flushes it, renames it over the old file
 * and then flushes the folder. Failures of system calls become exceptions through Fail, and
 * OpenFile closes its file even then. The place for it all is settled once in s_folder, at the
 * first call of Folder or earlier by SetFolder.
 */
#include "engine/platform/Files.h"

#include <SDL.h>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <system_error>

#include "engine/core/Log.h"

static std::string s_folder;

const std::string& Files::Folder() {
  if (!s_folder.empty()) return s_folder;
  // An empty variable counts as none.
  if (const char* named = std::getenv("IN_ITS_PLACE_DATA"); named && *named) {
    SetFolder(named);
  } else if (char* path = SDL_GetPrefPath("", "In Its Place")) {
    SetFolder(path);
    SDL_free(path);
  } else {
    throw std::runtime_error(std::string("no place for the game's files: ") + SDL_GetError());
  }
  return s_folder;
}

// "/saves//" becomes "/saves", but "/" stays. The folder is created before it is stored, so a
// failure leaves the earlier one in force.
void Files::SetFolder(std::string folder) {
  while (folder.size() > 1 && folder.ends_with('/')) folder.pop_back();
  if (!folder.empty()) std::filesystem::create_directories(folder);
  s_folder = std::move(folder);
}

// ---- Reading and deleting

[[noreturn]] static void Fail(const std::string& what, const std::string& path, int reason = errno) {
  throw std::system_error(reason, std::generic_category(), what + " " + path);
}

namespace {
// An open file, closed at the end.
struct OpenFile {
  std::string path;
  int number;
  OpenFile(const std::string& path, int flags) : path(path), number(open(path.c_str(), flags | O_CLOEXEC, 0644)) {}
  ~OpenFile() {
    if (number >= 0) close(number);
  }
};
}  // namespace

bool Files::ClaimFolder() {
  // Static, because the lock lasts as long as the file is open: until the program ends, in
  // whatever way.
  static const OpenFile running(Folder() + "/running", O_RDWR | O_CREAT);
  return flock(running.number, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;  // some disks can't tell
}

static bool IsLink(const std::string& path) {
  std::error_code cannotTell;
  return std::filesystem::is_symlink(path, cannotTell);
}

// access follows links, so one that leads nowhere would count as missing without the second test.
bool Files::Exists(const std::string& path) { return access(path.c_str(), F_OK) == 0 || IsLink(path); }

// A pipe or a device never ends, and no game has written what fills the memory.
static void ExpectOrdinary(const OpenFile& file) {
  constexpr off_t kLargest = 64 << 20;
  struct stat found{};
  // Asks about the open file, not its path, so the answer holds for what is then read.
  if (fstat(file.number, &found)) Fail("cannot read", file.path);
  if (!S_ISREG(found.st_mode)) throw std::runtime_error(file.path + " is no ordinary file");
  if (found.st_size > kLargest) Fail("cannot read", file.path, EFBIG);
}

std::optional<std::string> Files::Read(const std::string& path) {
  OpenFile file(path, O_RDONLY | O_NONBLOCK);  // or opening a pipe waits for its other end
  // Only a path with nothing there gives an empty result. A link that leads nowhere throws.
  if (file.number < 0 && errno == ENOENT && !IsLink(path)) return {};
  if (file.number < 0) Fail("cannot open", path);
  ExpectOrdinary(file);
  std::string text;
  char part[1 << 16];
  // Zero is the end of the file; a read broken off by a signal is tried again.
  for (ssize_t count; (count = read(file.number, part, sizeof part)) != 0;) {
    if (count > 0) text.append(part, static_cast<std::size_t>(count));
    else if (errno != EINTR) Fail("cannot read", path);
  }
  return text;
}

void Files::Delete(const std::string& path) {
  if (unlink(path.c_str()) && errno != ENOENT) Fail("cannot delete", path);
}

// A second name for the same file lasts, since files are replaced, not changed. Some disks allow only one.
void Files::SetAside(const std::string& path, const std::string& kept) {
  // After link the file is still at `path` too. After rename, the way out when link fails, it is
  // only at `kept`, in place of what was there.
  if (link(path.c_str(), kept.c_str()) && rename(path.c_str(), kept.c_str())) Fail("cannot set aside", path);
}

// ---- Writing

static void Look(Files::Step step, const std::string& path) {
  if (Files::before) Files::before(step, path);
}

static void WriteAll(const OpenFile& file, const std::string& text) {
  for (std::size_t done = 0; done < text.size();) {
    // The system may take less than it is given, so the next round goes on from `done`.
    ssize_t count = write(file.number, text.data() + done, text.size() - done);
    if (count >= 0) done += static_cast<std::size_t>(count);
    else if (errno != EINTR) Fail("cannot write", file.path);
  }
}

static void WriteBeside(const std::string& path, const std::string& text) {
  Look(Files::Step::Open, path);
  unlink(path.c_str());  // what a killed game has left, or anything else
  // O_EXCL demands a free name, hence the unlink before.
  OpenFile file(path, O_WRONLY | O_CREAT | O_EXCL);
  if (file.number < 0) Fail("cannot open", path);
  Look(Files::Step::Write, path);
  WriteAll(file, text);
  Look(Files::Step::Flush, path);
  // Must come before the rename, or a power cut could leave the final name on a file without its
  // text.
  if (fsync(file.number)) Fail("cannot write", path);
}

// A link that leads to a file stays one.
static std::string EndOfLinks(const std::string& path) {
  std::error_code leadsNowhere;
  const std::filesystem::path end = std::filesystem::canonical(path, leadsNowhere);
  // A rename would replace the link itself, so Write works on its target. Without a regular file
  // at the end, the path stays as given.
  return std::filesystem::is_regular_file(end, leadsNowhere) ? end.string() : path;
}

// The file is whole without it: not every disk can flush a folder.
static void FlushFolder(const std::string& path) {
  Look(Files::Step::FlushFolder, path);
  OpenFile folder(std::filesystem::path(path).parent_path().string(), O_RDONLY | O_DIRECTORY);
  // The new file is already in place, so this is worth no more than a warning.
  if (folder.number < 0 || fsync(folder.number)) LogWarning("The folder of " + path + " can't be flushed");
}

void Files::Write(const std::string& named, const std::string& text) {
  const std::string path = EndOfLinks(named);
  const std::string beside = path + ".new";
  try {
    WriteBeside(beside, text);
    Look(Step::Rename, path);
    if (rename(beside.c_str(), path.c_str())) Fail("cannot replace", path);
  } catch (...) {
    // Whatever step fails, the old file is untouched, since the rename is the last one in here.
    unlink(beside.c_str());
    throw;
  }
  FlushFolder(path);
}
