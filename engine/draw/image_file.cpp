#include "engine/draw/image_file.h"

#include <png.h>

#include <csetjmp>
#include <cstdio>  // jpeglib.h needs FILE
// clang-format off
#include <jpeglib.h>
// clang-format on

// Both libraries report errors with longjmp, which skips destructors. So each reader keeps its state in members, and no
// function between its setjmp and the library has a local variable with a destructor.
namespace {

// Uses libpng's progressive interface: unlike the sequential one, it does not inflate data beyond the last row.
class PngReader {
 public:
  explicit PngReader(DecodedImage& image) : image_(image) {}
  ~PngReader() { png_destroy_read_struct(&png_, &info_, nullptr); }
  PngReader(const PngReader&) = delete;

  bool Read(std::string_view file, int largestSide) {
    if (!info_) return false;
    if (setjmp(png_jmpbuf(png_))) return false;
    png_set_user_limits(png_, png_uint_32(largestSide), png_uint_32(largestSide));
    // Skips every optional chunk except transparency; texts and colour profiles can inflate to any size.
    png_set_keep_unknown_chunks(png_, PNG_HANDLE_CHUNK_NEVER, nullptr, -1);
    png_set_progressive_read_fn(png_, this, OnHeader, OnRow, OnEnd);
    png_process_data(png_, info_, reinterpret_cast<png_bytep>(const_cast<char*>(file.data())), file.size());
    return complete_;
  }

 private:
  static PngReader& Of(png_structp png) { return *static_cast<PngReader*>(png_get_progressive_ptr(png)); }

  static void OnHeader(png_structp png, png_infop info) {
    png_set_expand(png);
    png_set_strip_16(png);
    png_set_gray_to_rgb(png);
    png_set_add_alpha(png, 0xff, PNG_FILLER_AFTER);
    png_set_interlace_handling(png);
    png_read_update_info(png, info);
    DecodedImage& image = Of(png).image_;
    image.width = int(png_get_image_width(png, info));
    image.height = int(png_get_image_height(png, info));
    image.pixels.resize(size_t(image.width) * size_t(image.height) * 4);
  }
  static void OnRow(png_structp png, png_bytep row, png_uint_32 y, int pass) {
    DecodedImage& image = Of(png).image_;
    png_progressive_combine_row(png, &image.pixels[size_t(y) * size_t(image.width) * 4], row);
  }
  static void OnEnd(png_structp png, png_infop) { Of(png).complete_ = true; }
  static void OnError(png_structp png, const char*) { png_longjmp(png, 1); }
  static void OnWarning(png_structp, const char*) {}

  DecodedImage& image_;
  png_structp png_ = png_create_read_struct(PNG_LIBPNG_VER_STRING, nullptr, OnError, OnWarning);
  png_infop info_ = png_create_info_struct(png_);
  bool complete_ = false;
};

class JpegReader {
 public:
  explicit JpegReader(DecodedImage& image) : image_(image) {
    jpeg_.err = jpeg_std_error(&errors_);
    jpeg_.client_data = this;
    errors_.error_exit = OnError;
    errors_.output_message = [](j_common_ptr) {};
    progress_.progress_monitor = OnProgress;
  }
  ~JpegReader() { jpeg_destroy_decompress(&jpeg_); }
  JpegReader(const JpegReader&) = delete;

  bool Read(std::string_view file, int largestSide) {
    if (setjmp(failure_)) return false;
    jpeg_create_decompress(&jpeg_);
    jpeg_.progress = &progress_;
    jpeg_mem_src(&jpeg_, reinterpret_cast<const unsigned char*>(file.data()), file.size());
    jpeg_read_header(&jpeg_, true);
    image_.width = int(jpeg_.image_width);
    image_.height = int(jpeg_.image_height);
    if (image_.width > largestSide || image_.height > largestSide) return false;
    jpeg_.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&jpeg_);
    image_.pixels.resize(size_t(image_.width) * size_t(image_.height) * 4);
    while (jpeg_.output_scanline < jpeg_.output_height) {
      JSAMPROW row = &image_.pixels[size_t(jpeg_.output_scanline) * size_t(image_.width) * 4];
      jpeg_read_scanlines(&jpeg_, &row, 1);
    }
    return true;
  }

 private:
  // A progressive JPEG usually has about ten scans, and each one costs a pass over the whole image.
  static constexpr int kMostScans = 50;

  static JpegReader& Of(j_common_ptr jpeg) { return *static_cast<JpegReader*>(jpeg->client_data); }
  static void OnError(j_common_ptr jpeg) { std::longjmp(Of(jpeg).failure_, 1); }
  static void OnProgress(j_common_ptr jpeg) {
    if (Of(jpeg).jpeg_.input_scan_number > kMostScans) OnError(jpeg);
  }

  DecodedImage& image_;
  jpeg_decompress_struct jpeg_{};
  jpeg_error_mgr errors_{};
  jpeg_progress_mgr progress_{};
  std::jmp_buf failure_;
};

}  // namespace

std::optional<DecodedImage> DecodeImage(std::string_view file, int largestSide) {
  DecodedImage image;
  if (file.starts_with("\x89PNG") && PngReader(image).Read(file, largestSide)) return image;
  if (file.starts_with("\xff\xd8") && JpegReader(image).Read(file, largestSide)) return image;
  return {};
}
