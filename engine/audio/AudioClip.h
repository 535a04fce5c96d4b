#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/content/AssetFiles.h"
#include "engine/content/Folders.h"

struct stb_vorbis;
struct CloseVorbisDecoder {
  void operator()(stb_vorbis* decoder) const;
};
using VorbisDecoder = std::unique_ptr<stb_vorbis, CloseVorbisDecoder>;

// A sound or a tune, by the name of its file. Short ones are kept decoded; long ones are decoded while they play.
class AudioClip {
 public:
  const std::string name;
  int samples = 0;  // of each channel; a missing or damaged sound has none
  int channels = 1;
  int frequency = 48000;  // samples a second

  float Length() const { return static_cast<float>(samples) / static_cast<float>(frequency); }  // seconds
  std::vector<float> Data() const;  // every sample from -1 to 1, the channels in turn

  // Sounds come from GetAsset. This makes one of samples as Data() gives them.
  explicit AudioClip(std::string name, std::vector<float> data = {}, int channels = 1, int frequency = 48000);
  std::string Load(std::vector<unsigned char> file);  // empty, or what is wrong with it

 private:
  friend class ClipReader;
  std::vector<float> m_decoded;       // of a short one
  std::vector<unsigned char> m_file;  // of a long one
};

template <> struct AssetLibrary<AudioClip> : AssetFiles<AudioClip> {
  static constexpr const char *kKind = "sound", *kIn = "sounds/", *kEnding = ".ogg";
  static inline std::string folder = CONTENT;
  static std::string Folder() { return folder; }
  static inline bool stayLoaded = false;  // all that were ever used, for a program that begins the game again and again
  static Asset<AudioClip> Read(const std::string& name);
  static Asset<AudioClip> StandIn(const std::string& name) { return std::make_shared<AudioClip>(name); }
};

// Reads a clip for one listener, from any place.
class ClipReader {
 public:
  explicit ClipReader(Asset<AudioClip> clip);
  void Read(int from, int count, float* stereo);  // all of it lies within the clip

 private:
  Asset<AudioClip> m_clip;
  VorbisDecoder m_decoder;  // of a long clip
  int m_next = 0;           // the sample that comes next; -1 after a single one
  float m_last[4] = {};     // the two before it, which are wanted again at any speed but the clip's own
  float m_step[2] = {};     // by which a loop's beginning misses its end, as packed sound does: it dies away unheard
};
