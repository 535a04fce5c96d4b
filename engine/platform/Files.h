#pragma once
#include <functional>
#include <optional>
#include <string>

// What the game keeps on the device. What fails throws, with the reason.
class Files {
 public:
  // Where the platform keeps the game's files, or what the environment variable IN_ITS_PLACE_DATA names.
  static const std::string& Folder();
  static void SetFolder(std::string folder);
  static bool ClaimFolder();  // until this process ends; false while another one has it

  static bool Exists(const std::string& path);
  static std::optional<std::string> Read(const std::string& path);  // nothing when there is no such file
  static void Delete(const std::string& path);                      // which may not exist
  // Keeps a file that is to be replaced, also one that can't be read. There must be nothing at `kept` yet.
  static void SetAside(const std::string& path, const std::string& kept);

  // Whatever happens meanwhile, even a power cut: afterwards there is the whole old file or the whole new one.
  static void Write(const std::string& path, const std::string& text);

  // What a write does, one after the other. Tests look in before each step, to fail it or to end the process.
  enum class Step { Open, Write, Flush, Rename, FlushFolder };
  static inline std::function<void(Step, const std::string& path)> before;
};
