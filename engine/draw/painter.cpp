#include "engine/draw/painter.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <stdexcept>
#include <string>

#include "engine/draw/atlas.h"
#include "engine/draw/pages.h"

namespace {

// The most atlas pages kept in GPU memory, at 21 megabytes each; a scene needs fewer.
constexpr int kPagesKept = 12;

const char* const kVertexCode = R"(
layout(location = 0) in vec2 at;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 paint;
layout(location = 3) in uint slot;
uniform vec2 scale, shift;
out vec2 place;
out vec4 colour;
flat out uint page;
flat out float sharper;
void main() {
  gl_Position = vec4(at * scale + shift, 0.0, 1.0);
  place = uv;
  colour = paint;
  page = slot & 255u;
  sharper = float(slot >> 8) / 8.0;
}
)";

// Pages hold one and a half pixels for each unit; the bias keeps pictures crisp on screens with fewer.
const char* const kPixelCode = R"(
precision mediump float;
uniform sampler2D pages[SLOTS];
in highp vec2 place;
in vec4 colour;
flat in uint page;
flat in float sharper;
out vec4 result;
vec4 Own() {
  float bias = -0.5 - sharper;
#if SLOTS == 8
  switch (page) {
    case 1u: return texture(pages[1], place, bias);
    case 2u: return texture(pages[2], place, bias);
    case 3u: return texture(pages[3], place, bias);
    case 4u: return texture(pages[4], place, bias);
    case 5u: return texture(pages[5], place, bias);
    case 6u: return texture(pages[6], place, bias);
    case 7u: return texture(pages[7], place, bias);
  }
#endif
  return texture(pages[0], place, bias);
}
void main() { result = Own() * colour; }
)";
static_assert(Canvas::kSlots == 8);

GLuint Compile(GLenum kind, const char* code) {
  std::string head = "#version 300 es\n#define SLOTS " + std::to_string(Canvas::slots);
  const char* parts[] = {head.c_str(), code};
  GLuint shader = glCreateShader(kind);
  glShaderSource(shader, 2, parts, nullptr);
  glCompileShader(shader);
  GLint done;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &done);
  if (done) return shader;
  char reason[1000];
  glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
  throw std::runtime_error(std::string("a shader does not compile: ") + reason);
}

GLuint Link() {
  GLuint program = glCreateProgram();
  for (GLuint shader : {Compile(GL_VERTEX_SHADER, kVertexCode), Compile(GL_FRAGMENT_SHADER, kPixelCode)}) {
    glAttachShader(program, shader);
    glDeleteShader(shader);
  }
  glLinkProgram(program);
  GLint done;
  glGetProgramiv(program, GL_LINK_STATUS, &done);
  if (!done) throw std::runtime_error("the shaders do not link");
  return program;
}

void Upload(const Page& page, int levels) {
  const uint32_t* pixels = page.pixels.get();
  for (int level = 0; level < levels; ++level) {
    int width = page.width >> level, height = page.height >> level;
    glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    pixels += size_t(width) * height;
  }
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, levels - 1);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

void Clear(Rect area, Colour background) {
  int left = int(area.low.x), bottom = int(area.low.y), width = int(area.Size().x), height = int(area.Size().y);
  glDisable(GL_SCISSOR_TEST);
  glClearColor(0, 0, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  glEnable(GL_SCISSOR_TEST);
  glViewport(left, bottom, width, height);
  glScissor(left, bottom, width, height);
  glClearColor(background.r, background.g, background.b, 1);
  glClear(GL_COLOR_BUFFER_BIT);
}

void Clip(const Canvas::Batch& batch, Vec2 origin) {
  Vec2 low = origin + batch.view.ToPixels(batch.clip.low), high = origin + batch.view.ToPixels(batch.clip.high);
  int left = int(std::lround(low.x)), bottom = int(std::lround(low.y));
  glScissor(left, bottom, int(std::lround(high.x)) - left, int(std::lround(high.y)) - bottom);
}

// A software renderer would sample every page of a draw call for every pixel, so it gets one page per call.
bool DrawnBySoftware() {
  std::string name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  return name.find("llvmpipe") != name.npos || name.find("softpipe") != name.npos;
}

}  // namespace

Painter::Painter() : software_(DrawnBySoftware()) {
  Canvas::slots = software_ ? 1 : Canvas::kSlots;
  program_ = Link();
  glUseProgram(program_);
  scale_ = glGetUniformLocation(program_, "scale");
  shift_ = glGetUniformLocation(program_, "shift");
  const GLint units[Canvas::kSlots] = {0, 1, 2, 3, 4, 5, 6, 7};
  glUniform1iv(glGetUniformLocation(program_, "pages"), Canvas::slots, units);

  glGenVertexArrays(1, &array_);
  glBindVertexArray(array_);
  glGenBuffers(1, &vertices_);
  glGenBuffers(1, &indices_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_);
  using Vertex = Canvas::Vertex;
  auto offset = [](size_t bytes) { return reinterpret_cast<const void*>(bytes); };
  for (GLuint i = 0; i < 4; ++i) glEnableVertexAttribArray(i);
  glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), offset(offsetof(Vertex, at)));
  glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), offset(offsetof(Vertex, uv)));
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), offset(offsetof(Vertex, paint)));
  glVertexAttribIPointer(3, 1, GL_UNSIGNED_INT, sizeof(Vertex), offset(offsetof(Vertex, slot)));

  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

Painter::~Painter() {
  for (GLuint texture : textures_) glDeleteTextures(1, &texture);
  glDeleteBuffers(1, &vertices_);
  glDeleteBuffers(1, &indices_);
  glDeleteVertexArrays(1, &array_);
  glDeleteProgram(program_);
}

void Painter::Paint(const Canvas& canvas, Colour background, Rect area) {
  DropRemoved();
  ++Pages::frame;
  // Requests all missing pages first, so that they are unpacked in parallel.
  textures_.resize(size_t(Pages::Count()));
  for (const Canvas::Batch& batch : canvas.batches()) {
    for (int i = 0; i < batch.pageCount; ++i) {
      Page& page = Pages::At(batch.pages[i]);
      page.wanted = Pages::frame;
      if (!textures_[size_t(batch.pages[i])]) page.Request();
    }
  }
  Clear(area, background);
  const auto& vertices = canvas.vertices();
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof vertices[0]), vertices.data(), GL_STREAM_DRAW);
  Index(vertices.size() / 4);
  for (const Canvas::Batch& batch : canvas.batches()) {
    Use(batch, area.low);
    size_t first = batch.first / 4 * 6 * sizeof(uint32_t);
    glDrawElements(GL_TRIANGLES, GLsizei(batch.count / 4 * 6), GL_UNSIGNED_INT, reinterpret_cast<const void*>(first));
  }
}

// Grows the index buffer: two triangles for each quad, shared by all frames.
void Painter::Index(size_t pieces) {
  if (pieces <= indexed_) return;
  indexed_ = std::max(pieces, indexed_ * 2);
  std::vector<uint32_t> indices;
  indices.reserve(indexed_ * 6);
  for (uint32_t i = 0; i < indexed_ * 4; i += 4) indices.insert(indices.end(), {i, i + 1, i + 2, i, i + 2, i + 3});
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * 4), indices.data(), GL_STATIC_DRAW);
}

void Painter::Use(const Canvas::Batch& batch, Vec2 origin) {
  const View& view = batch.view;
  Vec2 scale = Vec2{2, 2} * view.pixelsPerUnit / view.pixels;
  glUniform2f(scale_, scale.x, scale.y);
  glUniform2f(shift_, -view.middle.x * scale.x, -view.middle.y * scale.y);
  Clip(batch, origin);
  for (int i = 0; i < batch.pageCount; ++i) {
    glActiveTexture(GLenum(GL_TEXTURE0 + i));
    Load(batch.pages[i]);
  }
}

// Binds the page's texture, and uploads whatever is new.
void Painter::Load(int number) {
  Page& page = Pages::At(number);
  GLuint& texture = textures_[size_t(number)];
  if (!texture) {
    if (!page.file.empty()) MakeRoomForOneWanted(page.wanted);
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    page.file.empty() ? Upload(page, 1) : UploadBaked(page);
  } else {
    glBindTexture(GL_TEXTURE_2D, texture);
    if (page.changedFrom < page.changedTo) {
      glTexSubImage2D(GL_TEXTURE_2D, 0, 0, page.changedFrom, page.width, page.changedTo - page.changedFrom, GL_RGBA,
                      GL_UNSIGNED_BYTE, &page.pixels[size_t(page.changedFrom) * page.width]);
    }
  }
  page.changedFrom = page.changedTo = 0;
}

// Uploads an atlas page and frees its pixels.
void Painter::UploadBaked(Page& page) {
  page.Finish();
  Upload(page, AtlasIndex::kLevels);
  // A software renderer would read two levels for every pixel.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, software_ ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR_MIPMAP_LINEAR);
  page.pixels.reset();
}

void Painter::DropRemoved() {
  for (size_t page = 0; page < textures_.size(); ++page) {
    if (textures_[page] && Pages::At(int(page)).removed) Drop(page);
  }
}

void Painter::Drop(size_t page) {
  glDeleteTextures(1, &textures_[page]);
  textures_[page] = 0;
}

bool Painter::MakeRoomForOneWanted(int frame) {
  int kept = 0;
  size_t oldest = 0;
  for (size_t number = 0; number < textures_.size(); ++number) {
    const Page& page = Pages::At(int(number));
    if (!textures_[number] || page.file.empty()) continue;
    if (!kept++ || page.wanted < Pages::At(int(oldest)).wanted) oldest = number;
  }
  if (kept < kPagesKept) return true;
  if (Pages::At(int(oldest)).wanted >= frame) return false;
  Drop(oldest);
  return true;
}

void Painter::Prepare() {
  Page* next = nullptr;
  int number = 0;
  for (size_t i = 0; i < textures_.size(); ++i) {
    Page& page = Pages::At(int(i));
    if (page.file.empty() || textures_[i] || (next && page.wanted <= next->wanted)) continue;
    next = &page;
    number = int(i);
  }
  if (!next || !MakeRoomForOneWanted(next->wanted)) return;
  next->Unpacked() ? Load(number) : next->Request();
}
