#include "engine/sound/sounds.h"

#include <SDL.h>

#include <algorithm>
#include <cstring>
#include <deque>
#include <memory>
#include <thread>
#include <utility>

#include "engine/data/content.h"
#include "engine/data/fields.h"
#include "engine/data/random.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/device/log.h"
#include "engine/sound/mixer.h"
#include "engine/sound/ogg_file.h"
#include "engine/time/time.h"

namespace {

constexpr double kSameAgain = 0.05, kNextNote = 0.1;  // seconds between two starts
constexpr double kRow = 1;  // seconds of silence after which a run of rising notes starts again
constexpr double kDetune = 0.03;
constexpr double kLongAgo = -1e9;

// ---- content/sounds/sounds.json

struct Role {
  std::string name;
  int atOnce = 1;       // the most voices of each sound
  bool shared = false;  // `atOnce` counts all sounds of the role together
  bool stage = false;   // ducks the music and stops the sounds in `silentBesideMoments`
  std::vector<std::string> sounds;
  FIELDS(name, atOnce, shared, stage, sounds)
};

struct Piece {
  std::string name;
  std::vector<int> bar;  // a bar's length in seconds, as numerator and denominator
  FIELDS(name, bar)

  std::string File() const { return Content::Find("sounds/music/" + name + ".ogg"); }
  long BarLength() const { return bar.size() == 2 ? long(Mixer::kRate) * bar[0] / bar[1] : 0; }
};

struct Rules {
  std::vector<Role> roles;  // from quiet to loud
  std::vector<std::string> notes, rising, silentBesideMoments;
  std::vector<Piece> music;
  FIELDS(roles, notes, rising, silentBesideMoments, music)
};

// ---- the sounds themselves

struct Recording {
  std::string file;
  double seconds = 0;
  std::vector<int16_t> samples;
  SoundClip clip;
};

struct Effect {
  std::string name;
  size_t role = 0;
  bool note = false, rising = false, givesWay = false;
  std::deque<Recording> variants;
  size_t next = 0;
  double last = kLongAgo;  // when it last started
};

struct Heard {
  const Effect* effect;
  double begin, end;
  int voice;
};

// The length of an Ogg Vorbis file: the position that its last page states.
double LengthOf(const std::string& file) {
  std::string bytes = Files::Read(file).value_or("");
  size_t last = bytes.rfind("OggS");
  if (bytes.size() < 44 || last == bytes.npos || last + 14 > bytes.size()) throw DataError(file + " is no sound");
  int64_t position;
  uint32_t rate;
  std::memcpy(&position, &bytes[last + 6], sizeof position);
  std::memcpy(&rate, &bytes[40], sizeof rate);
  return rate ? double(position) / rate : 0;
}

class Player {
 public:
  Player() : rules_(FromJson<Rules>(*Content::ReadJson("sounds/sounds.json"))) {
    auto in = [](const std::vector<std::string>& names, const std::string& name) {
      return std::find(names.begin(), names.end(), name) != names.end();
    };
    for (size_t role = 0; role < rules_.roles.size(); ++role) {
      for (const std::string& name : rules_.roles[role].sounds) {
        Effect& effect = effects_.emplace_back();
        effect.name = name;
        effect.role = role;
        effect.note = in(rules_.notes, name);
        effect.rising = in(rules_.rising, name);
        effect.givesWay = in(rules_.silentBesideMoments, name);
        FindVariants(effect);
      }
    }
    for (const Piece& piece : rules_.music) {
      if (piece.File().empty())
        throw DataError("sounds/sounds.json: there is no file for the music \"" + piece.name + '"');
    }
  }

  ~Player() { CloseDevice(); }

  void OpenDevice() {
    if (device_ || Device::Rehearsing()) return;
    SDL_AudioSpec format{};
    format.freq = Mixer::kRate;
    format.format = AUDIO_S16SYS;
    format.channels = 2;
    format.samples = 1024;
    format.userdata = &mixer;
    format.callback = [](void* mixer, Uint8* out, int size) {
      std::memset(out, 0, size_t(size));
      static_cast<Mixer*>(mixer)->Render(reinterpret_cast<int16_t*>(out), size / 4);
    };
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device_ = SDL_OpenAudioDevice(nullptr, 0, &format, nullptr, 0);
    if (!device_) return Log::Info(std::string("no sound: ") + SDL_GetError());
    SDL_PauseAudioDevice(device_, false);
    if (!piece.empty()) StartMusic(rules_.music[IndexOf(piece)], 0);
    closing_ = false;
    loader_ = std::thread([this] { Load(); });
  }

  void CloseDevice() {
    if (!device_) return;
    closing_ = true;
    loader_.join();
    SDL_CloseAudioDevice(std::exchange(device_, 0));
  }

  void Play(Effect& effect) {
    double now = Time::Real();
    std::erase_if(heard_, [&](const Heard& each) { return each.end <= now; });
    if (!MayStart(effect, now)) return;
    MakeRoom(effect);
    Recording& variant = effect.variants[NextVariant(effect, now)];
    effect.last = now;
    bool audible = device_ && variant.clip.ready;
    int voice = audible ? mixer.Play(variant.clip, Pitch(effect), RoleOf(effect).stage) : 0;
    heard_.push_back({&effect, now, now + variant.seconds, voice});
  }

  template <class Test>
  void FadeOut(Test test) {
    std::erase_if(heard_, [&](const Heard& each) {
      bool out = test(each);
      if (out) mixer.FadeOut(each.voice);
      return out;
    });
  }

  int Count(const Effect& effect) const {
    auto sounds = [&](const Heard& each) { return each.effect == &effect && each.end > Time::Real(); };
    return int(std::count_if(heard_.begin(), heard_.end(), sounds));
  }

  void PlayMusic(const std::string& name) {
    size_t next = IndexOf(name);
    long bar = rules_.music[next].BarLength();
    bool sameMeasure = !piece.empty() && rules_.music[IndexOf(piece)].BarLength() == bar;
    if (device_) StartMusic(rules_.music[next], sameMeasure ? bar : 0);
    piece = name;
  }

  void StopMusic() {
    mixer.StopMusic();
    piece.clear();
  }

  void Reset() {
    CloseDevice();
    mixer.Pause(false);
    StopMusic();
    FadeOut([](const Heard&) { return true; });
    for (Effect& effect : effects_) effect.last = kLongAgo;
  }

  Effect* Find(const std::string& name) {
    for (Effect& effect : effects_) {
      if (effect.name == name) return &effect;
    }
    Log::Error("there is no sound \"" + name + '"');
    return nullptr;
  }

  Mixer mixer;
  std::string piece;

 private:
  static void FindVariants(Effect& effect) {
    auto add = [&](const std::string& name) {
      std::string file = Content::Find("sounds/effects/" + name + ".ogg");
      if (file.empty()) return false;
      Recording& recording = effect.variants.emplace_back();
      recording.file = file;
      recording.seconds = LengthOf(file);
      return true;
    };
    if (add(effect.name)) return;
    for (int k = 1; add(effect.name + '_' + std::to_string(k));) ++k;
    if (effect.variants.empty()) throw DataError("sounds/sounds.json: there is no file for \"" + effect.name + '"');
  }

  void StartMusic(const Piece& next, long bar) try {
    mixer.PlayMusic(OpenOggLoop(next.File()), bar);
  } catch (const DataError& error) {
    Log::Error(error.what());
  }

  const Role& RoleOf(const Effect& effect) const { return rules_.roles[effect.role]; }

  size_t IndexOf(const std::string& name) const {
    for (size_t i = 0; i < rules_.music.size(); ++i) {
      if (rules_.music[i].name == name) return i;
    }
    throw DataError("there is no music \"" + name + '"');
  }

  // Louder sounds may always start over quieter ones. Musical notes must keep a distance, or they would blur.
  bool MayStart(const Effect& effect, double now) const {
    if (now - effect.last < kSameAgain - 1e-6) return false;
    for (const Heard& each : heard_) {
      if (effect.givesWay && RoleOf(*each.effect).stage) return false;
      bool blurs = effect.note && each.effect->note && each.effect->role >= effect.role;
      if (blurs && now - each.begin < kNextNote - 1e-6) return false;
    }
    return true;
  }

  // Stops the oldest voices to make room for this effect.
  void MakeRoom(const Effect& effect) {
    const Role& role = RoleOf(effect);
    if (role.stage) FadeOut([](const Heard& each) { return each.effect->givesWay; });
    auto sharesPlaces = [&](const Heard& each) {
      return role.shared ? each.effect->role == effect.role : each.effect == &effect;
    };
    long over = std::count_if(heard_.begin(), heard_.end(), sharesPlaces) - role.atOnce + 1;
    FadeOut([&](const Heard& each) { return sharesPlaces(each) && over-- > 0; });
  }

  static size_t NextVariant(Effect& effect, double now) {
    if (effect.rising && now - effect.last > kRow) effect.next = 0;
    return effect.next++ % effect.variants.size();
  }

  // Notes stay in tune with the music; the others differ a little each time.
  double Pitch(const Effect& effect) { return effect.note ? 1 : 1 + kDetune * (2 * dice_.Share() - 1); }

  void Load() {
    auto load = [this](Recording& recording) {
      if (closing_ || recording.clip.ready) return;
      try {
        recording.samples = DecodeOgg(recording.file);
      } catch (const DataError& error) {
        return Log::Error(error.what());
      }
      recording.clip.samples = recording.samples.data();
      recording.clip.length = long(recording.samples.size()) / 2;
      recording.clip.ready = true;
    };
    for (Effect& effect : effects_) {
      for (Recording& variant : effect.variants) load(variant);
    }
  }

  Rules rules_;
  std::deque<Effect> effects_;
  std::vector<Heard> heard_;  // oldest first
  Dice dice_;
  SDL_AudioDeviceID device_ = 0;  // 0: closed
  std::atomic<bool> closing_ = false;
  std::thread loader_;
};

std::unique_ptr<Player> player;

Player& Mine() {
  if (!player) player = std::make_unique<Player>();
  return *player;
}

}  // namespace

void Sounds::OpenDevice() { Mine().OpenDevice(); }

void Sounds::Play(const std::string& name) {
  Device::Note("sound " + name);
  if (Effect* effect = Mine().Find(name); effect && !Mine().mixer.paused()) Mine().Play(*effect);
}

void Sounds::Stop(const std::string& name) {
  const Effect* effect = Mine().Find(name);
  Mine().FadeOut([&](const Heard& each) { return each.effect == effect; });
}

int Sounds::Count(const std::string& name) {
  const Effect* effect = Mine().Find(name);
  return effect ? Mine().Count(*effect) : 0;
}

void Sounds::PlayMusic(const std::string& piece) {
  if (piece == Music()) return;
  Device::Note("music " + piece);
  Mine().PlayMusic(piece);
}

void Sounds::StopMusic(const std::string& piece) {
  if (!piece.empty() && piece == Music()) Mine().StopMusic();
}

const std::string& Sounds::Music() { return Mine().piece; }

void Sounds::Pause(bool paused) {
  if (player) player->mixer.Pause(paused);
}

void Sounds::Reset() {
  if (player) player->Reset();
}
