#include "engine/ui/font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include <hb-ot.h>
#include <hb.h>

#include <algorithm>
#include <map>
#include <stdexcept>

#include "engine/device/log.h"
#include "engine/draw/canvas.h"
#include "engine/locale/texts.h"
#include "engine/locale/unicode.h"
#include "engine/time/time.h"

namespace {

// A font file, opened when its first letter is needed.
struct Face {
  const char* family;
  bool bold;
  const char* file;
  int index = 0;
  FT_Face drawn = nullptr;
  hb_font_t* shaped = nullptr;

  bool Has(char32_t character) {
    hb_codepoint_t glyph;
    return Open() && hb_font_get_nominal_glyph(shaped, character, &glyph);
  }
  bool Open();
};

constexpr int kScale = 1 << 16;  // HarfBuzz positions are fixed-point numbers with this scale

Face faces[] = {
    {"Play", false, "truetype/play/Play-Regular.ttf"},
    {"Play", true, "truetype/play/Play-Bold.ttf"},
    {"Noto Sans", false, "truetype/noto/NotoSans-Regular.ttf"},
    {"Noto Sans", true, "truetype/noto/NotoSans-Bold.ttf"},
    {"Noto Sans Thai", false, "truetype/noto/NotoSansThai-Regular.ttf"},
    {"Noto Sans Thai", true, "truetype/noto/NotoSansThai-Bold.ttf"},
    {"Noto Sans Arabic", false, "truetype/noto/NotoSansArabic-Regular.ttf"},
    {"Noto Sans Arabic", true, "truetype/noto/NotoSansArabic-Bold.ttf"},
    {"Noto Sans Hebrew", false, "truetype/noto/NotoSansHebrew-Regular.ttf"},
    {"Noto Sans Hebrew", true, "truetype/noto/NotoSansHebrew-Bold.ttf"},
    {"Noto Sans Devanagari", false, "truetype/noto/NotoSansDevanagari-Regular.ttf"},
    {"Noto Sans Devanagari", true, "truetype/noto/NotoSansDevanagari-Bold.ttf"},
    {"Noto Sans CJK SC", false, "opentype/noto/NotoSansCJK-Regular.ttc", 2},
    {"Noto Sans CJK SC", true, "opentype/noto/NotoSansCJK-Bold.ttc", 2},
    {"Noto Sans CJK JP", false, "opentype/noto/NotoSansCJK-Regular.ttc", 0},
    {"Noto Sans CJK JP", true, "opentype/noto/NotoSansCJK-Bold.ttc", 0},
    {"Noto Sans CJK KR", false, "opentype/noto/NotoSansCJK-Regular.ttc", 1},
    {"Noto Sans CJK KR", true, "opentype/noto/NotoSansCJK-Bold.ttc", 1},
    {"Symbola", false, "truetype/ancient-scripts/Symbola_hint.ttf"},  // emoji, in the colour of the text
    {"Symbola", true, "truetype/ancient-scripts/Symbola_hint.ttf"},
};

int generation = 0;

const std::string& LanguageFamily() {
  static std::string language, family;
  if (language != Texts::Language()) {
    language = Texts::Language();
    family = Texts::Find("Font Localization").value_or("Play");
    ++generation;
  }
  return family;
}

FT_Library Library() {
  static FT_Library library = [] {
    FT_Library made = nullptr;
    if (FT_Init_FreeType(&made)) throw std::runtime_error("no text can be drawn: FreeType does not start");
    return made;
  }();
  return library;
}

bool Face::Open() {
  if (!file) return false;
  if (shaped) return true;
  std::string path = std::string("/usr/share/fonts/") + file;
  if (FT_New_Face(Library(), path.c_str(), index, &drawn)) {
    Log::Error("The font " + path + " is missing; ./play installs it");
    file = nullptr;
    return false;
  }
  hb_blob_t* blob = hb_blob_create_from_file(path.c_str());
  hb_face_t* face = hb_face_create(blob, unsigned(index));
  shaped = hb_font_create(face);
  hb_ot_font_set_funcs(shaped);
  hb_font_set_scale(shaped, kScale, kScale);
  hb_face_destroy(face);
  hb_blob_destroy(blob);
  return true;
}

bool IsCjk(const std::string& family) { return family.find("CJK") != family.npos; }

// Joiners and marks of direction take no room and need no font of their own.
bool IsInvisible(char32_t c) { return (c >= 0x200b && c <= 0x200f) || (c >= 0x2060 && c <= 0x2069) || c == 0xfeff; }

// Spaces, digits and punctuation stay in the font of the words around them.
bool IsCommon(char32_t c) { return c < 'A' || (c > 'Z' && c < 'a') || (c > 'z' && c < 0xc0) || IsInvisible(c); }

bool IsLatin(char32_t c) { return c < 0x530 || (c >= 0x1e00 && c < 0x2000); }

void ShapeRun(std::string_view text, size_t begin, size_t end, uint32_t face, bool rightToLeft,
              std::vector<Letter>& letters) {
  static hb_buffer_t* buffer = hb_buffer_create();
  if (!faces[face].Open()) return;
  hb_buffer_reset(buffer);
  hb_buffer_add_utf8(buffer, text.data(), int(text.size()), unsigned(begin), int(end - begin));
  hb_buffer_guess_segment_properties(buffer);
  hb_buffer_set_direction(buffer, rightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
  hb_shape(faces[face].shaped, buffer, nullptr, 0);
  if (rightToLeft) hb_buffer_reverse(buffer);  // HarfBuzz returns visual order, and lines are wrapped in reading order
  unsigned count = 0;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
  for (unsigned i = 0; i < count; ++i) {
    letters.push_back({face, infos[i].codepoint, infos[i].cluster, float(places[i].x_advance) / kScale,
                       Vec2{float(places[i].x_offset), float(places[i].y_offset)} / kScale});
  }
}

}  // namespace

// ---- fonts

const Font& Font::Get(const std::string& family, bool bold) {
  static std::map<std::pair<std::string, bool>, Font> fonts;
  bool known = std::any_of(std::begin(faces), std::end(faces), [&](const Face& face) { return face.family == family; });
  const std::string& first = known ? family : LanguageFamily();
  Font& font = fonts[{first, bold}];
  if (!font.faces_.empty()) return font;
  // Chinese, Japanese and Korean fonts have Latin letters too, but Play's look better.
  auto add = [&](const std::string& wanted) {
    for (uint32_t i = 0; i < std::size(faces); ++i) {
      bool there = std::count(font.faces_.begin(), font.faces_.end(), i);
      if (faces[i].bold == bold && !there && (wanted.empty() || faces[i].family == wanted)) font.faces_.push_back(i);
    }
  };
  if (IsCjk(first)) add("Play");
  add(first);
  add({});
  Face& main = faces[font.faces_[0]];
  if (main.Open()) {
    float unit = main.drawn->units_per_EM;
    font.ascent_ = float(main.drawn->ascender) / unit;
    font.height_ = float(main.drawn->ascender - main.drawn->descender) / unit;
  }
  return font;
}

int Font::Generation() {
  LanguageFamily();
  return generation;
}

std::vector<Letter> Font::Shape(std::string_view text, bool rightToLeft) const {
  // A word half in one font and half in another looks broken, so one missing letter moves all Latin text to the
  // fallback.
  uint32_t latin = faces_[0];
  for (size_t at = 0; at < text.size();) {
    char32_t c = Unicode::Next(text, at);
    if (!IsLatin(c) || IsCommon(c) || faces[latin].Has(c)) continue;
    for (uint32_t face : faces_) {
      if (!faces[face].Has(c)) continue;
      latin = face;
      break;
    }
  }
  auto faceFor = [&](char32_t c) {
    if (IsLatin(c) && faces[latin].Has(c)) return latin;
    for (uint32_t face : faces_) {
      if (faces[face].Has(c)) return face;
    }
    return latin;
  };

  std::vector<Letter> letters;
  letters.reserve(text.size());
  size_t begin = 0;
  uint32_t face = latin;
  for (size_t at = 0; at < text.size();) {
    size_t here = at;
    char32_t c = Unicode::Next(text, at);
    bool stays = IsCommon(c) && face != faces_.back() && faces[face].Has(c);  // the last one has emoji, not words
    uint32_t wanted = IsInvisible(c) || stays ? face : faceFor(c);
    if (wanted == face) continue;
    if (here > begin) ShapeRun(text, begin, here, face, rightToLeft, letters);
    begin = here;
    face = wanted;
  }
  if (begin < text.size()) ShapeRun(text, begin, text.size(), face, rightToLeft, letters);
  return letters;
}

// ---- glyph images

namespace {

constexpr int kPageSize = 1024;
constexpr size_t kPages = 4;  // beyond this many, the least recently used page is cleared

struct GlyphKey {
  uint32_t face, glyph;
  uint16_t size, outline;  // in quarters of a pixel
  uint8_t shift;
  bool operator==(const GlyphKey&) const = default;
};

struct GlyphHash {
  size_t operator()(const GlyphKey& key) const {
    uint64_t mixed = (uint64_t(key.glyph) << 32 | uint64_t(key.size) << 16 | key.outline) * 0x9e3779b97f4a7c15u;
    return size_t((mixed ^ mixed >> 29) + key.face * 977 + key.shift);
  }
};

// A texture page of glyphs, packed in rows.
struct GlyphPage {
  int page;
  long used = 0;
  int x = 1, y = 1, rowHeight = 0;

  bool Place(int width, int height, int& left, int& top) {
    if (x + width + 1 > kPageSize) {
      x = 1;
      y += rowHeight + 1;
      rowHeight = 0;
    }
    if (y + height + 1 > kPageSize || width + 2 > kPageSize) return false;
    left = x, top = y;
    x += width + 1;
    rowHeight = std::max(rowHeight, height);
    return true;
  }
};

std::unordered_map<GlyphKey, GlyphImage, GlyphHash> images;
std::vector<GlyphPage> pages;

GlyphPage& PageWithRoom(int width, int height, int& left, int& top) {
  for (GlyphPage& page : pages) {
    if (page.Place(width, height, left, top)) return page;
  }
  if (pages.size() >= kPages) {
    GlyphPage& oldest = *std::min_element(pages.begin(), pages.end(), [](auto& a, auto& b) { return a.used < b.used; });
    if (oldest.used + 1 < Time::Frame()) {
      std::erase_if(images, [&](const auto& entry) { return entry.second.page == oldest.page; });
      oldest = {oldest.page};
      oldest.Place(width, height, left, top);
      return oldest;
    }
  }
  pages.push_back({Canvas::AddPage(kPageSize, kPageSize)});
  pages.back().Place(width, height, left, top);
  return pages.back();
}

// Rasterises a glyph, or its outline.
FT_Glyph Drawn(const GlyphKey& key) {
  Face& face = faces[key.face];
  if (!face.Open()) return nullptr;
  FT_Set_Char_Size(face.drawn, 0, key.size * 16, 72, 72);
  FT_Glyph glyph = nullptr;
  if (FT_Load_Glyph(face.drawn, key.glyph, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT)) return nullptr;
  if (FT_Get_Glyph(face.drawn->glyph, &glyph)) return nullptr;
  if (key.outline) {
    static FT_Stroker stroker = nullptr;
    if (!stroker) FT_Stroker_New(Library(), &stroker);
    FT_Stroker_Set(stroker, key.outline * 16, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
  }
  FT_Vector shift{key.shift * 16, 0};
  if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &shift, true)) {
    FT_Done_Glyph(glyph);
    return nullptr;
  }
  return glyph;
}

GlyphImage Draw(const GlyphKey& key) {
  FT_Glyph glyph = Drawn(key);
  if (!glyph) return {};
  auto* image = reinterpret_cast<FT_BitmapGlyph>(glyph);
  int width = int(image->bitmap.width), height = int(image->bitmap.rows);
  GlyphImage made;
  if (width && height && width + 2 <= kPageSize && height + 2 <= kPageSize) {
    int left = 0, top = 0;
    made.page = PageWithRoom(width, height, left, top).page;
    std::vector<uint32_t> pixels;
    pixels.reserve(size_t(width) * height);
    for (int y = 0; y < height; ++y) {
      for (int x = 0; x < width; ++x) pixels.push_back(image->bitmap.buffer[y * image->bitmap.pitch + x] * 0x01010101u);
    }
    Canvas::UpdatePage(made.page, left, top, width, height, pixels.data());
    made.low = {float(image->left), float(image->top - height)};
    made.high = {float(image->left + width), float(image->top)};
    made.uv = {Vec2{float(left), float(top + height)} / kPageSize, Vec2{float(left + width), float(top)} / kPageSize};
  }
  FT_Done_Glyph(glyph);
  return made;
}

}  // namespace

const GlyphImage& GlyphFor(uint32_t face, uint32_t glyph, float pixels, int shift, float outline) {
  GlyphKey key{face, glyph, uint16_t(std::lround(pixels * 4)), uint16_t(std::lround(outline * 4)), uint8_t(shift)};
  auto found = images.find(key);
  if (found == images.end()) found = images.emplace(key, Draw(key)).first;
  for (GlyphPage& page : pages) {
    if (page.page == found->second.page) page.used = Time::Frame();
  }
  return found->second;
}
