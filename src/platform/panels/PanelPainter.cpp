/*
 * Draws the panels that Dear ImGui has laid out onto the window with OpenGL. The constructor
 * builds the shader program, the letter texture and the buffers once; Paint uploads each list's
 * vertices and indices and draws its parts, each cut to its own rectangle. The GL objects are tied
 * to the screen's generation at construction, which FitsScreen compares with the current one.
 */
#include "platform/panels/PanelPainter.h"

#include <epoxy/gl.h>
#include <imgui/imgui.h>

#include <cstddef>

#include "platform/screen/Screen.h"

namespace qv {

namespace {

// Converts pixels with y pointing down to clip space with y pointing up. On a screen of 800 x 600,
// (0, 0) becomes (-1, 1) and (400, 300) becomes (0, 0).
constexpr const char* VERTEX_CODE = R"(#version 300 es
uniform vec2 screen;
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 uvIn;
layout(location = 2) in vec4 colorIn;
out vec2 uv;
out vec4 color;
void main() {
  uv = uvIn;
  color = colorIn;
  gl_Position = vec4(place / screen * vec2(2, -2) + vec2(-1, 1), 0, 1);
})";

// Outputs colors already multiplied by their alpha, which the blend function in Paint relies on.
// Only the texture's alpha is used.
constexpr const char* FRAGMENT_CODE = R"(#version 300 es
precision highp float;
uniform sampler2D letters;
in vec2 uv;
in vec4 color;
out vec4 result;
void main() { result = vec4(color.rgb, 1) * color.a * texture(letters, uv).a; })";

void Attach(unsigned program, unsigned kind, const char* code) {
  const unsigned shader = glCreateShader(kind);
  glShaderSource(shader, 1, &code, nullptr);
  glCompileShader(shader);
  glAttachShader(program, shader);
  // Only marks the shader for deletion. It lives on while it is attached to the program.
  glDeleteShader(shader);
}

void SetVertexAttribute(unsigned place, int count, unsigned type, std::size_t offset) {
  glEnableVertexAttribArray(place);
  // Bytes are normalized, so a color value of 255 arrives as 1.0.
  glVertexAttribPointer(place, count, type, type == GL_UNSIGNED_BYTE, sizeof(ImDrawVert),
                        reinterpret_cast<void*>(offset));
}

}  // namespace

PanelPainter::PanelPainter(ImFontAtlas& letters)
    : generation(Screen::Main().Generation()), program(glCreateProgram()) {
  Attach(program, GL_VERTEX_SHADER, VERTEX_CODE);
  Attach(program, GL_FRAGMENT_SHADER, FRAGMENT_CODE);
  glLinkProgram(program);

  unsigned char* pixels = nullptr;
  int width = 0, height = 0;
  letters.GetTexDataAsRGBA32(&pixels, &width, &height);
  glGenTextures(1, &texture);
  glBindTexture(GL_TEXTURE_2D, texture);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
  // The default filter expects mipmaps. Only level 0 is uploaded, so the texture would be
  // incomplete without this.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);

  glGenVertexArrays(1, &vertexArray);
  glGenBuffers(1, &vertexBuffer);
  glGenBuffers(1, &indexBuffer);
  // Must be bound first, because it records the index buffer and the attribute layout set below.
  glBindVertexArray(vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
  SetVertexAttribute(0, 2, GL_FLOAT, offsetof(ImDrawVert, pos));
  SetVertexAttribute(1, 2, GL_FLOAT, offsetof(ImDrawVert, uv));
  SetVertexAttribute(2, 4, GL_UNSIGNED_BYTE, offsetof(ImDrawVert, col));
}

PanelPainter::~PanelPainter() {
  // GL names are only meaningful in the context that created them, so nothing is deleted once the
  // screen is closed or has a new generation.
  if (!FitsScreen()) return;
  glDeleteBuffers(1, &vertexBuffer);
  glDeleteBuffers(1, &indexBuffer);
  glDeleteVertexArrays(1, &vertexArray);
  glDeleteTextures(1, &texture);
  glDeleteProgram(program);
}

bool PanelPainter::FitsScreen() const {
  return Screen::Main().IsOpen() && generation == Screen::Main().Generation();
}

void PanelPainter::Paint(const ImDrawData& panels) const {
  const ivec2 size = Screen::Main().Size();
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  glViewport(0, 0, size.x, size.y);
  glEnable(GL_SCISSOR_TEST);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glUseProgram(program);
  glUniform2f(glGetUniformLocation(program, "screen"), panels.DisplaySize.x, panels.DisplaySize.y);
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D, texture);
  glBindVertexArray(vertexArray);
  // Unlike the index buffer, this binding isn't part of the vertex array, and glBufferData needs
  // it.
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);

  for (int number = 0; number < panels.CmdListsCount; ++number) {
    const ImDrawList* list = panels.CmdLists[number];
    glBufferData(GL_ARRAY_BUFFER, list->VtxBuffer.size_in_bytes(), list->VtxBuffer.Data, GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, list->IdxBuffer.size_in_bytes(), list->IdxBuffer.Data,
                 GL_STREAM_DRAW);
    for (const ImDrawCmd& part : list->CmdBuffer) {
      const glm::ivec4 clip(part.ClipRect.x, part.ClipRect.y, part.ClipRect.z, part.ClipRect.w);
      // GL measures from the bottom edge, ImGui from the top. In a window 600 high, a clip from y
      // = 100 to 250 starts at 600 - 250 = 350 and is 150 high. A negative size would be a GL
      // error, so it becomes 0.
      glScissor(clip.x, size.y - clip.w, std::max(clip.z - clip.x, 0), std::max(clip.w - clip.y, 0));
      // IdxOffset counts indices, but GL expects bytes: with indices of 2 bytes, offset 30 becomes
      // 60.
      glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(part.ElemCount), GL_UNSIGNED_SHORT,
                     reinterpret_cast<void*>(part.IdxOffset * sizeof(ImDrawIdx)));
    }
  }
  // The scissor test stays enabled, so the rectangle is widened to the whole window for whatever
  // is drawn next.
  glScissor(0, 0, size.x, size.y);
}

}  // namespace qv
