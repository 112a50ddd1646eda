#include <gtest/gtest.h>

#include <algorithm>

#include "engine/data/content.h"
#include "engine/device/device.h"
#include "engine/object/engine.h"
#include "engine/sound/mixer.h"
#include "engine/sound/ogg_file.h"
#include "engine/sound/sounds.h"

namespace {

TEST(SoundsTest, DropEffectsThatComeTooOften) {
  struct Start {
    double after;  // seconds since the one before
    const char* effect;
  };
  struct Case {
    const char* name;
    std::vector<Start> starts;
    std::vector<std::pair<const char*, int>> heard;
  };
  const Case cases[] = {
      {"the same again needs a moment", {{0, "enemy_die"}, {0.04, "enemy_die"}}, {{"enemy_die", 1}}},
      {"three of an answer",
       {{0, "enemy_die"}, {0.05, "enemy_die"}, {0.05, "enemy_die"}, {0.05, "enemy_die"}},
       {{"enemy_die", 3}}},
      {"a quieter note is lost in a louder one",
       {{0, "coin_big"}, {0.05, "coin_small"}},
       {{"coin_big", 1}, {"coin_small", 0}}},
      {"a louder note may follow at once", {{0, "coin_small"}, {0, "coin_big"}}, {{"coin_big", 1}, {"coin_small", 1}}},
      {"explosions sound over notes", {{0, "coin_big"}, {0, "enemy_die"}}, {{"coin_big", 1}, {"enemy_die", 1}}},
      {"one moment in all", {{0, "player_die"}, {0.1, "game_lose"}}, {{"player_die", 0}, {"game_lose", 1}}},
      {"a moment has the stage",
       {{0, "enemy_die"}, {0, "coin_big"}, {0, "boss_die"}, {0.1, "player_shot"}},
       {{"enemy_die", 0}, {"coin_big", 1}, {"boss_die", 1}, {"player_shot", 0}}},
      {"sounds end", {{0, "boss_die"}, {9, "player_shot"}}, {{"boss_die", 0}, {"player_shot", 1}}},
  };
  for (const Case& each : cases) {
    Engine engine;
    for (const Start& start : each.starts) {
      engine.Frame(start.after);
      Sounds::Play(start.effect);
    }
    for (auto [effect, count] : each.heard) EXPECT_EQ(Sounds::Count(effect), count) << each.name << ": " << effect;
  }
}

TEST(SoundsTest, PlaysOnePieceAtATime) {
  Engine engine;
  Device::Take();
  Sounds::PlayMusic("home");
  Sounds::PlayMusic("home");
  Sounds::PlayMusic("fight");
  Sounds::StopMusic("home");
  EXPECT_EQ(Sounds::Music(), "fight");
  Sounds::StopMusic("fight");
  EXPECT_EQ(Sounds::Music(), "");
  EXPECT_EQ(Device::Take("music"), (std::vector<std::string>{"music home", "music fight"}));
}

TEST(SoundsTest, DropEffectsInTheBackground) {
  Engine engine;
  Sounds::Play("coin_big");
  engine.Pause(true);
  Sounds::Play("enemy_die");
  engine.Pause(false);
  EXPECT_EQ(Sounds::Count("coin_big"), 1);
  EXPECT_EQ(Sounds::Count("enemy_die"), 0);
}

// Every sample of a clip has the same value, so that the output tells which ones are heard.
struct Even {
  Even(int16_t value, long length) : samples(size_t(2 * length), value) {
    clip.samples = samples.data();
    clip.length = length;
    clip.ready = true;
  }
  std::vector<int16_t> samples;
  SoundClip clip;
};

class EvenMusic : public MusicLoop {
 public:
  explicit EvenMusic(int16_t value) : value_(value) {}
  Sample Next() override { return ++taken_, Sample{value_, value_}; }
  long Position() const override { return taken_; }

 private:
  int16_t value_;
  long taken_ = 0;
};

TEST(MixerTest, ChangesTheMusicOnTheBarLine) {
  Mixer mixer;
  constexpr long kBar = 30000;
  Even blast(100, 40000);
  auto heardAfter = [&](int count) {
    std::vector<int16_t> out(size_t(2 * count));
    mixer.Render(out.data(), count);
    return out.back();
  };
  mixer.PlayMusic(std::make_unique<EvenMusic>(1000));
  EXPECT_EQ(heardAfter(5 * kBar - 10000), 500);  // music is at half its loudness
  mixer.PlayMusic(std::make_unique<EvenMusic>(8000), kBar);
  EXPECT_EQ(heardAfter(10000), 500);
  EXPECT_GT(heardAfter(10), 500);
  EXPECT_EQ(heardAfter(10000), 4000);
  mixer.Play(blast.clip, 1, true);
  EXPECT_EQ(heardAfter(20000), 1100);
  EXPECT_EQ(heardAfter(70000), 4000);
  mixer.StopMusic();
  EXPECT_EQ(heardAfter(10000), 0);
}

TEST(OggFileTest, DecodesEveryEffectWithoutClicks) {
  for (const std::string& name : Content::List("sounds/effects", ".ogg")) {
    std::vector<int16_t> samples = DecodeOgg(Content::Find("sounds/effects/" + name + ".ogg"));
    ASSERT_GT(samples.size(), 1000u) << name;
    EXPECT_GT(*std::max_element(samples.begin(), samples.end()), 1000) << name;
    EXPECT_LT(std::abs(samples.back()), 500) << name;
  }
  EXPECT_THROW(DecodeOgg(Content::Find("sounds/sounds.json")), DataError);
}

TEST(OggFileTest, StartsEachPieceAgainAtItsEnd) {
  for (const std::string& name : Content::List("sounds/music", ".ogg")) {
    auto loop = OpenOggLoop(Content::Find("sounds/music/" + name + ".ogg"));
    auto second = [&] {
      std::vector<int16_t> samples;
      while (loop->Position() < Mixer::kRate) samples.push_back(loop->Next().left);
      return samples;
    };
    loop->Next();
    std::vector<int16_t> first = second();
    EXPECT_GT(*std::max_element(first.begin(), first.end()), 1000) << name;
    for (int left = 600 * Mixer::kRate; loop->Position() != 1; --left) {
      ASSERT_GT(left, 0) << name << " doesn't start again";
      loop->Next();
    }
    EXPECT_TRUE(second() == first) << name;
  }
  EXPECT_THROW(OpenOggLoop(Content::Find("sounds/sounds.json")), DataError);
}

}  // namespace
