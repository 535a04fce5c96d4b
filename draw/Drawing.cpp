// Draws an SVG file into a PNG file, as large as the game needs it on a screen of 1440 lines.
//   draw DRAWING.svg PICTURE.png [INKS.css]   with the inks of a style sheet that counts more than the drawing's own
//   draw DRAWING.svg WHOLE.svg                only puts in what the drawing includes, so that a browser shows it
// It knows as much of SVG as the drawings need, and says what it doesn't know.
#include <malloc.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <limits>
#include <set>
#include <stdexcept>

#include "draw/Filter.h"
#include "draw/Outline.h"
#include "draw/Styles.h"

namespace {

using Path = std::filesystem::path;
using Node = pugi::xml_node;
constexpr double infinity = std::numeric_limits<double>::infinity();

struct Box {
  double left = infinity, top = infinity, right = -infinity, bottom = -infinity;

  void Add(double x, double y) {
    left = std::min(left, x), top = std::min(top, y), right = std::max(right, x), bottom = std::max(bottom, y);
  }
  void Add(const Box& box) {
    if (box.left <= box.right) Add(box.left, box.top), Add(box.right, box.bottom);
  }
  Box Through(const cairo_matrix_t& place) const {
    Box box;
    if (left > right) return box;
    for (double x : {left, right}) {
      for (double y : {top, bottom}) {
        double movedX = x, movedY = y;
        cairo_matrix_transform_point(&place, &movedX, &movedY);
        box.Add(movedX, movedY);
      }
    }
    return box;
  }
  Area Within(cairo_surface_t* surface) const {
    auto pixel = [](double value, int most) { return static_cast<int>(std::clamp<double>(value, 0, most)); };
    const int width = cairo_image_surface_get_width(surface), height = cairo_image_surface_get_height(surface);
    return {pixel(std::floor(left), width), pixel(std::floor(top), height), pixel(std::ceil(right), width),
            pixel(std::ceil(bottom), height)};
  }
};

// What a part covers: its shapes without their strokes, in its own units, and all that is painted, in pixels.
struct Extent {
  Box shapes, painted;
};

cairo_matrix_t PlaceOf(cairo_t* brush) {
  cairo_matrix_t place;
  cairo_get_matrix(brush, &place);
  return place;
}

void ClipTo(cairo_t* brush, const Box& box) {
  cairo_rectangle(brush, box.left, box.top, box.right - box.left, box.bottom - box.top);
  cairo_clip(brush);
}

class Drawing {
 public:
  pugi::xml_document document;
  std::vector<Path> files;  // all that it is made from

  Drawing(const Path& file, const char* inks) : folder(std::filesystem::absolute(file).parent_path()) {
    Read(file, document);
    if (inks) {
      std::ifstream css(inks);
      styles.Add({std::istreambuf_iterator<char>(css), {}});
    }
    Learn(document);
  }

  Surface Picture() {
    constexpr double pixelsPerUnit = 1.44;
    const Node root = document.document_element();
    auto pixels = [&](const char* side) {
      return static_cast<int>(std::ceil(root.attribute(side).as_double() * pixelsPerUnit - 1e-6));
    };
    const Surface picture = NewSurface(pixels("width"), pixels("height"));
    cairo_t* brush = cairo_create(picture.get());
    cairo_scale(brush, pixelsPerUnit, pixelsPerUnit);
    Draw(brush, root, {});
    cairo_destroy(brush);
    return picture;
  }

 private:
  Path folder;
  Styles styles;
  std::map<std::string, Node> named;

  void Read(const Path& file, pugi::xml_document& into) {
    files.push_back(file);
    const pugi::xml_parse_result result = into.load_file(file.c_str());
    if (!result) throw std::runtime_error(file.string() + ": " + result.description());
    PutIn(into);
  }

  // What is included lies beside the drawing, or else in the nearest folder around that.
  void PutIn(Node within) {
    for (Node node = within.first_child(), next; node; node = next) {
      next = node.next_sibling();
      if (node.name() != std::string("xi:include")) {
        PutIn(node);
        continue;
      }
      const std::string name = node.attribute("href").value();
      Path around = folder.parent_path(), file = folder / name;
      for (; !std::filesystem::exists(file); around = around.parent_path()) {
        if (!around.has_relative_path()) throw std::runtime_error("there is no " + name);
        file = around / "pictures" / name;
      }
      pugi::xml_document included;
      Read(file, included);
      within.insert_copy_before(included.document_element(), node);
      within.remove_child(node);
    }
  }

  void Learn(const Node& within) {
    for (const Node& node : within.children()) {
      if (node.attribute("id")) named.emplace(node.attribute("id").value(), node);
      if (node.name() == std::string("style")) styles.Add(node.child_value());
      Learn(node);
    }
  }

  // What #name or url(#name) stands for.
  Node Named(const std::string& reference) const {
    if (reference == "none") return {};
    const std::size_t from = reference.find('#') + 1;
    const auto found = named.find(reference.substr(from, reference.find(')') - from));
    if (found == named.end()) throw std::runtime_error("nothing is called " + reference);
    return found->second;
  }

  Extent Draw(cairo_t* brush, const Node& node, const Look& around) {
    const Look look = styles.LookOf(node, around);
    const cairo_matrix_t place = ReadTransform(node.attribute("transform").value());
    const Node filter = Named(look.Text("filter")), mask = Named(look.Text("mask"));
    const double opacity = look.Number("opacity", 1);
    // What is painted at one go can fade without a layer of its own.
    const bool isOnce = node.attribute("d") && (look.Text("fill") == "none" || look.Text("stroke") == "none");
    cairo_save(brush);
    cairo_transform(brush, &place);
    if (const Node clip = Named(look.Text("clip-path"))) {
      AddClip(brush, clip);
      cairo_clip(brush);
    }
    Extent extent = filter || mask || (opacity < 1 && !isOnce) ? DrawApart(brush, node, look, filter, mask, opacity)
                                                               : DrawContent(brush, node, look, opacity);
    cairo_restore(brush);
    extent.shapes = extent.shapes.Through(place);
    return extent;
  }

  Extent DrawChildren(cairo_t* brush, const Node& node, const Look& look) {
    Extent extent;
    for (const Node& child : node.children()) {
      if (child.type() != pugi::node_element) continue;
      const Extent part = Draw(brush, child, look);
      extent.shapes.Add(part.shapes), extent.painted.Add(part.painted);
    }
    return extent;
  }

  Extent DrawApart(cairo_t* brush, const Node& node, const Look& look, const Node& filter, const Node& mask,
                   double opacity) {
    const cairo_matrix_t place = PlaceOf(brush);
    const Surface layer = NewLayer(cairo_get_target(brush));
    cairo_t* inner = cairo_create(layer.get());
    cairo_set_matrix(inner, &place);
    Extent extent = DrawContent(inner, node, look, 1);
    cairo_destroy(inner);

    if (filter) extent.painted = Region(filter, "filterUnits", extent.shapes).Through(place);
    const Area area = extent.painted.Within(layer.get());
    if (area.left >= area.right || area.top >= area.bottom) return extent;
    extent.painted = {1.0 * area.left, 1.0 * area.top, 1.0 * area.right, 1.0 * area.bottom};
    const Surface image = filter ? Filtered(filter, layer.get(), area, place) : layer;
    cairo_identity_matrix(brush);
    ClipTo(brush, extent.painted);
    cairo_set_source_surface(brush, image.get(), filter ? area.left : 0, filter ? area.top : 0);
    if (!mask) {
      cairo_paint_with_alpha(brush, opacity);
      return extent;
    }

    const Surface light = NewLayer(layer.get());
    inner = cairo_create(light.get());
    ClipTo(inner, extent.painted);
    cairo_set_matrix(inner, &place);
    ClipTo(inner, Region(mask, "maskUnits", extent.shapes));
    DrawChildren(inner, mask, {});
    cairo_destroy(inner);
    LightToAlpha(light.get(), area, opacity);
    cairo_mask_surface(brush, light.get(), 0, 0);
    return extent;
  }

  // Where a filter or a mask has an effect on these shapes.
  static Box Region(const Node& node, const char* units, const Box& shapes) {
    const double x = node.attribute("x").as_double(-.1), y = node.attribute("y").as_double(-.1);
    const double width = node.attribute("width").as_double(1.2), height = node.attribute("height").as_double(1.2);
    const Box region{x, y, x + width, y + height};
    const bool isAbsolute = node.attribute(units).value() == std::string("userSpaceOnUse");
    return isAbsolute || shapes.left > shapes.right ? region : region.Through(Onto(shapes));
  }
  static cairo_matrix_t Onto(const Box& box) {
    return {box.right - box.left, 0, 0, box.bottom - box.top, box.left, box.top};
  }

  Extent DrawContent(cairo_t* brush, const Node& node, const Look& look, double opacity) {
    static const std::set<std::string> silent{"defs",           "style",    "title",  "pattern",
                                              "linearGradient", "clipPath", "filter", "mask"};
    const std::string kind = node.name();
    if (silent.contains(kind)) return {};
    if (kind == "g" || (kind == "svg" && !node.attribute("width"))) return DrawChildren(brush, node, look);

    cairo_matrix_t place;
    cairo_matrix_init_translate(&place, node.attribute("x").as_double(), node.attribute("y").as_double());
    Extent extent;
    if (kind == "use") {
      cairo_transform(brush, &place);
      extent = Draw(brush, Named(node.attribute("href").value()), look);
    } else if (kind == "svg" || kind == "image") {
      // Another drawing, or picture: in the middle of its place, as large as there is room.
      const double width = node.attribute("width").as_double(), height = node.attribute("height").as_double();
      cairo_transform(brush, &place);
      if (node != document.document_element()) ClipTo(brush, {0, 0, width, height});
      Surface image;
      std::vector<double> view = Numbers(node.attribute("viewBox").value());
      if (view.size() != 4) view = {0, 0, width, height};
      if (kind == "image") {
        const Path file = folder / node.attribute("href").value();
        image = {cairo_image_surface_create_from_png(file.c_str()), cairo_surface_destroy};
        if (cairo_surface_status(image.get())) throw std::runtime_error("there is no picture " + file.string());
        view[2] = cairo_image_surface_get_width(image.get()), view[3] = cairo_image_surface_get_height(image.get());
      }
      const double scale = std::min(width / view[2], height / view[3]);
      cairo_matrix_t inner;
      cairo_matrix_init_translate(&inner, width / 2, height / 2);
      cairo_matrix_scale(&inner, scale, scale);
      cairo_matrix_translate(&inner, -view[0] - view[2] / 2, -view[1] - view[3] / 2);
      cairo_transform(brush, &inner);
      cairo_matrix_multiply(&place, &inner, &place);
      if (image) {
        cairo_set_source_surface(brush, image.get(), 0, 0);
        cairo_paint(brush);
        extent.shapes = {0, 0, view[2], view[3]};
        extent.painted = extent.shapes.Through(PlaceOf(brush));
      } else {
        extent = DrawChildren(brush, node, look);
      }
    } else {
      if (kind == "text") {
        SetFont(brush, look.Text("font-family"), static_cast<int>(look.Number("font-weight", 400)),
                look.Number("font-size", 16));
      }
      AddOutline(brush, node);
      return Paint(brush, look, opacity);
    }
    extent.shapes = extent.shapes.Through(place);
    return extent;
  }

  // Adds all shapes of a clip to the brush's path.
  void AddClip(cairo_t* brush, const Node& node) {
    const cairo_matrix_t before = PlaceOf(brush), place = ReadTransform(node.attribute("transform").value());
    cairo_transform(brush, &place);
    if (node.name() == std::string("use")) AddClip(brush, Named(node.attribute("href").value()));
    else if (!node.first_child()) AddOutline(brush, node);
    for (const Node& child : node.children()) AddClip(brush, child);
    cairo_set_matrix(brush, &before);
  }

  // Fills and strokes the brush's path.
  Extent Paint(cairo_t* brush, const Look& look, double opacity) {
    Box shape;
    cairo_path_extents(brush, &shape.left, &shape.top, &shape.right, &shape.bottom);
    const double width = look.Text("stroke") == "none" ? 0 : look.Number("stroke-width", 1);
    auto fill = [&] {
      cairo_set_fill_rule(brush,
                          look.Text("fill-rule") == "evenodd" ? CAIRO_FILL_RULE_EVEN_ODD : CAIRO_FILL_RULE_WINDING);
      if (SetPaint(brush, look, "fill", opacity, shape)) cairo_fill_preserve(brush);
    };
    auto stroke = [&] {
      if (width <= 0 || !SetPaint(brush, look, "stroke", opacity, shape)) return;
      const std::string cap = look.Text("stroke-linecap"), join = look.Text("stroke-linejoin");
      const std::string dashes = look.Text("stroke-dasharray");
      const std::vector<double> lengths = dashes == "none" ? std::vector<double>() : Numbers(dashes);
      cairo_set_line_width(brush, width);
      cairo_set_line_cap(brush, cap == "round"    ? CAIRO_LINE_CAP_ROUND
                                : cap == "square" ? CAIRO_LINE_CAP_SQUARE
                                                  : CAIRO_LINE_CAP_BUTT);
      cairo_set_line_join(brush, join == "round" ? CAIRO_LINE_JOIN_ROUND : CAIRO_LINE_JOIN_MITER);
      cairo_set_miter_limit(brush, 4);
      cairo_set_dash(brush, lengths.data(), static_cast<int>(lengths.size()), look.Number("stroke-dashoffset", 0));
      cairo_stroke_preserve(brush);
    };
    if (look.Text("paint-order") == "stroke") stroke(), fill();
    else fill(), stroke();
    cairo_new_path(brush);
    const double reach = 2 * width;  // of a sharp corner
    const Box painted{shape.left - reach, shape.top - reach, shape.right + reach, shape.bottom + reach};
    return {shape, painted.Through(PlaceOf(brush))};
  }

  bool SetPaint(cairo_t* brush, const Look& look, const std::string& property, double opacity, const Box& shape) {
    const std::string said = look.Text(property, "#000");
    opacity *= look.Number(property + "-opacity", 1);
    if (said == "none") return false;
    if (said[0] == '#') {
      const Ink ink = ReadInk(said);
      cairo_set_source_rgba(brush, ink.red, ink.green, ink.blue, opacity);
      return true;
    }
    const Node paint = Named(said);
    return paint.name() == std::string("pattern") ? SetPattern(brush, paint, opacity)
                                                  : SetGradient(brush, paint, opacity, shape);
  }

  bool SetGradient(cairo_t* brush, const Node& node, double opacity, const Box& shape) {
    auto number = [&](const char* name, double usual) { return node.attribute(name).as_double(usual); };
    cairo_matrix_t place = Onto(shape);
    if (cairo_matrix_invert(&place)) return false;  // the shape is a mere line
    cairo_pattern_t* gradient =
        cairo_pattern_create_linear(number("x1", 0), number("y1", 0), number("x2", 1), number("y2", 0));
    for (const Node& stop : node.children("stop")) {
      const Look look = styles.LookOf(stop, {});
      const Ink ink = ReadInk(look.Text("stop-color", "#000"));
      cairo_pattern_add_color_stop_rgba(gradient, look.Number("offset", 0), ink.red, ink.green, ink.blue,
                                        look.Number("stop-opacity", 1) * opacity);
    }
    cairo_pattern_set_matrix(gradient, &place);
    cairo_set_source(brush, gradient);
    cairo_pattern_destroy(gradient);
    return true;
  }

  // A tile is drawn once, in whole pixels.
  bool SetPattern(cairo_t* brush, const Node& pattern, double opacity) {
    const double width = pattern.attribute("width").as_double(), height = pattern.attribute("height").as_double();
    cairo_matrix_t turn = ReadTransform(pattern.attribute("patternTransform").value()), place = PlaceOf(brush);
    cairo_matrix_multiply(&place, &turn, &place);
    const int columns = static_cast<int>(width * std::hypot(place.xx, place.xy));
    const int rows = static_cast<int>(height * std::hypot(place.yx, place.yy));
    if (columns < 1 || rows < 1) return false;
    const Surface tile = NewSurface(columns, rows);
    cairo_t* inner = cairo_create(tile.get());
    cairo_scale(inner, columns / width, rows / height);
    DrawChildren(inner, pattern, {});
    cairo_set_operator(inner, CAIRO_OPERATOR_DEST_IN);
    cairo_paint_with_alpha(inner, opacity);
    cairo_destroy(inner);

    cairo_matrix_translate(&turn, pattern.attribute("x").as_double(), pattern.attribute("y").as_double());
    cairo_matrix_scale(&turn, width / columns, height / rows);
    cairo_matrix_invert(&turn);
    cairo_set_source_surface(brush, tile.get(), 0, 0);
    cairo_pattern_set_matrix(cairo_get_source(brush), &turn);
    cairo_pattern_set_extend(cairo_get_source(brush), CAIRO_EXTEND_REPEAT);
    return true;
  }
};

// Tells the build what the picture is made from.
void ListFiles(const std::string& picture, const std::vector<Path>& files) {
  std::ofstream list(picture + ".d");
  auto add = [&](const std::string& file) {
    for (char letter : file) list << (letter == ' ' ? "\\" : "") << letter;
  };
  add(picture);
  list << ':';
  for (const Path& file : files) list << ' ', add(file.string());
}

}  // namespace

int main(int count, char** arguments) {
  if (count < 3) return std::cerr << "draw DRAWING.svg PICTURE.png [INKS.css]\n", 2;
  // Surfaces take over each other's memory then, rather than each having the system clear new one.
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TRIM_THRESHOLD, 1 << 30);
  const std::string file = arguments[1], picture = arguments[2];
  try {
    Drawing drawing(file, count > 3 ? arguments[3] : nullptr);
    if (Path(picture).has_parent_path()) std::filesystem::create_directories(Path(picture).parent_path());
    const bool isWritten = picture.ends_with(".svg")
                               ? drawing.document.save_file(picture.c_str())
                               : !cairo_surface_write_to_png(drawing.Picture().get(), picture.c_str());
    if (!isWritten) throw std::runtime_error("can't write " + picture);
    if (picture.ends_with(".png")) ListFiles(picture, drawing.files);
  } catch (const std::exception& error) {
    std::cerr << file << ": " << error.what() << '\n';
    return 1;
  }
}
