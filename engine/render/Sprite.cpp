#include "engine/render/Sprite.h"

#include <array>
#include <fstream>
#include <map>

#include "engine/content/ContentValue.h"
#include "engine/core/Log.h"
#include "engine/core/Settings.h"
#include "engine/render/Outline.h"
#include "engine/render/Pixels.h"
#include "engine/render/SpritePages.h"

static Pixels Chequers(int width, int height) {  // impossible to overlook
  Pixels pixels(width, height);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) pixels.At(x, y) = (x / 24 + y / 24) % 2 ? 0xffff00ff : 0xff000000;
  return pixels;
}

Sprite::Sprite(std::string name, Pixels pixels)
    : name(std::move(name)),
      size(static_cast<float>(pixels.width), static_cast<float>(pixels.height)),
      m_pixels(std::make_unique<Pixels>(std::move(pixels))) {}

Sprite::Sprite(std::string name) : name(std::move(name)) {}
Sprite::~Sprite() = default;

Pixels Sprite::Read() const {
  if (m_pixels) return *m_pixels;
  try {
    return Pixels::Load(m_file);
  } catch (const std::exception& error) {
    if (!m_isReported.test_and_set()) LogError(error.what());
    return Chequers(static_cast<int>(size.x), static_cast<int>(size.y));
  }
}

Pixels& Sprite::Repaint(const PixelBox& box) {
  const int columns = SpritePages::TilesAcross(m_pixels->width), rows = SpritePages::TilesAcross(m_pixels->height);
  if (m_repainted.empty()) m_repainted.resize(static_cast<std::size_t>(columns) * rows);
  for (int row = box.top / SpritePages::kTile; row * SpritePages::kTile < box.bottom; ++row)
    for (int column = box.left / SpritePages::kTile; column * SpritePages::kTile < box.right; ++column)
      m_repainted[row * columns + column] = true;
  return *m_pixels;
}

const std::vector<std::vector<Vec2>>& Sprite::Outlines() const {
  if (m_outlines) return *m_outlines;
  constexpr float tolerance = 0.02f;  // units
  std::vector<std::vector<Vec2>> outlines = FindOutlines(Read(), tolerance * pixelsPerUnit);
  for (auto& outline : outlines)
    for (Vec2& corner : outline) corner = (corner - pivot * size) * (1 / pixelsPerUnit);
  m_outlines = std::make_unique<const std::vector<std::vector<Vec2>>>(std::move(outlines));
  return *m_outlines;
}

// ---- What drawings say about themselves

namespace {
struct Description {
  Vec2 pivot = {0.5f, 0.5f};
  float scale = 1;
  std::vector<float> border;  // at the sides and at the ends, or left, bottom, right, top
  RECORD(pivot, scale, border)
};
}  // namespace

using Descriptions = std::map<std::string, Description>;  // by the names of the pictures

static Descriptions ReadDescriptions(const std::string& folder) {
  Descriptions all;
  ReadFile(folder + "/described.json", [&](const ContentValue& top) {
    for (const ContentValue& drawing : top.Members()) {
      const std::string plain = WithoutFolder(drawing.title);
      drawing.file.name = drawing.title.substr(0, drawing.title.size() - plain.size()) + "pictures/" + plain + ".svg";
      const ContentValue itself(drawing.file, drawing.json, nullptr, plain);
      Description& read = all[drawing.title];
      Read(itself, read);
      if (read.border.size() == 2) read.border.insert(read.border.end(), {read.border[0], read.border[1]});
      if (read.border.empty()) read.border.resize(4);
      if (read.border.size() != 4) itself.Wrong("a border has 2 or 4 numbers"), read.border.assign(4, 0);
    }
  });
  return all;
}

// The build has gathered it from their first lines.
static const Descriptions& DescriptionsIn(const std::string& folder) {
  static std::map<std::string, Descriptions> known;
  auto found = known.find(folder);
  return found != known.end() ? found->second : known[folder] = ReadDescriptions(folder);
}

// ---- The library

// A PNG file begins with a signature and its size. Nothing when it isn't one, or no graphics card could show it.
static std::optional<Vec2> SizeOf(const std::string& path) {
  std::array<unsigned char, 24> head{};
  std::ifstream stream(path, std::ios::binary);
  stream.read(reinterpret_cast<char*>(head.data()), head.size());
  if (!stream || head[0] != 0x89 || head[1] != 'P' || head[2] != 'N' || head[3] != 'G') return {};
  auto number = [&](int at) {
    return static_cast<float>(head[at] << 24 | head[at + 1] << 16 | head[at + 2] << 8 | head[at + 3]);
  };
  constexpr float kLongest = 8192;
  const Vec2 size{number(16), number(20)};
  return std::min(size.x, size.y) >= 1 && std::max(size.x, size.y) <= kLongest ? std::optional(size) : std::nullopt;
}

Asset<Sprite> AssetLibrary<Sprite>::Read(const std::string& name) {
  const Descriptions& described = DescriptionsIn(folder);
  const std::string path = PathOf(name);
  std::optional<Vec2> size = SizeOf(path);
  if (!size) {
    LogError("picture \"" + name + "\" is no PNG file, or a damaged one");
    return nullptr;
  }
  std::shared_ptr<Sprite> sprite(new Sprite(WithoutFolder(name)));
  sprite->size = *size;
  sprite->m_file = path;
  if (auto found = described.find(name); found != described.end()) {
    constexpr float drawnAt = 1.44f;  // pixels for each unit of a drawing
    const Description& own = found->second;
    sprite->pivot = own.pivot;
    sprite->pixelsPerUnit /= own.scale;
    sprite->border = {own.border[0] * drawnAt, own.border[1] * drawnAt, own.border[2] * drawnAt,
                      own.border[3] * drawnAt};
  }
  if (const std::string clearer = inks + name; Has(clearer)) sprite->clearer = Get(clearer);
  return sprite;
}

Asset<Sprite> AssetLibrary<Sprite>::StandIn(const std::string& name) {
  return std::make_shared<Sprite>(name, Chequers(144, 144));
}
