#include "platform/draw/GraphicsCard.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <stdexcept>

#include "platform/content/ResourceUse.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Material.h"
#include "platform/draw/Texture.h"
#include "platform/screen/Screen.h"

namespace qv {

namespace {

unsigned Compile(unsigned kind, const std::string& code) {
  unsigned shader = glCreateShader(kind);
  const char* text = code.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  int good = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
  if (!good) {
    char reason[1000] = "";
    glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
    throw std::runtime_error(std::string("cannot compile a shader: ") + reason);
  }
  return shader;
}

}  // namespace

bool Batch::Takes(const Batch& other) const {
  return texture == other.texture && shader == other.shader && material == other.material &&
         firstVertex == other.firstVertex;
}

GraphicsCard::~GraphicsCard() {
  if (!generation || generation != Screen::Main().Generation() || !Screen::Main().IsOpen()) return;
  glDeleteBuffers(1, &vertexBuffer);
  glDeleteBuffers(1, &indexBuffer);
  glDeleteVertexArrays(1, &vertexArray);
  glDeleteTextures(1, &whiteTexture);
  for (auto& [key, program] : programs) glDeleteProgram(program.handle);
}

void GraphicsCard::Prepare() {
  if (generation == Screen::Main().Generation()) return;
  generation = Screen::Main().Generation();
  programs.clear();
  glGenVertexArrays(1, &vertexArray);
  glGenBuffers(1, &vertexBuffer);
  glGenBuffers(1, &indexBuffer);
  glGenTextures(1, &whiteTexture);
  glBindTexture(GL_TEXTURE_2D, whiteTexture);
  const std::uint32_t white = ~0u;
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, &white);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
}

// Deletes the shader programs that haven't been used during the last few visits to parts of the game (see
// ResourceUse), because each takes over a megabyte with a software renderer. Compiling takes longer than a
// frame, so programs that were used more recently are kept.
void GraphicsCard::DropUnusedPrograms() {
  constexpr int VISITS_KEPT = 6;
  const int oldest = ResourceUse::All().Visit() - VISITS_KEPT;
  std::erase_if(programs, [oldest](const auto& entry) {
    const Program& program = entry.second;
    if (program.lastVisit >= oldest) return false;
    glDeleteProgram(program.handle);
    return true;
  });
}

void GraphicsCard::Draw(const Camera& camera, std::span<const CardVertex> vertices,
                        std::span<const Batch> batches, std::size_t firstSeen) {
  Prepare();
  DropUnusedPrograms();
  const bool isHidden = firstSeen > 0 && firstSeen == batches.size();
  if (!isHidden) Aim(camera);
  if (batches.empty()) return;
  Send(vertices, batches);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  std::size_t firstIndex = 0;
  // Mesa's software renderer is much faster if a draw call contains only axis-aligned rectangles, so draw the
  // backdrop first, in its own call.
  bool isBackdrop = camera.clears && Screen::Main().UsesSoftwareRendering();
  for (std::size_t i = 0; i < batches.size(); ++i) {
    const Batch& batch = batches[i];
    if (isBackdrop && i >= firstSeen && batch.hasOtherShapes) {
      isBackdrop = false;
      if (i > firstSeen) glFlush();
    }
    if (i == 0 || batch.firstVertex != batches[i - 1].firstVertex) SetVertexLayout(batch.firstVertex);
    if (batch.texture && batch.texture->IsLeftOut()) {
      batch.texture->NoteUse();
    } else {
      Use(batch);
      if (i >= firstSeen) Show(batch, firstIndex);
    }
    firstIndex += batch.indices.size();
  }
}

void GraphicsCard::Aim(const Camera& camera) {
  glBindFramebuffer(GL_FRAMEBUFFER, camera.target ? camera.target->PrepareTarget() : 0);
  Rect area = camera.PixelArea();
  ivec2 corner = glm::round(area.corner), size = ivec2(glm::round(area.End())) - corner;
  glViewport(corner.x, corner.y, size.x, size.y);
  glScissor(corner.x, corner.y, size.x, size.y);
  glEnable(GL_SCISSOR_TEST);
  if (!camera.clears) return;
  // A camera that draws into a part of the screen clears only that part. A texture is cleared as a whole.
  if (camera.target) glDisable(GL_SCISSOR_TEST);
  Color color = camera.clearColor;
  glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
  glClear(GL_COLOR_BUFFER_BIT);
  glEnable(GL_SCISSOR_TEST);
  if (camera.target) camera.target->opaque = color.a >= 1;
}

void GraphicsCard::Send(std::span<const CardVertex> vertices, std::span<const Batch> batches) {
  indices.clear();
  for (const Batch& batch : batches)
    indices.insert(indices.end(), batch.indices.begin(), batch.indices.end());
  glBindVertexArray(vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size_bytes()), vertices.data(),
               GL_STREAM_DRAW);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(std::uint16_t)),
               indices.data(), GL_STREAM_DRAW);
}

void GraphicsCard::SetVertexLayout(std::size_t firstVertex) {
  auto point = [&](unsigned place, int count, GLenum type, std::size_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, count, type, type == GL_UNSIGNED_BYTE, sizeof(CardVertex),
                          reinterpret_cast<const void*>(firstVertex * sizeof(CardVertex) + offset));
  };
  point(0, 4, GL_FLOAT, offsetof(CardVertex, place));
  point(1, 2, GL_FLOAT, offsetof(CardVertex, uv));
  point(2, 4, GL_UNSIGNED_BYTE, offsetof(CardVertex, color));
  point(3, 4, GL_UNSIGNED_BYTE, offsetof(CardVertex, effect));
}

void GraphicsCard::Use(const Batch& batch) {
  if (batch.blends)
    glEnable(GL_BLEND);
  else
    glDisable(GL_BLEND);
  const Program& program = ProgramFor(*batch.shader, batch.form);
  glUseProgram(program.handle);
  static const Material NONE;
  const Material& material = batch.material ? *batch.material : NONE;
  for (const auto& [name, place] : program.numbers) glUniform1f(place, material.GetNumber(name));
  for (const auto& [name, place] : program.vectors) glUniform4fv(place, 1, &material.GetVector(name)[0]);
  for (const auto& [name, place] : program.offsets) {
    vec2 offset = material.GetOffset(name);
    const Texture* texture = material.GetTexture(name);
    if (offset != vec2(0) && texture) texture->SetRepeating(true);
    glUniform2f(place, offset.x, offset.y);
  }
  int unit = 1;
  for (const auto& [name, place] : program.textures) {
    Bind(material.GetTexture(name), unit);
    glUniform1i(place, unit++);
  }
  // Must come last, because the calls above may bind another texture in its place.
  Bind(batch.texture, 0);
}

void GraphicsCard::Show(const Batch& batch, std::size_t firstIndex) {
  // With more indices in one call, software renderers draw rectangles as triangles, which is slower.
  constexpr std::size_t MAX_INDICES = 170 * 6;
  for (std::size_t i = 0; i < batch.indices.size(); i += MAX_INDICES)
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(std::min(MAX_INDICES, batch.indices.size() - i)),
                   GL_UNSIGNED_SHORT,
                   reinterpret_cast<const void*>((firstIndex + i) * sizeof(std::uint16_t)));
}

void GraphicsCard::Bind(const Texture* texture, int unit) {
  glActiveTexture(GL_TEXTURE0 + static_cast<unsigned>(unit));
  if (texture) {
    texture->NoteUse();
    texture->Prepare();
  }
  glBindTexture(GL_TEXTURE_2D, texture && texture->handle ? texture->handle : whiteTexture);
}

const GraphicsCard::Program& GraphicsCard::ProgramFor(const Shader& shader, Shader::Form form) {
  // A shader from a file has the same code in every form, so it only needs one program.
  Program& program = programs[{&shader, shader.isWhole ? Shader::Form::PLAIN : form}];
  program.lastVisit = ResourceUse::All().Visit();
  if (program.handle) return program;
  unsigned vertexShader = Compile(GL_VERTEX_SHADER, Shader::VertexCode());
  unsigned fragmentShader = Compile(GL_FRAGMENT_SHADER, shader.FragmentCode(form));
  program.handle = glCreateProgram();
  glAttachShader(program.handle, vertexShader);
  glAttachShader(program.handle, fragmentShader);
  glLinkProgram(program.handle);
  for (unsigned part : {vertexShader, fragmentShader}) {
    glDetachShader(program.handle, part);  // otherwise it is only freed together with the program
    glDeleteShader(part);
  }

  int count = 0;
  glGetProgramiv(program.handle, GL_ACTIVE_UNIFORMS, &count);
  for (int i = 0; i < count; ++i) {
    char text[100] = "";
    int size = 0;
    GLenum type = 0;
    glGetActiveUniform(program.handle, static_cast<unsigned>(i), sizeof text, nullptr, &size, &type, text);
    std::string name = text;
    int place = glGetUniformLocation(program.handle, text);
    if (name == "_MainTex") continue;  // always in texture unit 0
    if (type == GL_FLOAT)
      program.numbers.emplace_back(name, place);
    else if (type == GL_FLOAT_VEC4)
      program.vectors.emplace_back(name, place);
    else if (type == GL_SAMPLER_2D)
      program.textures.emplace_back(name, place);
    else if (type == GL_FLOAT_VEC2)
      program.offsets.emplace_back(name.substr(0, name.size() - 6), place);
  }
  return program;
}

}  // namespace qv
