#include "engine/draw/image_file.h"

#include <gtest/gtest.h>
#include <png.h>
#include <sys/resource.h>

#include <cstdio>  // jpeglib.h needs FILE
// clang-format off
#include <jpeglib.h>
// clang-format on

namespace {

constexpr int kLargestSide = 64;

// An interlaced grey image, eight pixels high, with this many compressed texts of 4 MB each before its pixels.
std::string GreyPng(int width, int texts = 0) {
  std::string file;
  png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
  png_infop info = png_create_info_struct(png);
  auto append = [](png_structp png, png_bytep bytes, size_t count) {
    static_cast<std::string*>(png_get_io_ptr(png))->append(reinterpret_cast<char*>(bytes), count);
  };
  png_set_write_fn(png, &file, append, [](png_structp) {});
  png_set_IHDR(png, info, png_uint_32(width), 8, 8, PNG_COLOR_TYPE_GRAY, PNG_INTERLACE_ADAM7, 0, 0);
  std::string key = "Comment", words(texts ? 4'000'000 : 0, 'a');
  png_text text{PNG_TEXT_COMPRESSION_zTXt, key.data(), words.data()};
  if (texts) png_set_text(png, info, &text, 1);
  std::vector<png_byte> row(size_t(width), 0x80);
  std::vector<png_bytep> rows(8, row.data());
  png_set_rows(png, info, rows.data());
  png_write_png(png, info, PNG_TRANSFORM_IDENTITY, nullptr);
  png_destroy_write_struct(&png, &info);
  if (!texts) return file;
  size_t begin = file.find("zTXt") - 4;
  std::string chunk = file.substr(begin, file.find("IDAT") - 4 - begin);
  while (--texts) file.insert(begin, chunk);
  return file;
}

// A progressive grey image, eight pixels high, whose last scan is repeated this many times.
std::string GreyJpeg(int width, int extraScans = 0) {
  jpeg_compress_struct jpeg;
  jpeg_error_mgr errors;
  jpeg.err = jpeg_std_error(&errors);
  jpeg_create_compress(&jpeg);
  unsigned char* bytes = nullptr;
  unsigned long size = 0;
  jpeg_mem_dest(&jpeg, &bytes, &size);
  jpeg.image_width = JDIMENSION(width), jpeg.image_height = 8;
  jpeg.input_components = 1, jpeg.in_color_space = JCS_GRAYSCALE;
  jpeg_set_defaults(&jpeg);
  jpeg_simple_progression(&jpeg);
  jpeg_start_compress(&jpeg, true);
  std::vector<JSAMPLE> pixels(size_t(width), 0x80);
  for (JSAMPROW row = pixels.data(); jpeg.next_scanline < 8;) jpeg_write_scanlines(&jpeg, &row, 1);
  jpeg_finish_compress(&jpeg);
  std::string file(reinterpret_cast<char*>(bytes), size);
  jpeg_destroy_compress(&jpeg);
  free(bytes);
  size_t begin = file.rfind("\xff\xda");
  std::string scan = file.substr(begin, file.size() - 2 - begin);
  while (extraScans--) file.insert(begin, scan);
  return file;
}

TEST(ImageFileTest, DecodesPngAndJpeg) {
  for (const std::string& file : {GreyPng(kLargestSide), GreyJpeg(kLargestSide), GreyJpeg(kLargestSide, 5)}) {
    std::optional<DecodedImage> image = DecodeImage(file, kLargestSide);
    ASSERT_TRUE(image);
    EXPECT_EQ(std::pair(image->width, image->height), std::pair(kLargestSide, 8));
    EXPECT_EQ(std::vector(image->pixels.end() - 4, image->pixels.end()),
              (std::vector<uint8_t>{0x80, 0x80, 0x80, 0xff}));
  }
}

TEST(ImageFileTest, RefusesBrokenAndCostlyFiles) {
  const std::string emptyChunk("\0\0\0\0teSt\0\0\0\0", 12), png = GreyPng(8);
  const std::pair<const char*, std::string> cases[] = {
      {"wide PNG", GreyPng(kLargestSide + 1)},
      {"wide PNG with a chunk before its header", GreyPng(kLargestSide + 1).insert(8, emptyChunk)},
      {"truncated PNG", png.substr(0, png.size() - 20)},
      {"wide JPEG", GreyJpeg(kLargestSide + 1)},
      {"wide JPEG with a marker that has no length", GreyJpeg(kLargestSide + 1).insert(2, "\xff\x01")},
      {"JPEG of many scans", GreyJpeg(8, 9000)},
      {"truncated JPEG", GreyJpeg(8).substr(0, 20)},
      {"another format", "<svg/>"},
      {"empty", ""},
  };
  for (const auto& [name, file] : cases) EXPECT_FALSE(DecodeImage(file, kLargestSide)) << name;
}

TEST(ImageFileTest, DoesNotInflateTexts) {
  auto peakMegabytes = [] {
    rusage usage;
    getrusage(RUSAGE_SELF, &usage);
    return usage.ru_maxrss / 1024;
  };
  std::string file = GreyPng(16, 200);
  long before = peakMegabytes();
  EXPECT_TRUE(DecodeImage(file, kLargestSide));
  EXPECT_LT(peakMegabytes() - before, 100);
}

}  // namespace
