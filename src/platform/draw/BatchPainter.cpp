#include "platform/draw/BatchPainter.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <stdexcept>

#include "platform/base/Log.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Material.h"
#include "platform/draw/Texture.h"
#include "platform/screen/Screen.h"

namespace qv {

namespace {

constexpr std::size_t MOST_VERTICES = 65536;
constexpr std::size_t FURTHEST_LOOK_BACK = 24;

std::uint32_t Pack(const vec4& color) {
  vec4 scaled = glm::clamp(color, 0.0f, 1.0f) * 255.0f + 0.5f;
  return static_cast<std::uint32_t>(scaled.r) | static_cast<std::uint32_t>(scaled.g) << 8 |
         static_cast<std::uint32_t>(scaled.b) << 16 | static_cast<std::uint32_t>(scaled.a) << 24;
}

vec4 Unpack(std::uint32_t color) {
  return vec4(color & 255, color >> 8 & 255, color >> 16 & 255, color >> 24) / 255.0f;
}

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
    throw std::runtime_error(std::string("a shader does not compile: ") + reason);
  }
  return shader;
}

}  // namespace

BatchPainter::~BatchPainter() {
  if (!generation || generation != Screen::Main().Generation() || !Screen::Main().IsOpen()) return;
  glDeleteBuffers(1, &vertexBuffer);
  glDeleteBuffers(1, &indexBuffer);
  glDeleteVertexArrays(1, &vertexArray);
  glDeleteTextures(1, &whiteTexture);
  for (auto& [key, program] : programs) glDeleteProgram(program.handle);
}

void BatchPainter::BeginFrame() { counts = {}; }

void BatchPainter::Begin(const Camera& seenFrom, const mat4& matrix) {
  camera = &seenFrom;
  viewProjection = matrix;
  vertices.clear();
  batchCount = 0;
  firstVertex = 0;
  clipSides.clear();
  clipStarts.clear();
}

// ---- Collecting
// ----------------------------------------------------------------------------------------------

void BatchPainter::Draw(const Texture* texture, const Material* material, std::span<const Vertex> given,
                        std::span<const std::uint16_t> indices) {
  if (indices.empty() || given.empty()) return;
  static const Material::Look PLAIN;
  const Material::Look& look = material ? material->GetLook() : PLAIN;

  Batch kind;
  kind.texture = texture ? texture : look.texture;
  kind.shader = material ? &material->GetShader() : &Shader::Usual();
  if (kind.shader->hasProperties) kind.material = material;
  bool hasEffects = look.flash > 0 || look.grey > 0;
  if (hasEffects)
    kind.form = Shader::Form::EFFECTS;
  else if (!kind.texture && kind.shader == &Shader::Usual())
    kind.form = Shader::Form::SOLID;
  if (look.offset != vec2(0) && kind.texture) kind.texture->SetRepeating(true);

  // Many vertices in a row mostly have one colour.
  Color lastColor = given.front().color;
  std::uint32_t color = 0, effect = 0;
  bool covers = kind.texture && kind.texture->IsOpaque() && look.glow == 0 && kind.shader == &Shader::Usual();
  auto mix = [&] {
    vec4 full = glm::clamp(lastColor * look.color, 0.0f, 1.0f);
    vec3 light = vec3(full) * full.a;
    color = Pack(vec4(light * (1 - look.flash), full.a * (1 - look.glow)));
    effect = hasEffects ? Pack(vec4(vec3(look.flashColor) * full.a * look.flash, look.grey)) : 0;
    if (color != ~0u && kind.form == Shader::Form::PLAIN) kind.form = Shader::Form::TINTED;
    covers = covers && full.a >= 1;
  };
  mix();

  scratch.resize(given.size());
  for (std::size_t i = 0; i < given.size(); ++i) {
    const Vertex& vertex = given[i];
    if (vertex.color != lastColor) lastColor = vertex.color, mix();
    scratch[i] = {viewProjection * vec4(vertex.position, 1), vertex.uv + look.offset, color, effect};
  }
  kind.blends = !covers;

  if (look.angle != 0 && scratch.size() == 4) Turn(look.angle);

  if (clipSides.empty()) return Add(kind, scratch, indices);
  bool allInside = true;
  for (const vec3& side : clipSides) {
    bool anyInside = false;
    for (const CardVertex& vertex : scratch) {
      bool inside = glm::dot(side, vec3(vertex.place.x, vertex.place.y, vertex.place.w)) >= 0;
      anyInside |= inside;
      allInside &= inside;
    }
    if (!anyInside) return;
  }
  if (allInside)
    Add(kind, scratch, indices);
  else
    AddClipped(kind, indices);
}

// Turns a rectangle about its centre, with the clock, within the plane in which it lies.
void BatchPainter::Turn(float angle) {
  vec4 up = (scratch[1].place - scratch[0].place) * 0.5f,
       right = (scratch[3].place - scratch[0].place) * 0.5f;
  vec4 centre = (scratch[0].place + scratch[2].place) * 0.5f;
  float c = std::cos(angle), s = std::sin(angle);
  static constexpr vec2 CORNERS[] = {{-1, -1}, {-1, 1}, {1, 1}, {1, -1}};
  for (std::size_t i = 0; i < 4; ++i) {
    vec2 corner = CORNERS[i];
    scratch[i].place = centre + right * (c * corner.x + s * corner.y) + up * (c * corner.y - s * corner.x);
  }
}

void BatchPainter::AddClipped(const Batch& kind, std::span<const std::uint16_t> indices) {
  auto distance = [](const vec3& side, const CardVertex& vertex) {
    return glm::dot(side, vec3(vertex.place.x, vertex.place.y, vertex.place.w));
  };
  clippedVertices.clear();
  clippedIndices.clear();
  for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
    polygon = {scratch[indices[i]], scratch[indices[i + 1]], scratch[indices[i + 2]]};
    for (const vec3& side : clipSides) {
      cut.clear();
      for (std::size_t k = 0; k < polygon.size(); ++k) {
        const CardVertex &from = polygon[k], &to = polygon[(k + 1) % polygon.size()];
        float a = distance(side, from), b = distance(side, to);
        if (a >= 0) cut.push_back(from);
        if ((a >= 0) == (b >= 0)) continue;
        float part = a / (a - b);
        cut.push_back({glm::mix(from.place, to.place, part), glm::mix(from.uv, to.uv, part),
                       Pack(glm::mix(Unpack(from.color), Unpack(to.color), part)),
                       Pack(glm::mix(Unpack(from.effect), Unpack(to.effect), part))});
      }
      std::swap(polygon, cut);
      if (polygon.empty()) break;
    }
    if (polygon.size() < 3) continue;
    if (clippedVertices.size() + polygon.size() > MOST_VERTICES) {
      Add(kind, clippedVertices, clippedIndices);
      clippedVertices.clear();
      clippedIndices.clear();
    }
    auto first = static_cast<std::uint16_t>(clippedVertices.size());
    clippedVertices.insert(clippedVertices.end(), polygon.begin(), polygon.end());
    for (std::size_t k = 2; k < polygon.size(); ++k)
      for (std::size_t corner : {std::size_t(0), k - 1, k})
        clippedIndices.push_back(static_cast<std::uint16_t>(first + corner));
  }
  if (!clippedIndices.empty()) Add(kind, clippedVertices, clippedIndices);
}

void BatchPainter::Add(const Batch& kind, std::span<const CardVertex> added,
                       std::span<const std::uint16_t> indices) {
  if (vertices.size() - firstVertex + added.size() > MOST_VERTICES) firstVertex = vertices.size();
  Batch& batch = BatchFor(kind, CellsOf(added));
  auto offset = static_cast<std::uint16_t>(vertices.size() - firstVertex);
  vertices.insert(vertices.end(), added.begin(), added.end());
  std::size_t place = batch.indices.size();
  batch.indices.resize(place + indices.size());
  for (std::uint16_t index : indices) batch.indices[place++] = static_cast<std::uint16_t>(index + offset);
}

BatchPainter::Cells BatchPainter::CellsOf(std::span<const CardVertex> drawn) const {
  vec2 low(1e9f), high(-1e9f);
  for (const CardVertex& vertex : drawn) {
    if (vertex.place.w <= 1e-4f) return Cells().set();
    vec2 place = vec2(vertex.place) / vertex.place.w;
    low = glm::min(low, place);
    high = glm::max(high, place);
  }
  Cells cells;
  auto cell = [](float place) {
    return std::clamp(static_cast<int>((place + 1) * 0.5f * CELLS), 0, CELLS - 1);
  };
  if (high.x < -1 || high.y < -1 || low.x > 1 || low.y > 1) return cells;
  low = glm::max(low, vec2(-1));
  high = glm::min(high, vec2(1));
  int left = cell(low.x), right = cell(high.x);
  for (int y = cell(low.y), top = cell(high.y); y <= top; ++y)
    for (int x = left; x <= right; ++x) cells.set(static_cast<std::size_t>(y * CELLS + x));
  return cells;
}

bool BatchPainter::Batch::Takes(const Batch& other) const {
  return texture == other.texture && shader == other.shader && material == other.material &&
         firstVertex == other.firstVertex;
}

BatchPainter::Batch& BatchPainter::BatchFor(const Batch& kind, const Cells& cells) {
  Batch wanted = kind;
  wanted.firstVertex = firstVertex;
  for (std::size_t back = 0; back < std::min(batchCount, FURTHEST_LOOK_BACK); ++back) {
    Batch& batch = batches[batchCount - 1 - back];
    if (batch.Takes(wanted)) {
      batch.cells |= cells;
      batch.form = std::max(batch.form, kind.form);
      batch.blends |= kind.blends;
      return batch;
    }
    if ((batch.cells & cells).any()) break;
  }
  if (batchCount == batches.size()) batches.emplace_back();
  Batch& batch = batches[batchCount++];
  std::vector<std::uint16_t> memory = std::move(batch.indices);
  memory.clear();
  batch = wanted;
  batch.indices = std::move(memory);
  batch.cells = cells;
  return batch;
}

// ---- Clip areas
// ----------------------------------------------------------------------------------------------

void BatchPainter::PushClip(const mat4& space, Rect area) {
  clipStarts.push_back(clipSides.size());
  mat4 toScreen = viewProjection * space;
  auto onScreen = [&](vec2 place) {
    vec4 point = toScreen * vec4(place, 0, 1);
    return vec3(point.x, point.y, point.w);
  };
  vec2 low = area.corner, high = area.End();
  vec3 corners[] = {onScreen(low), onScreen({low.x, high.y}), onScreen(high), onScreen({high.x, low.y})};
  vec3 centre = onScreen(area.Centre());
  for (int i = 0; i < 4; ++i) {
    vec3 side = glm::cross(corners[i], corners[(i + 1) % 4]);
    float inside = glm::dot(side, centre);
    // An area without any width shows nothing.
    if (std::abs(inside) < 1e-12f) side = vec3(0, 0, -1);
    clipSides.push_back(inside < 0 ? -side : side);
  }
}

void BatchPainter::PopClip() {
  if (clipStarts.empty()) throw std::logic_error("PopClip without PushClip");
  clipSides.resize(clipStarts.back());
  clipStarts.pop_back();
}

// ---- Sending
// -------------------------------------------------------------------------------------------------

void BatchPainter::Finish() {
  for (std::size_t i = 0; i < batchCount; ++i)
    counts.triangles += static_cast<int>(batches[i].indices.size() / 3);
  counts.calls += static_cast<int>(batchCount);
  counts.vertices += static_cast<int>(vertices.size());
  if (Screen::Main().IsOpen()) SendBatches();
  camera = nullptr;
}

void BatchPainter::PrepareCard() {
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

void BatchPainter::SendBatches() {
  PrepareCard();
  glBindFramebuffer(GL_FRAMEBUFFER, camera->target ? camera->target->PrepareTarget() : 0);
  Rect area = camera->PixelArea();
  ivec2 corner = glm::round(area.corner), size = ivec2(glm::round(area.End())) - corner;
  glViewport(corner.x, corner.y, size.x, size.y);
  // A camera that draws into a part of the screen leaves the rest alone.
  glEnable(GL_SCISSOR_TEST);
  glScissor(corner.x, corner.y, size.x, size.y);
  if (camera->clears) {
    Color color = camera->clearColor;
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
  }
  if (batchCount == 0) return;

  indexStream.clear();
  for (std::size_t i = 0; i < batchCount; ++i)
    indexStream.insert(indexStream.end(), batches[i].indices.begin(), batches[i].indices.end());
  glBindVertexArray(vertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * sizeof(CardVertex)),
               vertices.data(), GL_STREAM_DRAW);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indexStream.size() * sizeof(std::uint16_t)),
               indexStream.data(), GL_STREAM_DRAW);
  for (unsigned i = 0; i < 4; ++i) glEnableVertexAttribArray(i);

  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  std::size_t firstIndex = 0, pointedAt = ~std::size_t(0);
  for (std::size_t i = 0; i < batchCount; ++i) {
    const Batch& batch = batches[i];
    if (batch.firstVertex != pointedAt) {
      pointedAt = batch.firstVertex;
      auto at = [&](std::size_t offset) {
        return reinterpret_cast<const void*>(pointedAt * sizeof(CardVertex) + offset);
      };
      glVertexAttribPointer(0, 4, GL_FLOAT, GL_FALSE, sizeof(CardVertex), at(offsetof(CardVertex, place)));
      glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(CardVertex), at(offsetof(CardVertex, uv)));
      glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(CardVertex),
                            at(offsetof(CardVertex, color)));
      glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(CardVertex),
                            at(offsetof(CardVertex, effect)));
    }
    Use(batch);
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.indices.size()), GL_UNSIGNED_SHORT,
                   reinterpret_cast<const void*>(firstIndex * sizeof(std::uint16_t)));
    firstIndex += batch.indices.size();
  }
}

void BatchPainter::Use(const Batch& batch) {
  if (batch.blends)
    glEnable(GL_BLEND);
  else
    glDisable(GL_BLEND);
  const Program& program = ProgramFor(*batch.shader, batch.form);
  glUseProgram(program.handle);
  Bind(batch.texture, 0);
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
}

void BatchPainter::Bind(const Texture* texture, int unit) {
  if (texture) texture->Prepare();
  glActiveTexture(GL_TEXTURE0 + static_cast<unsigned>(unit));
  glBindTexture(GL_TEXTURE_2D, texture && texture->handle ? texture->handle : whiteTexture);
}

const BatchPainter::Program& BatchPainter::ProgramFor(const Shader& shader, Shader::Form form) {
  Program& program = programs[{&shader, form}];
  if (program.handle) return program;
  unsigned vertexShader = Compile(GL_VERTEX_SHADER, Shader::VertexCode());
  unsigned fragmentShader = Compile(GL_FRAGMENT_SHADER, shader.FragmentCode(form));
  program.handle = glCreateProgram();
  glAttachShader(program.handle, vertexShader);
  glAttachShader(program.handle, fragmentShader);
  glLinkProgram(program.handle);
  glDeleteShader(vertexShader);
  glDeleteShader(fragmentShader);

  int count = 0;
  glGetProgramiv(program.handle, GL_ACTIVE_UNIFORMS, &count);
  for (int i = 0; i < count; ++i) {
    char text[100] = "";
    int size = 0;
    GLenum type = 0;
    glGetActiveUniform(program.handle, static_cast<unsigned>(i), sizeof text, nullptr, &size, &type, text);
    std::string name = text;
    int place = glGetUniformLocation(program.handle, text);
    if (name == "_MainTex") continue;  // always in the first unit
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
