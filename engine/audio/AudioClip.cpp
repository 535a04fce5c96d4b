#include "engine/audio/AudioClip.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <fstream>

#include "engine/core/Log.h"

#define STB_VORBIS_HEADER_ONLY
#include <stb_vorbis.h>

static constexpr int kLongestDecoded = 10;  // seconds

void CloseVorbisDecoder::operator()(stb_vorbis* decoder) const { stb_vorbis_close(decoder); }

// ---- Reading a file

// The decoder trusts its input, so the checksum of each page comes first.
static std::uint32_t Checksum(const unsigned char* page, std::size_t size) {
  static const std::array<std::uint32_t, 256> table = [] {
    std::array<std::uint32_t, 256> table;
    for (std::uint32_t i = 0; i < 256; ++i) {
      std::uint32_t value = i << 24;
      for (int bit = 0; bit < 8; ++bit) value = value << 1 ^ (value >> 31 ? 0x04C11DB7 : 0);
      table[i] = value;
    }
    return table;
  }();
  std::uint32_t sum = 0;
  for (std::size_t i = 0; i < size; ++i) {
    unsigned char byte = i >= 22 && i < 26 ? 0 : page[i];  // where the sum itself stands
    sum = sum << 8 ^ table[sum >> 24 ^ byte];
  }
  return sum;
}

static bool IsWhole(const std::vector<unsigned char>& file) {
  constexpr std::size_t header = 27;
  constexpr int lastPage = 4;
  int flags = 0;
  for (std::size_t at = 0; at < file.size();) {
    const unsigned char* page = &file[at];
    std::size_t left = file.size() - at, size = header;
    if (left < size || !std::equal(page, page + 4, "OggS") || left < (size += page[26])) return false;
    for (int i = 0; i < page[26]; ++i) size += page[header + i];
    std::uint32_t sum = page[22] | page[23] << 8 | page[24] << 16 | static_cast<std::uint32_t>(page[25]) << 24;
    if (left < size || Checksum(page, size) != sum) return false;
    flags = page[5];
    at += size;
  }
  return flags & lastPage;
}

static VorbisDecoder Open(const std::vector<unsigned char>& file) {
  return VorbisDecoder(stb_vorbis_open_memory(file.data(), static_cast<int>(file.size()), nullptr, nullptr));
}

static std::vector<float> Decode(stb_vorbis& decoder, int samples) {
  const int channels = stb_vorbis_get_info(&decoder).channels;
  std::vector<float> data(static_cast<std::size_t>(samples) * channels);
  stb_vorbis_get_samples_float_interleaved(&decoder, channels, data.data(), static_cast<int>(data.size()));
  return data;
}

AudioClip::AudioClip(std::string name, std::vector<float> data, int channels, int frequency)
    : name(std::move(name)),
      samples(static_cast<int>(data.size()) / channels),
      channels(channels),
      frequency(frequency),
      m_decoded(std::move(data)) {}

std::string AudioClip::Load(std::vector<unsigned char> file) {
  if (!IsWhole(file)) return "is damaged";
  m_file = std::move(file);
  const VorbisDecoder decoder = Open(m_file);
  if (!decoder) {
    m_file.clear();
    return "is no Ogg Vorbis file";
  }
  stb_vorbis_info info = stb_vorbis_get_info(decoder.get());
  channels = info.channels;
  frequency = static_cast<int>(info.sample_rate);
  samples = static_cast<int>(stb_vorbis_stream_length_in_samples(decoder.get()));
  if (samples > kLongestDecoded * frequency) return "";
  m_decoded = Decode(*decoder, samples);
  m_file.clear();
  return "";
}

std::vector<float> AudioClip::Data() const { return m_file.empty() ? m_decoded : Decode(*Open(m_file), samples); }

Asset<AudioClip> AssetLibrary<AudioClip>::Read(const std::string& name) {
  auto clip = std::make_shared<AudioClip>(WithoutFolder(name));
  std::ifstream stream(PathOf(name), std::ios::binary | std::ios::ate);
  std::string problem = "can't be opened";
  if (stream) {
    std::vector<unsigned char> file(static_cast<std::size_t>(stream.tellg()));
    stream.seekg(0).read(reinterpret_cast<char*>(file.data()), static_cast<std::streamsize>(file.size()));
    problem = clip->Load(std::move(file));
  }
  static std::vector<Asset<AudioClip>> kept;
  if (problem.empty() && stayLoaded) kept.push_back(clip);
  if (problem.empty()) return clip;
  LogError("sound \"" + name + "\" " + problem);
  return nullptr;
}

// ---- For a listener

ClipReader::ClipReader(Asset<AudioClip> clip) : m_clip(std::move(clip)) {
  const std::vector<unsigned char>& file = m_clip->m_file;
  if (!file.empty()) m_decoder = Open(file);
}

void ClipReader::Read(int from, int count, float* stereo) {
  const int channels = m_clip->channels;
  const int again = m_next - from == 2 && count >= 2 ? 2 : 0;
  const bool isSeam = from == 0 && m_next == m_clip->samples, isNext = again || from == m_next;
  m_next = count >= 2 ? from + count : -1;  // one sample doesn't tell how it goes on
  std::copy_n(m_last, 2 * again, stereo);
  if (m_decoder) {
    if (!isNext) stb_vorbis_seek(m_decoder.get(), static_cast<unsigned>(from));
    std::fill(stereo + 2 * again, stereo + 2 * count, 0.0f);
    stb_vorbis_get_samples_float_interleaved(m_decoder.get(), 2, stereo + 2 * again, 2 * (count - again));
    for (int i = again; channels == 1 && i < count; ++i) stereo[2 * i + 1] = stereo[2 * i];
  } else {
    const float* data = m_clip->m_decoded.data() + static_cast<std::size_t>(from + again) * channels;
    for (int i = again; i < count; ++i, data += channels) {
      stereo[2 * i] = data[0];
      stereo[2 * i + 1] = data[channels > 1];
    }
  }
  for (int side : {0, 1}) {  // a loop begins again where its end was leading
    float& step = m_step[side];
    if (isSeam) step = 2 * m_last[2 + side] - m_last[side] - stereo[side];
    else if (!isNext) step = 0;
    for (int i = again; i < count && step != 0; ++i) {
      stereo[2 * i + side] += step;
      if (std::abs(step *= 0.99f) < 1e-6f) step = 0;
    }
  }
  if (count >= 2) std::copy_n(stereo + 2 * (count - 2), 4, m_last);
}
