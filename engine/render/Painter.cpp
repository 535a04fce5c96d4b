#include "engine/render/Painter.h"

#include <cmath>
#include <cstddef>

#include "engine/core/Log.h"

// ---- Shaders

static const char* const s_vertexStage = R"(#version 300 es
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 onTexture;
layout(location = 2) in vec4 color;
uniform vec4 _View;
out vec2 spot;
flat out vec4 tint;
void main() {
  spot = onTexture;
  tint = color;
  gl_Position = vec4(place * _View.xy + _View.zw, 0.0, 1.0);
})";

static const Shader s_untinted("Untinted", "", "return texture(_MainTex, spot);");
static const Shader s_cutOut("CutOut", "", "if (texture(_MainTex, spot).a < 0.5) discard; return tint;");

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

const Painter::Program& Painter::ProgramOf(const Shader& shader) {
  if (auto known = m_programs.find(&shader); known != m_programs.end()) return known->second;
  GLuint fragment = Compile(shader, GL_FRAGMENT_SHADER, shader.Source());
  if (!fragment) return m_programs[&shader] = ProgramOf(Shader::Missing);
  GLuint vertex = Compile(shader, GL_VERTEX_SHADER, s_vertexStage);
  Program program{glCreateProgram()};
  for (GLuint stage : {vertex, fragment}) glAttachShader(program.id, stage);
  glLinkProgram(program.id);
  for (GLuint stage : {vertex, fragment}) glDeleteShader(stage);
  program.view = glGetUniformLocation(program.id, "_View");
  return m_programs[&shader] = program;
}

void Painter::SetMaterial(const Material& material) {
  const Program& program = ProgramOf(material.Shader());
  glUseProgram(program.id);
  for (auto& [name, value] : material.Values()) {
    GLint place = glGetUniformLocation(program.id, name.c_str());
    if (auto* number = std::get_if<float>(&value)) glUniform1f(place, *number);
    else if (auto* flat = std::get_if<Vec2>(&value)) glUniform2f(place, flat->x, flat->y);
    else if (auto* color = std::get_if<Color>(&value)) glUniform4f(place, color->r, color->g, color->b, color->a);
  }
  const Vec2 scale = Vec2{2, 2} / m_camera->View().Size(), shift = -(m_camera->At() * scale);
  glUniform4f(program.view, scale.x, scale.y, shift.x, shift.y);
}

// ---- Shapes

Painter::Painter() : m_untinted(s_untinted), m_cutOut(s_cutOut) {
  // A mix of two copies would blur what was made for 1440 lines on a screen of 1080, hence NEAREST between them.
  glGenSamplers(2, m_samplers);
  for (int i = 0; i < 2; ++i) {
    glSamplerParameteri(m_samplers[i], GL_TEXTURE_MIN_FILTER, i ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    glSamplerParameteri(m_samplers[i], GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glSamplerParameteri(m_samplers[i], GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glSamplerParameteri(m_samplers[i], GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  }
  glGenVertexArrays(1, &m_layout);
  glBindVertexArray(m_layout);
  glGenBuffers(2, m_buffers);
  glBindBuffer(GL_ARRAY_BUFFER, m_buffers[0]);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_buffers[1]);
  auto part = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
  glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Vertex), part(offsetof(Vertex, place)));
  glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Vertex), part(offsetof(Vertex, onTexture)));
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), part(offsetof(Vertex, color)));
  for (GLuint i : {0, 1, 2}) glEnableVertexAttribArray(i);
}

Painter::~Painter() {
  for (auto& [shader, program] : m_programs) glDeleteProgram(program.id);
  glDeleteSamplers(2, m_samplers);
  glDeleteBuffers(2, m_buffers);
  glDeleteVertexArrays(1, &m_layout);
}

void Painter::Begin(const Camera& camera) {
  m_camera = &camera;
  m_next = {nullptr, &m_plain};
  m_batches = 0;
  ++m_frame;
  glBindVertexArray(m_layout);
  glBindBuffer(GL_ARRAY_BUFFER, m_buffers[0]);
  glDisable(GL_SCISSOR_TEST);
  glViewport(0, 0, static_cast<int>(Camera::screen.x), static_cast<int>(Camera::screen.y));
  glClearColor(camera.background.r, camera.background.g, camera.background.b, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

bool Painter::End() {
  Flush();
  letters.EndFrame();
  return sprites.LoadMissing(m_frame);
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
    return static_cast<std::uint32_t>(std::clamp(part * color.a, 0.0f, 1.0f) * 255 + 0.5f) << shift;
  };
  const std::uint32_t packed = byte(color.r, 0) | byte(color.g, 8) | byte(color.b, 16) | byte(1, 24);
  m_isOpaque &= savings.isOpaque && packed >> 24 == 255;
  m_isFullSize &= savings.isFullSize;
  m_isUntinted &= packed == 0xffffffff;
  const auto first = static_cast<std::uint16_t>(m_vertices.size());
  for (const Corner& c : corners) m_vertices.push_back({c.place, c.onTexture, packed});
  for (std::uint16_t i = 2; i < corners.size(); ++i)
    m_corners.insert(m_corners.end(),
                     {first, static_cast<std::uint16_t>(first + i - 1), static_cast<std::uint16_t>(first + i)});
}

void Painter::ClearStencil(std::uint8_t bits) {
  Flush();
  glDisable(GL_SCISSOR_TEST);
  glStencilMask(bits);
  glClear(GL_STENCIL_BUFFER_BIT);
}

void Painter::SetStencil() {
  const Stencil& stencil = m_next.stencil;
  const bool writes = stencil.mode == Stencil::Write;
  glColorMask(!writes, !writes, !writes, !writes);
  if (stencil.mode == Stencil::Ignore) return glDisable(GL_STENCIL_TEST);
  glEnable(GL_STENCIL_TEST);
  glStencilMask(writes ? stencil.bits : 0);
  glStencilFunc(writes ? GL_ALWAYS : GL_EQUAL, writes ? 0xff : stencil.wanted, stencil.bits);
  glStencilOp(GL_KEEP, GL_KEEP, writes ? GL_REPLACE : GL_KEEP);
}

void Painter::SetClip() {
  if (Same(m_next.clip, Surroundings::kEverywhere)) return glDisable(GL_SCISSOR_TEST);
  const Vec2 from = m_camera->WorldToScreen(m_next.clip.min), to = m_camera->WorldToScreen(m_next.clip.max);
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
  if (m_next.stencil.mode == Stencil::Nowhere) m_vertices.clear(), m_corners.clear();
  if (m_corners.empty()) return;
  ++m_batches;
  SetStencil();
  SetClip();
  const bool isUntinted = m_isUntinted && m_next.material == &m_plain;
  SetMaterial(m_next.stencil.mode == Stencil::Write ? m_cutOut : isUntinted ? m_untinted : *m_next.material);
  SetSavings();
  m_next.texture->lastDrawn = m_frame;
  glBindTexture(GL_TEXTURE_2D, m_next.texture->Id());
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(m_vertices.size() * sizeof(Vertex)), m_vertices.data(),
               GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(m_corners.size() * sizeof(std::uint16_t)),
               m_corners.data(), GL_STREAM_DRAW);
  glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(m_corners.size()), GL_UNSIGNED_SHORT, nullptr);
  m_vertices.clear();
  m_corners.clear();
}
