// The pages of the cat's notebook: a drawing of each solution of each level.
#include <SDL2/SDL_image.h>

#include <filesystem>
#include <fstream>
#include <map>

#include "engine/content/AssetFiles.h"
#include "engine/core/Clock.h"
#include "engine/render/Camera.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Canvas.h"
#include "game/behaviours/looks/SpriteShadow.h"
#include "game/developer/StartAtLevel.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/objects/ObjectController.h"
#include "tests/LongPlay.h"
#include "tests/levels/DayPlayer.h"

namespace {

constexpr Vec2 kPage{1440, 880};            // pixels
constexpr std::uint32_t kPaper = 0xe3f4fd;  // milk, with its red last

// What lies around the drawing is empty.
PixelBox Ink(const Pixels& page) {
  PixelBox ink{page.width, page.height, 0, 0};
  for (int y = 0; y < page.height; ++y)
    for (int x = 0; x < page.width; ++x)
      if (page.At(x, y) != page.At(0, 0))
        ink = {std::min(ink.left, x), std::min(ink.top, y), std::max(ink.right, x + 1), std::max(ink.bottom, y + 1)};
  return ink;
}

// To a few shades between the paper and full ink, which makes its file a fifth as large.
std::uint32_t Rounded(std::uint32_t pixel) {
  std::uint32_t rounded = 0xff000000;
  for (int shift : {0, 8, 16}) {
    const int paper = static_cast<int>(kPaper >> shift & 0xff), ink = paper - static_cast<int>(pixel >> shift & 0xff);
    rounded |= static_cast<std::uint32_t>(std::clamp(paper - (ink + 8) / 16 * 16, 0, 255)) << shift;
  }
  return rounded;
}

Uint8 Nearest(const std::map<std::uint32_t, Uint8>& palette, std::uint32_t ink) {
  auto distance = [ink](const auto& entry) {
    int sum = 0;
    for (int shift : {0, 8, 16}) {
      const int apart = static_cast<int>(ink >> shift & 0xff) - static_cast<int>(entry.first >> shift & 0xff);
      sum += apart * apart;
    }
    return sum;
  };
  return std::ranges::min_element(palette, {}, distance)->second;
}

// Its colours go into a palette, which makes its file half as large. Past 256, the rest take the nearest.
void SavePage(const Pixels& page, const std::string& file) {
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, page.width, page.height, 8, SDL_PIXELFORMAT_INDEX8);
  std::map<std::uint32_t, Uint8> palette;
  for (int y = 0; y < page.height; ++y)
    for (int x = 0; x < page.width; ++x) {
      const std::uint32_t ink = page.At(x, y);
      const bool isFull = palette.size() >= 256;
      const Uint8 place = !isFull                 ? static_cast<Uint8>(palette.size())
                          : palette.contains(ink) ? 0
                                                  : Nearest(palette, ink);
      const auto [entry, isNew] = palette.try_emplace(ink, place);
      const SDL_Color color{static_cast<Uint8>(ink), static_cast<Uint8>(ink >> 8), static_cast<Uint8>(ink >> 16), 255};
      if (isNew && !isFull) SDL_SetPaletteColors(surface->format->palette, &color, entry->second, 1);
      static_cast<Uint8*>(surface->pixels)[y * surface->pitch + x] = entry->second;
    }
  ASSERT_EQ(IMG_SavePNG(surface, file.c_str()), 0) << IMG_GetError();
  SDL_FreeSurface(surface);
}

struct Sketch {
  Pixels page;
  std::vector<std::string> pictures;  // in it
};

// Draws the scene with a pencil once it is solved, before anything else happens in it.
struct Sketcher : Component {
  Sketch sketch;
  bool isReady = false;  // it need not be solved
  float wait = 0.2f;     // seconds from then on; all glide to their places
  std::function<void()> drawing = std::exchange(World::Get().drawing, [] {});  // until then nobody looks

  void Draw() {
    World::Get().drawing = drawing;
    auto& [page, pictures] = sketch;
    std::vector<Ref<Canvas>> canvases;
    std::vector<Ref<Component>> parts;
    for (Canvas* canvas : World::Get().FindAll<Canvas>()) canvas->object().SetActive(false), canvases.push_back(canvas);
    for (SpriteShadow* shadow : World::Get().FindAll<SpriteShadow>())
      shadow->SetEnabled(false), parts.push_back(shadow);
    for (Renderer* renderer : World::Get().FindAll<Renderer>()) {
      const auto* picture = dynamic_cast<SpriteRenderer*>(renderer);
      const bool isDrawn =
          picture ? picture->sprite && (picture->sprite->clearer || picture->sprite->name.starts_with("photograph of"))
                  : dynamic_cast<LineRenderer*>(renderer) != nullptr;
      if (!isDrawn) renderer->SetEnabled(false), parts.push_back(renderer);
      else if (picture) pictures.push_back(picture->sprite->name);
    }
    Sprite::isClear = true;
    Camera& camera = *Camera::Main();
    const Color ground = std::exchange(camera.background, Color::Hex(0xfdf4e3));
    const Vec3 place = camera.object().Position();
    const float halfHeight = camera.halfHeight;
    const PixelBox ink = Ink(Player::Look("draft"));
    constexpr int kMargin = 20;
    const float closer = std::min({kPage.x / static_cast<float>(ink.right - ink.left + 2 * kMargin),
                                   kPage.y / static_cast<float>(ink.bottom - ink.top + 2 * kMargin), 1.5f});
    const Vec2 middle{static_cast<float>(ink.left + ink.right) / 2,
                      kPage.y - static_cast<float>(ink.top + ink.bottom) / 2};
    camera.object().SetPosition(Vec3(camera.ScreenToWorld(middle), camera.object().Position().z));
    camera.halfHeight /= closer;
    page = Player::Look("page");
    for (std::uint32_t& pixel : page.data) pixel = Rounded(pixel);  // which makes it a fifth as large
    std::ranges::sort(pictures);
    pictures.erase(std::ranges::unique(pictures).begin(), pictures.end());

    for (Canvas* canvas : canvases) canvas->object().SetActive(true);
    for (Component* part : parts) part->SetEnabled(true);
    Sprite::isClear = false;
    camera.background = ground;
    camera.object().SetPosition(place);
    camera.halfHeight = halfHeight;
  }

 protected:
  void LateUpdate() override {
    isReady |= LevelInterface::Active() && LevelInterface::Active()->Level()->conditionMet;
    if (isReady) m_waited += TheClock.frame;
    if (World::Get().drawing && isReady && m_waited >= wait && !sketch.page.width) Draw();
  }

 private:
  float m_waited = 0;
};

REGISTER_COMPONENT(Sketcher)

// What a page shows: a solution of its level, or a step on the way to all of them.
struct PageOfLevel {
  std::string level, name;  // a number, or the step
  std::vector<Move> moves;  // up to it
  bool isSolved = false;    // by the last of them
  float secondsToPicture = 0.2f;
  int seed = 0;  // of the checksum
  int day = -1;  // the seed of the one that is shown, for a kind of day

  static std::vector<PageOfLevel> All() {
    std::vector<PageOfLevel> all;
    std::map<std::string, int> numbers;
    for (const LevelSolution& solution : LevelSolution::All()) {
      const int after = solution.movesAfterPage;
      all.push_back({solution.level,
                     std::to_string(++numbers[solution.level]),
                     {solution.moves.begin(), solution.moves.end() - after},
                     !after,
                     solution.secondsToPicture,
                     after + static_cast<int>(solution.secondsToPicture)});
    }
    for (const LevelStep& step : LevelStep::All())
      all.push_back({step.level, step.step, step.moves, step.moves.empty(), step.secondsToPicture,
                     std::max(0, step.day), step.day});
    return all;
  }
};
void PrintTo(const PageOfLevel& page, std::ostream* out) { *out << page.level << ", " << page.name; }

// A page is named after its level's file. Beside it stands what it was drawn from.
struct Page {
  explicit Page(const PageOfLevel& shown) : level(ContentOf(shown.level)), seed(shown.seed) {
    const std::string own = "/" + level, content = CONTENT;
    const std::string folder = content + (std::filesystem::exists(content + own) ? own : "") + "/pictures/pages/";
    std::filesystem::create_directories(folder);
    file = folder + WithoutFolder(level) + "_" + shown.name;
  }

  std::string level, file;  // such as "levels/wool"
  int seed;

  bool IsUpToDate() const {
    std::ifstream note(file + ".txt");
    std::string checksum, picture;
    std::vector<std::string> pictures;
    std::getline(note, checksum);
    while (std::getline(note, picture)) pictures.push_back(picture);
    return std::filesystem::exists(file + ".png") && checksum == Checksum(pictures);
  }
  void Save(const Sketch& sketch) const {
    SavePage(sketch.page, file + ".png");
    std::ofstream note(file + ".txt");
    note << Checksum(sketch.pictures) << "\n";
    for (const std::string& picture : sketch.pictures) note << picture << "\n";
  }

 private:
  static std::string ContentOf(const std::string& level) {
    static const std::map<std::string, std::string> files = [] {
      Player player;
      std::map<std::string, std::string> all;
      for (LevelInterface* entry : player.Manager().levelManager->AllLevelInterfaces())
        all[entry->LevelId()] = entry->ContentKey;
      return all;
    }();
    return files.at(level);
  }

  std::string Checksum(const std::vector<std::string>& pictures) const {  // FNV-1a
    std::uint64_t sum = 0xcbf29ce484222325 + seed;
    auto add = [&](const std::string& path) {
      std::ifstream text(std::string(CONTENT) + "/" + path, std::ios::binary);
      for (char letter; text.get(letter);) sum = (sum ^ static_cast<unsigned char>(letter)) * 0x100000001b3;
    };
    add(level + ".json"), add(level + "/" + WithoutFolder(level) + ".json");  // one of them
    const std::string expansion = level.substr(0, level.rfind("levels/"));
    for (const std::string& picture : pictures) {
      add(level + "/pictures/" + picture + ".svg");
      if (!expansion.empty()) add(expansion + "pictures/" + picture + ".svg");
      add("pictures/" + picture + ".svg");
    }
    return std::to_string(sum);
  }
};

struct Notebook : testing::TestWithParam<PageOfLevel> {};

TEST_P(Notebook, ShowsHowItIsNow) {
  if (!HasTimeForLongPlays()) GTEST_SKIP();
  const PageOfLevel& shown = GetParam();
  const Page page(shown);
  if (page.IsUpToDate()) return;
  ASSERT_TRUE(std::getenv("PAGES")) << "it has changed since its page was drawn: ./test pages";
  const std::string inks = std::exchange(AssetLibrary<Sprite>::inks, "sketch/");
  DayPlayer player("", kPage, true);
  if (shown.day < 0) player.Player::Begin(shown.level);
  else player.Choose(FindLevel(shown.level)), player.Begin(shown.day);
  auto& sketcher = *NewObject("Sketcher")->Add<Sketcher>();
  sketcher.wait = shown.secondsToPicture;
  std::vector<Move> moves = shown.moves;
  if (moves.empty()) moves = {DaySolution::Of(*player.Level())};
  for (std::size_t i = 0; i < moves.size() && !sketcher.sketch.page.width; ++i) moves[i](player);
  sketcher.isReady |= !shown.isSolved;
  player.Until("it is drawn", [&] { return sketcher.sketch.page.width > 0; });
  ASSERT_GT(sketcher.sketch.page.width, 0);
  page.Save(sketcher.sketch);
  AssetLibrary<Sprite>::inks = inks, Sprite::isClear = false;
}

INSTANTIATE_TEST_SUITE_P(Of, Notebook, testing::ValuesIn(PageOfLevel::All()), [](const auto& page) {
  return PlainName(page.param.level) + "_" + PlainName(page.param.name);
});

}  // namespace
