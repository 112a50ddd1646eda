#include "engine/draw/painter.h"

#include <GLES3/gl3.h>

#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <algorithm>
#include <stdexcept>
#include <string>

#include "engine/draw/atlas.h"
#include "engine/draw/pages.h"

namespace {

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

// Gives the bound texture all its levels at once. Added one by one, they take twice the memory with software drawing.
void Allocate(const Page& page, int levels) {
  glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, page.width, page.height);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

void UploadRows(const Page& page, int level, int top, int rows, const uint32_t* pixels) {
  glTexSubImage2D(GL_TEXTURE_2D, level, 0, top, page.width >> level, rows, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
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

// Once a large block has been freed, glibc takes such blocks from its heap, where released pages would leave holes that
// never go back to the system. A fixed threshold prevents that. What each frame takes from the heap and frees again
// stays with it, since shrinking and growing it cost milliseconds.
void SetUpHeap() {
#ifdef __GLIBC__
  mallopt(M_MMAP_THRESHOLD, 128 << 10);
  mallopt(M_TRIM_THRESHOLD, 64 << 20);
  mallopt(M_TOP_PAD, 16 << 20);
#endif
}

}  // namespace

Painter::Painter() : software_(DrawnBySoftware()) {
  SetUpHeap();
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
  // Comes first, because a software renderer holds on to the last frame's textures until a new frame has begun.
  Clear(area, background);
  Load(canvas);
  const auto& vertices = canvas.vertices();
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof vertices[0]), vertices.data(), GL_STREAM_DRAW);
  Index(vertices.size() / 4);
  for (const Canvas::Batch& batch : std::span(canvas.batches()).subspan(canvas.hidden())) {
    Use(batch, area.low);
    size_t first = batch.first / 4 * 6 * sizeof(uint32_t);
    glDrawElements(GL_TRIANGLES, GLsizei(batch.count / 4 * 6), GL_UNSIGNED_INT, reinterpret_cast<const void*>(first));
  }
}

void Painter::Load(const Canvas& canvas) {
  Pages::ChooseFor(canvas);
  KeepNeededPages();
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
  bool isNew = !texture;
  if (isNew) glGenTextures(1, &texture);
  glBindTexture(GL_TEXTURE_2D, texture);
  if (isNew && !page.file.empty()) return UploadBaked(page);
  if (isNew) {
    Allocate(page, 1);
    page.changedFrom = 0, page.changedTo = page.height;
  }
  if (int top = page.changedFrom; top < page.changedTo && page.pixels)
    UploadRows(page, 0, top, page.changedTo - top, &page.pixels[size_t(top) * page.width]);
  page.changedFrom = page.changedTo = 0;
}

void Painter::UploadBaked(const Page& page) {
  Allocate(page, AtlasIndex::kLevels);
  page.Unpack(
      [&](int level, int top, int rows, const uint32_t* pixels) { UploadRows(page, level, top, rows, pixels); });
  // A software renderer would read two levels for every pixel.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, software_ ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR_MIPMAP_LINEAR);
}

// Releases before it loads, so that the pages of two scenes are never in memory together.
void Painter::KeepNeededPages() {
  textures_.resize(size_t(Pages::Count()));
  for (int page = 0; page < Pages::Count(); ++page) {
    GLuint& texture = textures_[size_t(page)];
    if (!texture || Pages::At(page).needed) continue;
    glDeleteTextures(1, &texture);
    texture = 0;
  }
  for (int page = 0; page < Pages::Count(); ++page) {
    if (!textures_[size_t(page)] && Pages::At(page).needed) Load(page);
  }
}
