#include "draw/Filter.h"

#include <sys/mman.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <map>
#include <random>
#include <stdexcept>
#include <string>
#include <vector>

#include "draw/Styles.h"

namespace {

// Blue, green, red and alpha, as cairo has them: colours are multiplied by their alpha.
using Pixel = std::uint8_t __attribute__((ext_vector_type(4)));
using Ints = int __attribute__((ext_vector_type(4)));
using Floats = float __attribute__((ext_vector_type(4)));

Floats ToFloats(Pixel pixel) { return __builtin_convertvector(pixel, Floats); }
Pixel ToPixel(Floats value) {
  const Floats clamped = __builtin_elementwise_min(__builtin_elementwise_max(value, Floats(0)), Floats(255));
  return __builtin_convertvector(__builtin_convertvector(clamped + 0.5f, Ints), Pixel);
}
Floats Pure(Pixel pixel) {
  Floats value = ToFloats(pixel);
  if (pixel.w) value.xyz *= 255 / value.w;
  return value;
}
Pixel Multiplied(Floats pure) {
  const Floats clamped = __builtin_elementwise_min(__builtin_elementwise_max(pure, Floats(0)), Floats(255));
  Floats value = clamped * (clamped.w / 255);
  value.w = clamped.w;
  return ToPixel(value);
}
Floats Mix(Floats from, Floats to, float part) { return from + (to - from) * part; }

int Width(cairo_surface_t* image) { return cairo_image_surface_get_width(image); }
int Height(cairo_surface_t* image) { return cairo_image_surface_get_height(image); }
Pixel* Row(cairo_surface_t* image, int y) {
  return reinterpret_cast<Pixel*>(cairo_image_surface_get_data(image) + y * cairo_image_surface_get_stride(image));
}

// As std::floor, which is a call of its own on older processors.
int Below(double value) { return static_cast<int>(value + 65536) - 65536; }

// The noise that the SVG standard prescribes, in four channels at once.
class Noise {
 public:
  // With a period, it is to be tiled: after so many of its cells it begins anew.
  Noise(int seed, int period) : period(period) {
    std::minstd_rand0 random(seed);
    for (int channel : {2, 1, 0, 3}) {
      for (int i = 0; i < 256; ++i) {
        const double x = static_cast<int>(random() % 512) - 256, y = static_cast<int>(random() % 512) - 256;
        slopesX[i][channel] = static_cast<float>(x / std::hypot(x, y));
        slopesY[i][channel] = static_cast<float>(y / std::hypot(x, y));
      }
    }
    for (int i = 0; i < 256; ++i) order[i] = i;
    for (int i = 255; i > 0; --i) std::swap(order[i], order[random() % 256]);
  }

  // Adds an octave to a row of pixels. Where that isn't turned, what a cell has to say of it is worked out once.
  void Add(std::vector<Floats>& row, double x, double y, double stepX, double stepY, int octave) const {
    const int around = period << octave;
    const float share = 1 / static_cast<float>(1 << octave);
    auto next = [&](int i) { return around && i + 1 >= around ? i + 1 - around : i + 1; };
    auto ease = [](float t) { return t * t * (3 - 2 * t); };
    int cell = 0;
    double height = NAN;
    Floats left, leftSlope, right, rightSlope;
    for (Floats& sum : row) {
      const int column = Below(x);
      if (column != cell || y != height) {
        cell = column, height = y;
        const int top = Below(y), bottom = next(top);
        const float down = static_cast<float>(y - top), part = ease(down);
        auto side = [&](int i, Floats& value, Floats& slope) {
          const int upper = order[(order[i & 255] + top) & 255], lower = order[(order[i & 255] + bottom) & 255];
          value = Mix(slopesY[upper] * down, slopesY[lower] * (down - 1), part);
          slope = Mix(slopesX[upper], slopesX[lower], part);
        };
        side(column, left, leftSlope);
        side(next(column), right, rightSlope);
      }
      const float across = static_cast<float>(x - column);
      sum += Mix(left + leftSlope * across, right + rightSlope * (across - 1), ease(across)) * share;
      x += stepX, y += stepY;
    }
  }

 private:
  int period;
  Floats slopesX[256], slopesY[256];
  int order[256];
};

// Applies what changes a row to all rows, then to all columns.
void AlongBoth(cairo_surface_t* image, void (*change)(Pixel* row, int length, double amount), double rowAmount,
               double columnAmount) {
  const int width = Width(image), height = Height(image);
  std::vector<Pixel> turned(static_cast<std::size_t>(width) * height);
  for (int y = 0; y < height; ++y) {
    change(Row(image, y), width, rowAmount);
    for (int x = 0; x < width; ++x) turned[x * height + y] = Row(image, y)[x];
  }
  for (int x = 0; x < width; ++x) {
    change(&turned[x * height], height, columnAmount);
    for (int y = 0; y < height; ++y) Row(image, y)[x] = turned[x * height + y];
  }
}

// Three means in a row come close to a Gaussian blur, as the standard suggests.
void BlurRow(Pixel* row, int length, double deviation) {
  const int size = static_cast<int>(deviation * 3 * std::sqrt(2 * M_PI) / 4 + 0.5);
  if (size < 2) return;
  static std::vector<Pixel> padded;
  const bool even = size % 2 == 0;
  for (int pass = 0; pass < 3; ++pass) {
    const int width = even && pass == 2 ? size + 1 : size, before = even && pass == 1 ? size / 2 - 1 : size / 2;
    padded.assign(length + width, Pixel(0));
    std::copy(row, row + length, padded.begin() + before);
    Ints sum = 0;
    for (int i = 0; i < width - 1; ++i) sum += __builtin_convertvector(padded[i], Ints);
    const float share = 1.0f / static_cast<float>(width);
    for (int i = 0; i < length; ++i) {
      sum += __builtin_convertvector(padded[i + width - 1], Ints);
      row[i] = ToPixel(__builtin_convertvector(sum, Floats) * share);
      sum -= __builtin_convertvector(padded[i], Ints);
    }
  }
}

// Each pixel becomes the least, or the most, of its neighbours.
template <bool LEAST> void SpreadRow(Pixel* row, int length, double radius) {
  const int reach = static_cast<int>(std::ceil(std::min(radius, 10.0)));  // no finish means to reach farther
  static std::vector<Pixel> padded;
  padded.assign(length + 2 * reach, Pixel(0));
  std::copy(row, row + length, padded.begin() + reach);
  for (int by = 0; by <= 2 * reach; ++by) {
    const std::uint8_t* from = reinterpret_cast<const std::uint8_t*>(&padded[by]);
    std::uint8_t* to = reinterpret_cast<std::uint8_t*>(row);
    for (int i = 0; i < 4 * length; ++i) to[i] = LEAST ? std::min(to[i], from[i]) : std::max(to[i], from[i]);
  }
}

// One filter at work: each step makes an image of the area from earlier ones.
class Steps {
 public:
  Steps(cairo_surface_t* layer, const Area& area, const cairo_matrix_t& place)
      : layer(layer), area(area), place(place), width(area.right - area.left), height(area.bottom - area.top) {
    cairo_surface_flush(layer);
    const int stride = cairo_image_surface_get_stride(layer);
    unsigned char* first = cairo_image_surface_get_data(layer) + area.top * stride + area.left * 4;
    source = {cairo_image_surface_create_for_data(first, CAIRO_FORMAT_ARGB32, width, height, stride),
              cairo_surface_destroy};
    last = source;
  }

  Surface Result(const pugi::xml_node& filter) {
    for (const pugi::xml_node& step : filter.children()) {
      if (step.type() != pugi::node_element) continue;
      last = Made(step);
      cairo_surface_mark_dirty(last.get());
      results[step.attribute("result").value()] = last;
    }
    return last;
  }

 private:
  cairo_surface_t* layer;
  Area area;
  cairo_matrix_t place;
  int width, height;
  Surface source, last;
  std::map<std::string, Surface> results;

  Surface In(const pugi::xml_node& step, const char* which = "in") {
    const std::string name = step.attribute(which).value();
    if (name.empty()) return last;
    if (name == "SourceGraphic") return source;
    if (name == "SourceAlpha") {
      return Changed(source, [](Pixel pixel) { return Pixel{0, 0, 0, pixel.w}; });
    }
    const auto found = results.find(name);
    if (found == results.end()) throw std::runtime_error("no step of the filter has the result \"" + name + '"');
    return found->second;
  }

  static void Paint(const Surface& onto, const Surface& image, cairo_operator_t how, double x = 0, double y = 0) {
    cairo_t* brush = cairo_create(onto.get());
    cairo_set_operator(brush, how);
    cairo_set_source_surface(brush, image.get(), x, y);
    cairo_paint(brush);
    cairo_destroy(brush);
  }

  Surface Changed(const Surface& image, auto change) const {
    Surface made = NewSurface(width, height);
    for (int y = 0; y < height; ++y) {
      const Pixel* from = Row(image.get(), y);
      Pixel* to = Row(made.get(), y);
      for (int x = 0; x < width; ++x) to[x] = change(from[x]);
    }
    cairo_surface_mark_dirty(made.get());
    return made;
  }

  Surface Made(const pugi::xml_node& step) {
    const std::string kind = step.name();
    auto number = [&](const char* name, double usual = 0) { return step.attribute(name).as_double(usual); };
    auto both = [&](const char* name) {
      std::vector<double> values = Numbers(step.attribute(name).value());
      values.resize(2, values.empty() ? 0 : values[0]);
      return values;
    };
    auto length = [&](double x, double y) {
      cairo_matrix_transform_distance(&place, &x, &y);
      return std::pair(x, y);
    };

    if (kind == "feTurbulence") return Turbulence(step, both("baseFrequency"));
    if (kind == "feDisplacementMap") {
      const auto [x, y] = length(number("scale"), number("scale"));
      return Displaced(step, static_cast<float>(x), static_cast<float>(y));
    }
    if (kind == "feColorMatrix") return Recoloured(step);
    Surface made = NewSurface(width, height);
    if (kind == "feOffset") {
      const auto [x, y] = length(number("dx"), number("dy"));
      Paint(made, In(step), CAIRO_OPERATOR_SOURCE, x, y);
    } else if (kind == "feGaussianBlur" || kind == "feMorphology") {
      Paint(made, In(step), CAIRO_OPERATOR_SOURCE);
      const std::vector<double> given = both(kind == "feMorphology" ? "radius" : "stdDeviation");
      const auto [x, y] = length(given[0], given[1]);
      const bool isWider = step.attribute("operator").value() == std::string("dilate");
      AlongBoth(made.get(),
                kind == "feGaussianBlur" ? BlurRow
                : isWider                ? SpreadRow<false>
                                         : SpreadRow<true>,
                std::abs(x), std::abs(y));
    } else if (kind == "feComposite" && step.attribute("operator").value() == std::string("arithmetic")) {
      return Arithmetic(step);
    } else if (kind == "feComposite" || kind == "feBlend") {
      static const std::map<std::string, cairo_operator_t> operators{
          {"", CAIRO_OPERATOR_OVER},         {"normal", CAIRO_OPERATOR_OVER},    {"over", CAIRO_OPERATOR_OVER},
          {"in", CAIRO_OPERATOR_IN},         {"out", CAIRO_OPERATOR_OUT},        {"atop", CAIRO_OPERATOR_ATOP},
          {"xor", CAIRO_OPERATOR_XOR},       {"screen", CAIRO_OPERATOR_SCREEN},  {"multiply", CAIRO_OPERATOR_MULTIPLY},
          {"darken", CAIRO_OPERATOR_DARKEN}, {"lighten", CAIRO_OPERATOR_LIGHTEN}};
      const std::string how = step.attribute(kind == "feBlend" ? "mode" : "operator").value();
      const auto found = operators.find(how);
      if (found == operators.end()) throw std::runtime_error('<' + kind + "> doesn't know " + how);
      Paint(made, In(step, "in2"), CAIRO_OPERATOR_SOURCE);
      Paint(made, In(step), found->second);
    } else if (kind == "feMerge") {
      for (const pugi::xml_node& part : step.children()) Paint(made, In(part), CAIRO_OPERATOR_OVER);
    } else if (kind == "feFlood") {
      const Ink ink = ReadInk(step.attribute("flood-color").value());
      cairo_t* brush = cairo_create(made.get());
      cairo_set_source_rgba(brush, ink.red, ink.green, ink.blue, number("flood-opacity", 1));
      cairo_paint(brush);
      cairo_destroy(brush);
    } else if (kind == "feComponentTransfer" && step.child("feFuncA").attribute("slope")) {
      const float slope = step.child("feFuncA").attribute("slope").as_float();
      return Changed(In(step), [=](Pixel pixel) { return ToPixel(ToFloats(pixel) * slope); });
    } else {
      throw std::runtime_error('<' + kind + "> is no step of a filter that can be drawn");
    }
    return made;
  }

  Surface Turbulence(const pugi::xml_node& step, const std::vector<double>& frequency) const {
    const bool tiled = step.attribute("stitchTiles").value() == std::string("stitch");
    const double size = tiled ? step.parent().attribute("width").as_double() : 0;  // and its height
    const Noise noise(step.attribute("seed").as_int(), static_cast<int>(size * frequency[0] + 0.5));
    cairo_matrix_t back = place;
    cairo_matrix_invert(&back);
    Surface made = NewSurface(width, height);
    std::vector<Floats> sums(width);
    for (int row = 0; row < height; ++row) {
      std::fill(sums.begin(), sums.end(), Floats(0));
      double x = area.left, y = area.top + row;
      cairo_matrix_transform_point(&back, &x, &y);
      for (int octave = 0; octave < step.attribute("numOctaves").as_int(1); ++octave) {
        const double finerX = frequency[0] * (1 << octave), finerY = frequency[1] * (1 << octave);
        noise.Add(sums, x * finerX, y * finerY, back.xx * finerX, back.yx * finerY, octave);
      }
      std::transform(sums.begin(), sums.end(), Row(made.get(), row),
                     [](Floats sum) { return Multiplied(sum * 127.5f + 127.5f); });
    }
    return made;
  }

  // Moves each pixel by what two channels of a map say.
  Surface Displaced(const pugi::xml_node& step, float scaleX, float scaleY) {
    auto channel = [&](const char* name) {
      const std::size_t found = std::string("BGRA").find(step.attribute(name).value());
      return found == std::string::npos ? 3 : static_cast<int>(found);
    };
    const int channelX = channel("xChannelSelector"), channelY = channel("yChannelSelector");
    const Surface map = In(step, "in2"), image = In(step);
    // The layer goes on beyond the area.
    const Area all = image == source ? Area{-area.left, -area.top, Width(layer) - area.left, Height(layer) - area.top}
                                     : Area{0, 0, width, height};
    const Pixel* first = Row(image.get(), 0);
    const int stride = cairo_image_surface_get_stride(image.get()) / 4;
    auto at = [&](int x, int y) {
      const bool inside = x >= all.left && x < all.right && y >= all.top && y < all.bottom;
      return inside ? ToFloats(first[y * stride + x]) : Floats(0);
    };
    Surface made = NewSurface(width, height);
    for (int row = 0; row < height; ++row) {
      const Pixel* by = Row(map.get(), row);
      Pixel* to = Row(made.get(), row);
      for (int column = 0; column < width; ++column) {
        const Floats moved = Pure(by[column]) / 255 - 0.5f;
        const float x = static_cast<float>(column) + scaleX * moved[channelX];
        const float y = static_cast<float>(row) + scaleY * moved[channelY];
        const int left = Below(x), top = Below(y);
        const float right = x - static_cast<float>(left), down = y - static_cast<float>(top);
        to[column] = ToPixel(Mix(Mix(at(left, top), at(left + 1, top), right),
                                 Mix(at(left, top + 1), at(left + 1, top + 1), right), down));
      }
    }
    return made;
  }

  Surface Recoloured(const pugi::xml_node& step) {
    const std::vector<double> values = Numbers(step.attribute("values").value());
    if (values.size() != 20) throw std::runtime_error("a <feColorMatrix> has 20 values");
    Floats columns[5];
    for (int i = 0; i < 5; ++i) {
      for (int row = 0; row < 4; ++row) columns[i][row == 3 ? 3 : 2 - row] = static_cast<float>(values[row * 5 + i]);
    }
    columns[4] *= 255;
    const Pixel ofNothing = Multiplied(columns[4]);
    return Changed(In(step), [&](Pixel pixel) {
      if (!pixel.w) return ofNothing;
      const Floats pure = Pure(pixel);
      return Multiplied(columns[0] * pure.z + columns[1] * pure.y + columns[2] * pure.x + columns[3] * pure.w +
                        columns[4]);
    });
  }

  Surface Arithmetic(const pugi::xml_node& step) {
    float k[4];
    for (int i = 0; i < 4; ++i) k[i] = step.attribute(("k" + std::to_string(i + 1)).c_str()).as_float();
    const Surface first = In(step), second = In(step, "in2");
    Surface made = NewSurface(width, height);
    for (int y = 0; y < height; ++y) {
      const Pixel *a = Row(first.get(), y), *b = Row(second.get(), y);
      Pixel* to = Row(made.get(), y);
      for (int x = 0; x < width; ++x) {
        const Floats one = ToFloats(a[x]), other = ToFloats(b[x]);
        const Floats sum = one * other * (k[0] / 255) + one * k[1] + other * k[2] + k[3] * 255;
        const float alpha = std::clamp(sum.w, 0.0f, 255.0f);
        to[x] = ToPixel(__builtin_elementwise_min(sum, Floats(alpha)));  // no colour is stronger than its alpha
      }
    }
    return made;
  }
};

}  // namespace

Surface NewSurface(int width, int height) {
  return {cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy};
}

Surface NewLayer(cairo_surface_t* below) {
  const int width = Width(below), height = Height(below);
  const std::size_t size = 4ul * width * height;
  void* pixels = mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
  if (pixels == MAP_FAILED) throw std::bad_alloc();
  return {cairo_image_surface_create_for_data(static_cast<unsigned char*>(pixels), CAIRO_FORMAT_ARGB32, width, height,
                                              4 * width),
          [=](cairo_surface_t* layer) {
            cairo_surface_destroy(layer);
            munmap(pixels, size);
          }};
}

Surface Filtered(const pugi::xml_node& filter, cairo_surface_t* layer, const Area& area, const cairo_matrix_t& place) {
  return Steps(layer, area, place).Result(filter);
}

void LightToAlpha(cairo_surface_t* layer, const Area& area, double opacity) {
  const Floats share = Floats{0.0721f, 0.7154f, 0.2125f, 0} * static_cast<float>(opacity);
  for (int y = area.top; y < area.bottom; ++y) {
    Pixel* row = Row(layer, y);
    for (int x = area.left; x < area.right; ++x) {
      const Floats part = ToFloats(row[x]) * share;
      row[x] = ToPixel(Floats(part.x + part.y + part.z));
    }
  }
  cairo_surface_mark_dirty(layer);
}
