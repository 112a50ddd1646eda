#pragma once
#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

#include "game/levels/waves/data_for_level.h"
#include "game/levels/waves/level_manager.h"

// A section of an endless level: one wave for each of its comma-separated difficulty keys, "1,1,2", and a factor on
// their enemies' hit points.
struct ZigZag {
  std::string zigzag;
  float coeff = 1;
  FIELDS(zigzag, coeff)
};

// The waves of one difficulty. With a `waveTime` the next wave starts after that time, else when this one ends.
struct GOContainer {
  float waveTime = -1;  // seconds
  int hardLevel = 0;    // the difficulty key
  std::vector<Template> gos;
  FIELDS(waveTime, hardLevel, gos)
};

namespace Zorvik::RandomPoolUtils {

// How many enemies of each kind the turns of a wave bring.
std::unordered_map<Template, int> CountEnemy(Ref<WaveManager> wave);

}  // namespace Zorvik::RandomPoolUtils

namespace RandomPoolUtils = Zorvik::RandomPoolUtils;

// Keeps an endless level supplied with waves, a few ahead of play. Their order is drawn at random from its stretches,
// or taken from the plan that the players of a match share.
class WaveCacheManager : public Behaviour {
 public:
  // Limits how many instances of an enemy are preloaded.
  struct EnemyPoolInfo {
    Template enemy;
    int maxQuantity = 0;
    FIELDS(enemy, maxQuantity)
  };

  bool isEndless = false;
  Ref<LevelManager> levelManager;
  Template background;  // the sky of a match
  std::vector<ZigZag> zigZags;
  std::vector<GOContainer> wavePrefabos;
  std::vector<EnemyPoolInfo> limitOfEnemy;
  int MAX_INIT_WAVE = 10;

  void OnFirstFrame() override;

  // A new random plan, as text.
  std::string GetRandomZigZag() const;
  // The same for waves that aren't built: `count` tells how many there are of a difficulty.
  static std::string RandomPlan(const std::vector<ZigZag>& stretches, const std::function<int(int key)>& count);
  void SetZigZag(const std::string& data);
  // The factor of the enemies' hit points now.
  float GetCurCoeff() const;

  FIELDS(isEndless, levelManager, background, zigZags, wavePrefabos, limitOfEnemy, MAX_INIT_WAVE)

 private:
  static std::vector<int> Keys(const ZigZag& stretch);
  const GOContainer* Container(int difficulty) const;
  void InitZigZag();
  void CreateWave();
  void FillPools();
  void OnStartWave(int waveIndex);
  void OnInitEnemy(BaseEnemy& enemy);
  void RemoveEndedWaves();

  DataForLevel dataForLevel;
  int sumWave = 0;
  int curWaveIndexForCreating = 0, curWaveIndexForStarting = -1;
  std::unordered_map<Template, int> numberOfEnemy;             // the most that one wave brings
  std::unordered_map<const BaseEnemy*, int> EnemyToDefaultHP;  // of each pooled enemy, before any factor
  std::vector<Ref<WaveManager>> endedWaves_;
};
