/*
 * Turns SVG shapes into cairo paths, sets up fonts and reads transform lists. AddOutline chooses
 * by element name; path data goes to a reader that walks its text once, carrying the current
 * point, the start of the sub-path and the last curve's handle from command to command. Cairo
 * transforms points as they are added, so arcs and ellipses change the brush's matrix for a moment
 * and then put it back. Filling and stroking are left to the caller, and unknown elements,
 * commands and transforms raise std::runtime_error.
 */
#include "draw/Outline.h"

#include <cairo-ft.h>

#include <cmath>
#include <cstdlib>
#include <cstring>
#include <stdexcept>

#include "draw/Styles.h"

namespace {

struct Point {
  double x = 0, y = 0;
};
Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
Point operator*(Point a, double by) { return {a.x * by, a.y * by}; }

// In units in which the ellipse is a circle of radius 1, its middle lies beside that of the two ends.
void Arc(cairo_t* brush, Point from, Point to, Point radius, double angle, bool large, bool clockwise) {
  // Going on with a radius of 0 would give a matrix that can't be inverted.
  if (!radius.x || !radius.y) return cairo_line_to(brush, to.x, to.y);
  cairo_matrix_t before, back;
  cairo_get_matrix(brush, &before);
  cairo_matrix_init_rotate(&back, angle * M_PI / 180);
  cairo_matrix_scale(&back, std::abs(radius.x), std::abs(radius.y));
  cairo_transform(brush, &back);
  // Inverted after the brush has taken it: the brush now draws in units of the ellipse, and the
  // inverse brings both ends into those units.
  cairo_matrix_invert(&back);
  cairo_matrix_transform_point(&back, &from.x, &from.y);
  cairo_matrix_transform_point(&back, &to.x, &to.y);
  const Point across = to - from;
  // Ends too far apart for the ellipse enlarge it until it just reaches: 4 radii apart, size is 2
  // and aside 0, so the middle lies halfway between them.
  const double distance = std::hypot(across.x, across.y), size = std::max(1.0, distance / 2);
  // How far the middle is off the line between the ends, in multiples of distance: for ends 1
  // apart and size 1 it is sqrt(0.75), about 0.87. Two circles pass through both ends, and the
  // sign picks the one that fits the two flags.
  const double aside =
      std::sqrt(std::max(0.0, size * size / (distance * distance) - 0.25)) * (large == clockwise ? -1 : 1);
  const Point middle = (from + to) * 0.5 + Point{-across.y, across.x} * aside, first = from - middle,
              last = to - middle;
  (clockwise ? cairo_arc : cairo_arc_negative)(brush, middle.x, middle.y, size, std::atan2(first.y, first.x),
                                               std::atan2(last.y, last.x));
  // The arc's points are already transformed, so this doesn't move them, and a later stroke isn't
  // squashed along with the ellipse.
  cairo_set_matrix(brush, &before);
}

void Ellipse(cairo_t* brush, double x, double y, double radiusX, double radiusY) {
  cairo_matrix_t before;
  cairo_get_matrix(brush, &before);
  cairo_translate(brush, x, y);
  cairo_scale(brush, radiusX, radiusY);
  // Without this, cairo_arc would join the current point to the ellipse with a line.
  cairo_new_sub_path(brush);
  cairo_arc(brush, 0, 0, 1, 0, 2 * M_PI);
  cairo_close_path(brush);
  cairo_set_matrix(brush, &before);
}

void Path(cairo_t* brush, const char* text) {
  auto skip = [&] { text += std::strspn(text, " ,\n\t"); };
  // strtod stops where a number can't go on, so "10-5.5.5" gives 10, -5.5 and .5.
  auto number = [&] {
    skip();
    char* end;
    const double value = std::strtod(text, &end);
    if (end == text) throw std::runtime_error(std::string("a path goes on with ") + text);
    text = end;
    return value;
  };
  // Takes a single character, as flags may be packed: "0110" is 0, 1 and then the number 10.
  auto flag = [&] {
    skip();
    return *text++ == '1';
  };

  Point at, start, handle;  // the last curve's, for a smooth one behind it
  char command = 0, previous = 0;
  while (skip(), *text) {
    // Without a new letter the last command holds for the next numbers too.
    if (std::isalpha(*text)) command = *text++;
    const bool relative = std::islower(command);
    const char kind = static_cast<char>(std::toupper(command));
    // Fixed for the whole command, so the handles and the end of a relative curve all count from
    // where it began.
    const Point base = relative ? at : Point();
    auto point = [&] {
      const double x = number(), y = number();
      return base + Point{x, y};
    };
    auto cubic = [&](Point first, Point second, Point to) {
      cairo_curve_to(brush, first.x, first.y, second.x, second.y, to.x, to.y);
      at = to;
    };
    auto quadratic = [&](Point middle, Point to) {
      handle = middle;
      // The same curve as a cubic one: its handles lie two thirds of the way from each end to the
      // middle. From (0,0) by (3,3) to (6,0) they are (2,2) and (4,2).
      cubic(at + (middle - at) * (2 / 3.0), to + (middle - to) * (2 / 3.0), to);
    };
    // Mirrors the last handle at the current point: (8,6) at (10,10) gives (12,14). Behind another
    // kind of command it is the current point itself. The test of previous is needed because
    // strchr also finds the closing zero.
    auto smooth = [&](const char* kinds) { return previous && std::strchr(kinds, previous) ? at + at - handle : at; };

    switch (kind) {
      case 'M':
        start = at = point();
        cairo_move_to(brush, at.x, at.y);
        // Further pairs behind a move are lines.
        command = relative ? 'l' : 'L';
        break;
      case 'L': at = point(); break;
      case 'H': at.x = base.x + number(); break;
      case 'V': at.y = base.y + number(); break;
      case 'C': {
        // The points are read in separate statements because the order in which arguments are
        // evaluated isn't fixed.
        const Point first = point();
        handle = point();
        cubic(first, handle, point());
        break;
      }
      case 'S': {
        const Point first = smooth("CS");
        handle = point();
        cubic(first, handle, point());
        break;
      }
      case 'Q': {
        const Point middle = point();
        quadratic(middle, point());
        break;
      }
      case 'T': {
        const Point middle = smooth("QT");
        quadratic(middle, point());
        break;
      }
      case 'A': {
        const double radiusX = number(), radiusY = number(), angle = number();
        const bool large = flag(), clockwise = flag();
        const Point to = point();
        Arc(brush, at, to, {radiusX, radiusY}, angle, large, clockwise);
        at = to;
        break;
      }
      case 'Z':
        cairo_close_path(brush);
        at = start;
        break;
      default: throw std::runtime_error(std::string("a path has no command ") + command);
    }
    // Tests kind, not command, which a move has already changed to a line.
    if (std::strchr("LHV", kind)) cairo_line_to(brush, at.x, at.y);
    previous = kind;
  }
}

}  // namespace

void AddOutline(cairo_t* brush, const pugi::xml_node& shape) {
  const std::string kind = shape.name();
  // A missing attribute counts as 0.
  auto number = [&](const char* name) { return shape.attribute(name).as_double(); };
  if (kind == "path") {
    Path(brush, shape.attribute("d").value());
  } else if (kind == "circle") {
    Ellipse(brush, number("cx"), number("cy"), number("r"), number("r"));
  } else if (kind == "ellipse") {
    Ellipse(brush, number("cx"), number("cy"), number("rx"), number("ry"));
  } else if (kind == "rect") {
    cairo_rectangle(brush, number("x"), number("y"), number("width"), number("height"));
  } else if (kind == "text") {
    // This is the start of the text's baseline, not its upper corner.
    cairo_move_to(brush, number("x"), number("y"));
    cairo_text_path(brush, shape.child_value());
  } else {
    throw std::runtime_error('<' + kind + "> can't be drawn");
  }
}

void SetFont(cairo_t* brush, const std::string& family, int weight, double size) {
  // Fontconfig has its own scale of weights, on which 400 is 80 and 700 is 200.
  FcPattern* pattern = FcPatternBuild(nullptr, FC_FAMILY, FcTypeString, family.c_str(), FC_WEIGHT, FcTypeInteger,
                                      FcWeightFromOpenType(weight), nullptr);
  cairo_font_face_t* face = cairo_ft_font_face_create_for_pattern(pattern);
  cairo_set_font_face(brush, face);
  cairo_set_font_size(brush, size);
  cairo_font_options_t* exact = cairo_font_options_create();
  // Unhinted outlines and widths keep their proportions at any size instead of snapping to pixels.
  cairo_font_options_set_hint_style(exact, CAIRO_HINT_STYLE_NONE);
  cairo_font_options_set_hint_metrics(exact, CAIRO_HINT_METRICS_OFF);
  cairo_set_font_options(brush, exact);
  cairo_font_options_destroy(exact);
  // The brush holds its own reference to the face.
  cairo_font_face_destroy(face);
  FcPatternDestroy(pattern);
}

cairo_matrix_t ReadTransform(const char* text) {
  cairo_matrix_t place;
  cairo_matrix_init_identity(&place);
  while (const char* open = std::strchr(text, '(')) {
    const char* close = std::strchr(open, ')');
    if (!close) break;
    const std::string kind(text + std::strspn(text, " ,\n"), open);
    std::vector<double> values = Numbers({open + 1, close});
    const std::size_t count = values.size();
    // Missing values become 0, so "translate(4)" moves by (4,0) and "rotate(30)" turns about the
    // origin. The count from before tells "scale(2)", which scales both ways, from "scale(2 0)".
    values.resize(6);
    if (kind == "translate") {
      cairo_matrix_translate(&place, values[0], values[1]);
    } else if (kind == "scale") {
      cairo_matrix_scale(&place, values[0], count > 1 ? values[1] : values[0]);
    } else if (kind == "rotate") {
      // Turns about a point: with "rotate(90 10 0)", (12,0) becomes (2,0), then (0,2), then
      // (10,2).
      cairo_matrix_translate(&place, values[1], values[2]);
      cairo_matrix_rotate(&place, values[0] * M_PI / 180);
      cairo_matrix_translate(&place, -values[1], -values[2]);
    } else {
      cairo_matrix_t next{values[0], values[1], values[2], values[3], values[4], values[5]};
      if (kind == "skewX") next = {1, 0, std::tan(values[0] * M_PI / 180), 1, 0, 0};
      else if (kind == "skewY") next = {1, std::tan(values[0] * M_PI / 180), 0, 1, 0, 0};
      else if (kind != "matrix") throw std::runtime_error("there is no transform " + kind);
      // The new transform acts on a point before those to its left, as with cairo_matrix_translate
      // and its kin above.
      cairo_matrix_multiply(&place, &next, &place);
    }
    text = close + 1;
  }
  return place;
}
