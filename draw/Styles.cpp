/*
 * Gathers what attributes, class rules and inline styles say into one map of properties per node.
 * Add splits style sheets into rules filed by class and numbers them across calls; LookOf lays
 * them over the look of the surroundings, weaker sources first, so that the last one written wins.
 * Values stay text until Number, Numbers or ReadInk converts them.
 */
#include "draw/Styles.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <sstream>
#include <stdexcept>

namespace {

std::string Trimmed(const std::string& text) {
  const std::size_t first = text.find_first_not_of(" \n"), last = text.find_last_not_of(" \n");
  // Text of nothing but blanks has no first character to start from.
  return first == std::string::npos ? "" : text.substr(first, last + 1 - first);
}

}  // namespace

std::vector<double> Numbers(const std::string& text) {
  std::vector<double> numbers;
  const char* at = text.c_str();
  // Separators are skipped before the test for the end, so trailing ones are harmless and empty
  // text gives an empty list.
  while (at += std::strspn(at, " ,\n\t"), *at) {
    char* end;
    numbers.push_back(std::strtod(at, &end));
    if (end == at) throw std::runtime_error('"' + text + "\" isn't made of numbers");
    at = end;
  }
  return numbers;
}

Ink ReadInk(const std::string& text) {
  const bool isShort = text.size() == 4;
  if (text[0] != '#' || (!isShort && text.size() != 7)) {
    throw std::runtime_error('"' + text + "\" is no colour such as #fdf4e3");
  }
  auto part = [&](int i) {
    // A short colour doubles its digits: "#fff" reads "ff" three times, 255 / 255 = 1.
    const std::string digits = isShort ? std::string(2, text[1 + i]) : text.substr(1 + 2 * i, 2);
    return static_cast<double>(std::strtol(digits.c_str(), nullptr, 16)) / 255;
  };
  return {part(0), part(1), part(2)};
}

std::string Look::Text(std::string_view property, const char* usual) const {
  const auto found = said.find(property);
  return found == said.end() ? usual : found->second;
}

double Look::Number(std::string_view property, double usual) const {
  const auto found = said.find(property);
  // The number ends where strtod stops, so "12px" is 12.
  return found == said.end() ? usual : std::strtod(found->second.c_str(), nullptr);
}

void Styles::Add(std::string css) {
  // Comments go first, as a brace or comma inside one would split the rules wrongly.
  for (std::size_t from; (from = css.find("/*")) != std::string::npos;) css.erase(from, css.find("*/") + 2 - from);
  std::istringstream rules(css);
  for (std::string classes, properties; std::getline(rules, classes, '{') && std::getline(rules, properties, '}');) {
    std::istringstream names(classes);
    for (std::string name; std::getline(names, name, ',');) {
      name = Trimmed(name);
      if (name[0] != '.') throw std::runtime_error("a style is for a class such as .milk, not for \"" + name + '"');
      for (Rule& rule : Read(properties)) {
        // The count runs on over later sheets, so their rules beat earlier ones.
        rule.order = ++count;
        ofClass[name.substr(1)].push_back(rule);
      }
    }
  }
}

Look Styles::LookOf(const pugi::xml_node& node, const Look& around) const {
  Look look = around;
  // These apply to a node as a whole and aren't inherited; passed on, an opacity of 0.5 would
  // count again for its children.
  for (const char* own : {"opacity", "filter", "mask", "clip-path"}) look.said.erase(own);
  for (const pugi::xml_attribute& attribute : node.attributes()) look.said[attribute.name()] = attribute.value();
  std::vector<Rule> rules;
  std::istringstream classes(node.attribute("class").value());
  for (std::string name; classes >> name;) {
    if (const auto found = ofClass.find(name); found != ofClass.end()) {
      rules.insert(rules.end(), found->second.begin(), found->second.end());
    }
  }
  // The order in the sheets decides, not the order of names in the class attribute.
  std::sort(rules.begin(), rules.end(), [](const Rule& a, const Rule& b) { return a.order < b.order; });
  // Added after sorting: its rules have order 0 and would otherwise come first instead of
  // overriding the classes.
  for (const Rule& rule : Read(node.attribute("style").value())) rules.push_back(rule);
  // Important rules are written last, so "fill: red !important" of a class beats a plain "fill:
  // blue" in the style attribute.
  for (bool important : {false, true}) {
    for (const Rule& rule : rules) {
      if (rule.isImportant == important) look.said[rule.property] = rule.value;
    }
  }
  return look;
}

std::vector<Styles::Rule> Styles::Read(const std::string& text) {
  std::vector<Rule> rules;
  std::istringstream said(text);
  for (std::string property, value; std::getline(said, property, ':') && std::getline(said, value, ';');) {
    // Without the mark this is npos, and substr takes the whole value.
    const std::size_t important = value.find("!important");
    rules.push_back({Trimmed(property), Trimmed(value.substr(0, important)), important != std::string::npos});
  }
  return rules;
}
