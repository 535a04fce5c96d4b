#pragma once
#include <cairo.h>

#include <memory>
#include <pugixml.hpp>

using Surface = std::shared_ptr<cairo_surface_t>;
Surface NewSurface(int width, int height);
Surface NewLayer(
    cairo_surface_t* below);  // as large as what it will lie on, but takes memory only where it is drawn on

// Pixels of a surface, up to but without right and bottom.
struct Area {
  int left, top, right, bottom;
};

// What an SVG filter makes of a layer, within an area of it. Only the pixels of that area are computed, each step in a
// loop over plain numbers, which is what makes the finishes of kit.svg affordable.
Surface Filtered(const pugi::xml_node& filter, cairo_surface_t* layer, const Area& area, const cairo_matrix_t& place);

// Makes a mask of a layer: as opaque as it was bright.
void LightToAlpha(cairo_surface_t* layer, const Area& area, double opacity);
