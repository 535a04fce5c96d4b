#pragma once
#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

class AudioClip;
class AudioSource;

// Keeps what a player hears from now on, as folder/name.wav. Beside it lies a list of all effects, tunes and loops:
// when each began and ended, in seconds, and how loud it was at its loudest.
class SoundRecording {
 public:
  SoundRecording(const std::string& folder, const std::string& name);
  ~SoundRecording();
  SoundRecording(const SoundRecording&) = delete;

  void Note(const std::string& what);  // for the list

 private:
  struct Entry {
    double from, to;
    std::string what;
    float loudness;
  };
  void Listen();
  double Now() const;

  std::string m_path;
  std::vector<Entry> m_list;
  std::function<void()> m_mix;
  std::vector<float> m_heard;                                                        // left and right in turn
  std::map<std::pair<const AudioSource*, const AudioClip*>, std::size_t> m_playing;  // their places in the list
};
