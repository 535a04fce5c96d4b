#include "engine/render/Painter.h"

#include <cmath>
#include <cstddef>

#include "engine/core/Log.h"

// ---- Shaders

static const char* const s_vertexStage = R"(#version 300 es
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 onTexture;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 ofPicture;
uniform vec4 _View;
out vec2 spot, inPicture;
flat out vec4 tint;
void main() {
  spot = onTexture;
  inPicture = ofPicture;
  tint = color;
  gl_Position = vec4(place * _View.xy + _View.zw, 0.0, 1.0);
})";

static const Shader s_untinted("Untinted", "", "return texture(_MainTex, spot);");
static const Shader s_mask("Mask", "", "return vec4(smoothstep(0.25, 0.75, texture(_MainTex, spot).a));");

static GLuint Compile(const Shader& shader, GLenum stage, const std::string& text) {
  GLuint compiled = glCreateShader(stage);
  const char* source = text.c_str();
  glShaderSource(compiled, 1, &source, nullptr);
  glCompileShader(compiled);
  GLint isFine = 0;
  glGetShaderiv(compiled, GL_COMPILE_STATUS, &isFine);
  if (isFine) return compiled;
  char words[1000] = "";
  glGetShaderInfoLog(compiled, sizeof words, nullptr, words);
  glDeleteShader(compiled);
  LogError("shader " + shader.Name() + ": " + words);
  return 0;
}

const Painter::Program& Painter::ProgramOf(const Shader& shader, bool isCut) {
  const std::pair key(&shader, isCut);
  if (auto known = m_programs.find(key); known != m_programs.end()) return known->second;
  GLuint fragment = m_broken.contains(&shader) ? 0 : Compile(shader, GL_FRAGMENT_SHADER, shader.Source(isCut));
  if (!fragment) {
    m_broken.insert(&shader);
    return m_programs[key] = ProgramOf(Shader::Missing, isCut);
  }
  GLuint vertex = Compile(shader, GL_VERTEX_SHADER, s_vertexStage);
  Program program{glCreateProgram()};
  for (GLuint stage : {vertex, fragment}) glAttachShader(program.id, stage);
  glLinkProgram(program.id);
  for (GLuint stage : {vertex, fragment}) glDeleteShader(stage);
  program.view = glGetUniformLocation(program.id, "_View");
  if (isCut) {
    glUseProgram(program.id);
    glUniform1i(glGetUniformLocation(program.id, "_Mask"), 1);
    program.maskArea = glGetUniformLocation(program.id, "_MaskArea");
    program.maskShift = glGetUniformLocation(program.id, "_MaskShift");
    program.maskBase = glGetUniformLocation(program.id, "_MaskBase");
    program.maskScale = glGetUniformLocation(program.id, "_MaskScale");
  }
  return m_programs[key] = program;
}

const Painter::Program& Painter::SetMaterial(const Material& material) {
  const Program& program = ProgramOf(material.Shader(), m_next.cut.region);
  glUseProgram(program.id);
  int pictures = 0;
  for (auto& [name, value] : material.Values()) {
    GLint place = glGetUniformLocation(program.id, name.c_str());
    if (auto* number = std::get_if<float>(&value)) glUniform1f(place, *number);
    else if (auto* flat = std::get_if<Vec2>(&value)) glUniform2f(place, flat->x, flat->y);
    else if (auto* color = std::get_if<Color>(&value)) glUniform4f(place, color->r, color->g, color->b, color->a);
    else if (auto* picture = std::get_if<Asset<Sprite>>(&value); *picture) SetPicture(place, pictures++, **picture);
  }
  const Vec2 scale = Vec2{2, 2} / m_shot.View().Size(), shift = -(m_shot.at * scale);
  glUniform4f(program.view, scale.x, scale.y, shift.x, shift.y);
  return program;
}

void Painter::SetPicture(GLint place, int number, const Sprite& picture) {
  const int unit = 2 + number;  // behind the one that is drawn and the masks
  glActiveTexture(GL_TEXTURE0 + unit);
  glBindTexture(GL_TEXTURE_2D, sprites.Alone(picture).Id());
  glBindSampler(unit, m_samplers[0]);
  glActiveTexture(GL_TEXTURE0);
  glUniform1i(place, unit);
}

// ---- Shapes

Painter::Painter() : m_blank(1, 1), m_untinted(s_untinted), m_mask(s_mask) {
  // A mix of two copies would blur what was made for 1440 lines on a screen of 1080, hence NEAREST between them.
  glGenSamplers(2, m_samplers);
  for (int i = 0; i < 2; ++i) {
    glSamplerParameteri(m_samplers[i], GL_TEXTURE_MIN_FILTER, i ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    glSamplerParameteri(m_samplers[i], GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glSamplerParameteri(m_samplers[i], GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glSamplerParameteri(m_samplers[i], GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  }
  m_blank.Write(Pixels(1, 1, 0xffffffff));
  glGenVertexArrays(1, &m_layout);
  glBindVertexArray(m_layout);
  glGenBuffers(2, m_buffers);
  glBindBuffer(GL_ARRAY_BUFFER, m_buffers[0]);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_buffers[1]);
  auto part = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
  glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Vertex), part(offsetof(Vertex, corner.place)));
  glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Vertex), part(offsetof(Vertex, corner.spot.onTexture)));
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), part(offsetof(Vertex, color)));
  glVertexAttribPointer(3, 2, GL_FLOAT, false, sizeof(Vertex), part(offsetof(Vertex, corner.spot.inPicture)));
  for (GLuint i : {0, 1, 2, 3}) glEnableVertexAttribArray(i);
}

Painter::~Painter() {
  for (auto& [key, program] : m_programs) glDeleteProgram(program.id);
  glDeleteSamplers(2, m_samplers);
  glDeleteBuffers(2, m_buffers);
  glDeleteVertexArrays(1, &m_layout);
}

void Painter::Begin(const Shot& shot) {
  m_shot = shot;
  m_next = {nullptr, &m_plain};
  ++m_frame;
  glBindVertexArray(m_layout);
  glBindBuffer(GL_ARRAY_BUFFER, m_buffers[0]);
  glBindSampler(1, m_samplers[0]);
}

void Painter::Clear(Color background) {
  glDisable(GL_SCISSOR_TEST);
  glViewport(0, 0, static_cast<int>(m_shot.pixels.x), static_cast<int>(m_shot.pixels.y));
  const auto [r, g, b, a] = background;
  glClearColor(r * a, g * a, b * a, a);
  glClear(GL_COLOR_BUFFER_BIT);
}

bool Painter::End() {
  Flush();
  letters.EndFrame();
  return sprites.LoadMissing(m_frame);
}

Pixels Painter::Read(Vec2 size) {
  Pixels pixels(static_cast<int>(size.x), static_cast<int>(size.y));
  glReadPixels(0, 0, pixels.width, pixels.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data.data());
  return pixels.Flipped();
}

void Painter::Clip(const Rect& world) {
  if (Same(m_next.clip, world)) return;
  Flush();
  m_next.clip = world;
}

void Painter::Fan(const Texture& texture, std::span<const Corner> corners, Color color, Savings savings) {
  Change(m_next.texture, &texture);
  if (m_vertices.size() + corners.size() > 0xffff) Flush();
  auto byte = [&](float part, int shift) {
    return static_cast<std::uint32_t>(Clamp01(part * color.a) * 255 + 0.5f) << shift;
  };
  const std::uint32_t packed = byte(color.r, 0) | byte(color.g, 8) | byte(color.b, 16) | byte(1, 24);
  m_isOpaque &= savings.isOpaque && packed >> 24 == 255;
  m_isFullSize &= savings.isFullSize;
  m_isUntinted &= packed == 0xffffffff;
  const auto first = static_cast<std::uint16_t>(m_vertices.size());
  for (const Corner& c : corners) m_vertices.push_back({c, packed});
  for (std::uint16_t i = 2; i < corners.size(); ++i)
    m_corners.insert(m_corners.end(),
                     {first, static_cast<std::uint16_t>(first + i - 1), static_cast<std::uint16_t>(first + i)});
}

// ---- Masks

void Painter::BeginMasks(GLuint framebuffer) {
  m_drawsMasks = true;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &m_screen);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  glDisable(GL_SCISSOR_TEST);
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
  glEnable(GL_SCISSOR_TEST);
}

void Painter::UseChannel(const MaskPage::Region& region, int channel) {
  Flush();
  glColorMask(channel == 0, channel == 1, channel == 2, channel == 3);
  glViewport(region.spot.x - region.left, region.spot.y - region.bottom, static_cast<int>(m_shot.pixels.x),
             static_cast<int>(m_shot.pixels.y));
  glScissor(region.spot.x + 1, region.spot.y + 1, region.right - region.left - 2, region.top - region.bottom - 2);
}

void Painter::EndMasks() {
  Flush();
  m_drawsMasks = false;
  glColorMask(true, true, true, true);
  glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(m_screen));
}

void Painter::SetCut(const Program& program) {
  const MaskPage::Region& region = *m_next.cut.region;
  glActiveTexture(GL_TEXTURE1);
  glBindTexture(GL_TEXTURE_2D, masks.Picture().Id());
  glActiveTexture(GL_TEXTURE0);
  auto middle = [](int pixel) { return static_cast<float>(pixel) + 0.5f; };
  glUniform4f(program.maskArea, middle(region.left), middle(region.bottom), middle(region.right - 1),
              middle(region.top - 1));
  glUniform2f(program.maskShift, static_cast<float>(region.spot.x - region.left),
              static_cast<float>(region.spot.y - region.bottom));
  float base[4], scale[4];
  for (std::size_t i = 0; i < 4; ++i) {
    const bool isUsed = i < region.masks.size();
    base[i] = isUsed && m_next.cut.isInside ? 0 : 1;
    scale[i] = !isUsed ? 0 : m_next.cut.isInside ? 1 : -1;
  }
  if (region.masks.empty() && m_next.cut.isInside) base[0] = 0;  // inside no mask at all
  glUniform4fv(program.maskBase, 1, base);
  glUniform4fv(program.maskScale, 1, scale);
}

// ---- Drawing what waits

void Painter::SetClip() {
  if (Same(m_next.clip, Surroundings::kEverywhere)) return glDisable(GL_SCISSOR_TEST);
  const Vec2 from = m_shot.ToPixel(m_next.clip.min), to = m_shot.ToPixel(m_next.clip.max);
  const int left = static_cast<int>(std::lround(from.x)), bottom = static_cast<int>(std::lround(from.y));
  glEnable(GL_SCISSOR_TEST);
  glScissor(left, bottom, std::max(0, static_cast<int>(std::lround(to.x)) - left),
            std::max(0, static_cast<int>(std::lround(to.y)) - bottom));
}

void Painter::SetSavings() {
  if (m_isOpaque) glDisable(GL_BLEND);
  else glEnable(GL_BLEND);
  glBindSampler(0, m_samplers[!m_isFullSize]);
  m_isOpaque = m_isFullSize = m_isUntinted = true;
}

void Painter::Flush() {
  if (m_corners.empty()) return;
  if (!m_drawsMasks) SetClip();
  if (m_next.cut.region) m_isOpaque = false;
  const bool isUntinted = m_isUntinted && m_next.material == &m_plain;
  const Program& program = SetMaterial(m_drawsMasks ? m_mask : isUntinted ? m_untinted : *m_next.material);
  if (m_next.cut.region) SetCut(program);
  if (m_next.material != &m_plain) m_isOpaque = false;  // its shader may make holes
  SetSavings();
  glBlendFunc(m_next.material->Shader().Lights() ? GL_DST_COLOR : GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  m_next.texture->lastUsed = m_frame;
  glBindTexture(GL_TEXTURE_2D, m_next.texture->Id());
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(m_vertices.size() * sizeof(Vertex)), m_vertices.data(),
               GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(m_corners.size() * sizeof(std::uint16_t)),
               m_corners.data(), GL_STREAM_DRAW);
  glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(m_corners.size()), GL_UNSIGNED_SHORT, nullptr);
  m_vertices.clear();
  m_corners.clear();
}
