#pragma once
#include <fstream>
#include <functional>
#include <set>
#include <string>
#include <vector>

// Keeps what a player hears from now on, as folder/name.wav. Beside it lies a list of the effects: when each began, in
// seconds, and how loud it was asked for.
class SoundRecording {
 public:
  SoundRecording(const std::string& folder, const std::string& name);
  ~SoundRecording();
  SoundRecording(const SoundRecording&) = delete;

  void Note(const std::string& what);  // for the list

 private:
  void Listen();

  std::string m_path;
  std::ofstream m_list;
  std::function<void()> m_mix;
  std::vector<float> m_heard;  // left and right in turn
  std::set<const void*> m_known;
};
