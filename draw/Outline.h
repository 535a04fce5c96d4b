#pragma once
#include <cairo.h>

#include <pugixml.hpp>
#include <string>

// Adds a shape to the brush's path: a path, circle, ellipse, rectangle or text, for which the brush has a font.
void AddOutline(cairo_t* brush, const pugi::xml_node& shape);
void SetFont(cairo_t* brush, const std::string& family, int weight, double size);

cairo_matrix_t ReadTransform(const char* text);  // such as "translate(4 2) rotate(-6)"
