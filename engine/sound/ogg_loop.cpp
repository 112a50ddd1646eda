#include "engine/sound/ogg_loop.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <bit>

#include "engine/data/json.h"

namespace {

class OggLoop : public MusicLoop {
 public:
  explicit OggLoop(const std::string& file) {
    if (ov_fopen(file.c_str(), &ogg_) != 0) throw DataError("can't read the music " + file);
  }
  ~OggLoop() override { ov_clear(&ogg_); }

  bool FitsTheMixer() { return ov_info(&ogg_, -1)->channels == 2 && ov_info(&ogg_, -1)->rate == Mixer::kRate; }

  Sample Next() override {
    if (next_ == count_ && !Decode()) {
      ov_raw_seek(&ogg_, 0);
      position_ = 0;
      if (!Decode()) return {};
    }
    ++position_;
    return buffer_[next_++];
  }
  long Position() const override { return position_; }

 private:
  // Returns false at the end of the file, and where it is damaged.
  bool Decode() {
    constexpr int kBigEndian = std::endian::native == std::endian::big, kSigned = 1;
    long bytes =
        ov_read(&ogg_, reinterpret_cast<char*>(buffer_), sizeof buffer_, kBigEndian, sizeof(int16_t), kSigned, nullptr);
    next_ = 0;
    count_ = bytes > 0 ? size_t(bytes) / sizeof(Sample) : 0;
    return count_ > 0;
  }

  OggVorbis_File ogg_;
  Sample buffer_[1024];
  size_t next_ = 0, count_ = 0;
  long position_ = 0;
};

}  // namespace

std::unique_ptr<MusicLoop> OpenOggLoop(const std::string& file) {
  auto loop = std::make_unique<OggLoop>(file);
  if (!loop->FitsTheMixer()) throw DataError(file + " is not stereo at " + std::to_string(Mixer::kRate) + " Hz");
  return loop;
}
