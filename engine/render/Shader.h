#pragma once
#include <string>
#include <string_view>

// How a shape gets its colours. One is written down as a constant beside what needs it, and found by its name:
//   static const Shader s_dark("Dark", "uniform float _Light;", "return texture(_MainTex, spot) * tint * _Light;");
class Shader {
 public:
  // `colorOf` is the body of a function (vec2 spot, vec4 tint), which gives a colour multiplied by its alpha. It reads
  // the picture as _MainTex, and whatever `properties` declares. One that lights multiplies what lies behind: by that
  // colour, plus what its alpha lets through.
  // `inPicture` says where in the whole picture the spot is, from (0, 0) at its lower left corner to (1, 1). A second
  // picture, declared as a sampler2D, is read there: texture(_Pattern, inPicture).
  Shader(const char* name, const char* properties, const char* colorOf, bool lights = false);
  static const Shader* Find(std::string_view name);  // null when there is none

  const std::string& Name() const { return m_name; }
  bool Lights() const { return m_lights; }
  bool Has(std::string_view property) const;
  std::string Source(bool isCut) const;  // of the fragment stage; for what masks cut it looks at them, too

  static const Shader Plain;    // the picture, times its colour
  static const Shader Missing;  // chequers, in place of one that isn't there or doesn't compile

 private:
  std::string m_name, m_properties, m_colorOf;
  bool m_lights;
};
