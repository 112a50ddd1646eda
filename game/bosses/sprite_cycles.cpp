#include <string>
#include <vector>

#include "engine/draw/tinted.h"
#include "engine/object/behaviour.h"

// Shows eight frames in a loop on some parts of a boss's body, in real time. Several bosses ask for the same frame
// names, so `atlas` says whose are meant: "medusa" makes "medusa/Boss7_Body_Idle_3". A part that the template lacks is
// skipped.
class BossSpriteCycle : public Behaviour {
 public:
  struct Part {
    const char* name;    // of an object below
    const char* prefix;  // of its frames' names
    int first = 0;       // the number of the first frame
  };

  BossSpriteCycle(float secondsPerFrame, std::vector<Part> parts)
      : secondsPerFrame_(secondsPerFrame), parts_(std::move(parts)) {}
  void OnEnabled() override { Start(StartAnimation()); }

  FIELDS(atlas)

 private:
  Routine StartAnimation() {
    constexpr int kFrames = 8;
    for (int frame = 0;; frame = (frame + 1) % kFrames) {
      for (const Part& part : parts_) {
        auto sprite = object().FindPart<Tinted>(part.name);
        if (sprite) sprite->SetPicture(atlas + '/' + part.prefix + std::to_string(part.first + frame));
      }
      co_await RealSeconds(secondsPerFrame_);
    }
  }

  std::string atlas;
  float secondsPerFrame_;
  std::vector<Part> parts_;
};

#define SPRITE_CYCLE(Name, secondsPerFrame, ...)                \
  struct Name : BossSpriteCycle {                               \
    Name() : BossSpriteCycle(secondsPerFrame, {__VA_ARGS__}) {} \
  };                                                            \
  COMPONENT(Name)

// clang-format off
SPRITE_CYCLE(Boss4, 0.06f, {"sDau", "Boss4_dau_Idle_"}, {"sBung", "Boss4_bung_Idle_"},
                           {"sCangTrai", "Boss4_wp_l_Idle_"}, {"sCangPhai", "Boss4_wp_l_Idle_"})
SPRITE_CYCLE(Boss5, 0.1f, {"sDau", "Boss5_Body_Idle_"}, {"sDuoi", "Boss5_Duoi_Idle_"},
                          {"sSungTrai", "Boss5_minigun_Idle_"}, {"sSungPhai", "Boss5_minigun_Idle_"},
                          {"sLazeTrai", "Boss5_Gun_Idle_"}, {"sLazePhai", "Boss5_Gun_Idle_"})
SPRITE_CYCLE(Boss7, 0.1f, {"sDau", "Boss7_Body_Idle_"}, {"sSungTrai", "Gun1_Idle", 1}, {"sSungPhai", "Gun1_Idle", 1})
SPRITE_CYCLE(Boss8, 0.1f, {"sDau", "Body_Idle_"})
SPRITE_CYCLE(Boss9, 0.1f, {"sDau", "Boss7_Body_Idle_"}, {"sSungTrai", "Gun1_Idle", 1}, {"sSungPhai", "Gun1_Idle", 1})
SPRITE_CYCLE(Boss10, 0.1f, {"sDau", "Boss9_Idle_"})
// clang-format on
