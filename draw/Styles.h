#pragma once
#include <map>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

// What the attributes and style sheets of a drawing say about the look of its parts.

std::vector<double> Numbers(const std::string& text);  // with spaces or commas between them

struct Ink {
  double red, green, blue;
};
Ink ReadInk(const std::string& text);  // #fdf4e3 or #fff

// Each property by its name.
class Look {
 public:
  std::map<std::string, std::string, std::less<>> said;

  std::string Text(std::string_view property, const char* usual = "none") const;
  double Number(std::string_view property, double usual) const;
};

class Styles {
 public:
  void Add(std::string css);
  Look LookOf(const pugi::xml_node& node, const Look& around) const;  // what it doesn't say, it takes from around it

 private:
  struct Rule {
    std::string property, value;
    bool isImportant;
    int order = 0;
  };
  std::map<std::string, std::vector<Rule>> ofClass;
  int count = 0;

  static std::vector<Rule> Read(const std::string& text);
};
