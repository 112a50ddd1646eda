#include "engine/sound/ogg_file.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <bit>

#include "engine/data/json.h"

namespace {

class OggFile {
 public:
  explicit OggFile(const std::string& file) {
    if (ov_fopen(file.c_str(), &ogg_) != 0) throw DataError("can't read the sound " + file);
  }
  ~OggFile() { ov_clear(&ogg_); }
  OggFile(const OggFile&) = delete;

  int Channels() { return ov_info(&ogg_, -1)->channels; }
  bool FitsTheMixer() { return ov_info(&ogg_, -1)->rate == Mixer::kRate; }
  void Rewind() { ov_raw_seek(&ogg_, 0); }

  // Returns the number of values read: 0 at the end of the file, and where it is damaged.
  size_t Read(int16_t* values, size_t most) {
    constexpr int kBigEndian = std::endian::native == std::endian::big, kSigned = 1;
    long bytes = ov_read(&ogg_, reinterpret_cast<char*>(values), int(most * sizeof *values), kBigEndian, sizeof *values,
                         kSigned, nullptr);
    return bytes > 0 ? size_t(bytes) / sizeof *values : 0;
  }

 private:
  OggVorbis_File ogg_;
};

class OggLoop : public MusicLoop {
 public:
  explicit OggLoop(const std::string& file) : ogg_(file) {}

  bool FitsTheMixer() { return ogg_.Channels() == 2 && ogg_.FitsTheMixer(); }

  Sample Next() override {
    if (next_ == count_ && !Decode()) {
      ogg_.Rewind();
      position_ = 0;
      if (!Decode()) return {};
    }
    ++position_;
    next_ += 2;
    return {buffer_[next_ - 2], buffer_[next_ - 1]};
  }
  long Position() const override { return position_; }

 private:
  bool Decode() {
    next_ = 0;
    count_ = ogg_.Read(buffer_, std::size(buffer_));
    return count_ > 0;
  }

  OggFile ogg_;
  int16_t buffer_[2048];
  size_t next_ = 0, count_ = 0;
  long position_ = 0;
};

}  // namespace

std::vector<int16_t> DecodeOgg(const std::string& file) {
  OggFile ogg(file);
  const int channels = ogg.Channels();
  if (channels > 2 || !ogg.FitsTheMixer())
    throw DataError(file + " is not mono or stereo at " + std::to_string(Mixer::kRate) + " Hz");
  std::vector<int16_t> samples;
  int16_t read[2048];
  while (size_t count = ogg.Read(read, std::size(read))) {
    for (size_t i = 0; i < count; ++i) samples.insert(samples.end(), channels == 1 ? 2 : 1, read[i]);
  }
  return samples;
}

std::unique_ptr<MusicLoop> OpenOggLoop(const std::string& file) {
  auto loop = std::make_unique<OggLoop>(file);
  if (!loop->FitsTheMixer()) throw DataError(file + " is not stereo at " + std::to_string(Mixer::kRate) + " Hz");
  return loop;
}
