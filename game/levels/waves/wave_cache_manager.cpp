/*
 * Plans the waves of a level, builds them ahead of play, stocks the enemy pool and scales hit
 * points. The first frame obtains a plan, creates the first MAX_INIT_WAVE waves from it and
 * preloads the enemies they need. After that, the start of a wave clears away finished ones and,
 * in most modes, creates one more. Creating and starting keep separate positions in the plan,
 * since creation runs ahead; the starting position selects the hit point factor that OnInitEnemy
 * applies.
 */
#include "game/levels/waves/wave_cache_manager.h"

#include <algorithm>
#include <sstream>

#include "engine/data/random.h"
#include "engine/device/log.h"
#include "game/frame/const.h"
#include "game/frame/game_context.h"
#include "game/levels/waves/turn_design.h"
#include "game/state/pvp_data_helper.h"

COMPONENT(WaveCacheManager)

std::unordered_map<Template, int> RandomPoolUtils::CountEnemy(Ref<WaveManager> wave) {
  std::unordered_map<Template, int> count;
  if (!wave) return count;
  for (Ref<TurnDesignPelarqo1>& turn : wave->object().GetAll<TurnDesignPelarqo1>()) {
    std::string name = "Turn: " + turn->object().name().str();
    for (const MiniTurnLevelInGame& step : turn->listMiniTurn) {
      if (!step.enemyPrefab) continue;
      if (step.enemyStartByNumber == step.enemyStartByPosition) {
        Log::Error(name + (step.enemyStartByNumber
                               ? " có cả 2 loại Start By Number và Position, tự động tính theo Number"
                               : " không có Start By Number hay Position"));
      }
      // A step counts as at least 1. With both flags set `number` decides, with neither the
      // offsets do.
      count[step.enemyPrefab] += std::max(step.enemyStartByNumber ? step.number : int(step.startPosition.size()), 1);
    }
  }
  return count;
}

void WaveCacheManager::OnFirstFrame() {
  // OnStartWave creates no waves in this mode, so these 12 are all there are.
  if (GameContext::modeGamePlay == GameContext::ModeGamePlay::ClanWarCollection) MAX_INIT_WAVE = 12;
  InitZigZag();
  sumWave = int(dataForLevel.miniDatas.size());
  // CreateWave takes an index modulo the plan's size, so an empty plan must stop here.
  if (sumWave == 0) return Log::Error(object().Path() + ": there is no wave to play");
  for (int i = 0; i < MAX_INIT_WAVE; ++i) CreateWave();
  // Needs the counts that CreateWave has gathered; waves created later preload nothing.
  FillPools();
  // The level's OnStartWave would come too late for the enemies that spawn at once.
  LevelManager::OnNextWave.Add(this, &WaveCacheManager::OnStartWave);
}

// ---- the plan

std::vector<int> WaveCacheManager::Keys(const ZigZag& stretch) {
  std::vector<int> keys;
  std::istringstream pieces(stretch.zigzag);
  // An empty text gives no keys, but an empty piece, as in "1,,2", makes std::stoi throw.
  for (std::string piece; std::getline(pieces, piece, ',');) keys.push_back(std::stoi(piece));
  return keys;
}

const GOContainer* WaveCacheManager::Container(int difficulty) const {
  for (const GOContainer& each : wavePrefabos) {
    if (each.hardLevel == difficulty) return &each;
  }
  return nullptr;
}

std::string WaveCacheManager::RandomPlan(const std::vector<ZigZag>& stretches,
                                         const std::function<int(int key)>& count) {
  DataForLevel plan;
  for (const ZigZag& stretch : stretches) {
    // Each key is drawn on its own, so a wave can occur more than once in a plan.
    for (int key : Keys(stretch)) plan.miniDatas.push_back({key, Random::Below(count(key))});
  }
  return plan.ToString();
}

std::string WaveCacheManager::GetRandomZigZag() const {
  return RandomPlan(zigZags, [this](int key) {
    const GOContainer* container = Container(key);
    if (!container) throw DataError("no waves have the difficulty " + std::to_string(key));
    return int(container->gos.size());
  });
}

// Both players of a match must get the same waves, even if the plan arrived damaged.
void WaveCacheManager::SetZigZag(const std::string& data) {
  try {
    dataForLevel = DataForLevel::CreateFromData(data);
  } catch (const DataError& error) {
    Log::Error(std::string("the plan of the waves is broken: ") + error.what());
    // Drops the plan of an earlier round, which would otherwise be played on instead of the
    // fallback below.
    dataForLevel.miniDatas.clear();
  }
  if (!dataForLevel.miniDatas.empty()) return;
  Log::Warning("without a plan, the first wave of each difficulty is played");
  for (const ZigZag& stretch : zigZags) {
    // Index 0 involves no chance, so equal stretches give equal plans: "1,1,2" becomes the first
    // wave of 1 twice, then the first of 2.
    for (int key : Keys(stretch)) dataForLevel.miniDatas.push_back({key, 0});
  }
}

void WaveCacheManager::InitZigZag() { SetZigZag(isEndless ? GetRandomZigZag() : PvPDataHelper::GetDataForPvP()); }

// ---- waves ahead of play

void WaveCacheManager::CreateWave() {
  // A later plan may be shorter than sumWave, which is set once: position 9 in a plan of 8 gives
  // entry 1.
  MiniDataForLevel next = dataForLevel.miniDatas[size_t(curWaveIndexForCreating) % dataForLevel.miniDatas.size()];
  const GOContainer* container = Container(next.difficulty);
  if (!container) container = &wavePrefabos.at(0);
  if (next.index < 0 || next.index >= int(container->gos.size())) {
    Log::Warning("difficulty " + std::to_string(next.difficulty) + " has no wave " + std::to_string(next.index));
    next.index = 0;
  }
  Ref<WaveManager> wave =
      Instantiate(container->gos.at(size_t(next.index)), &levelManager->object())->Get<WaveManager>();
  for (const auto& [enemy, count] : RandomPoolUtils::CountEnemy(wave)) {
    // Keeps the largest need of a single wave, not the sum: 5 in one wave and 8 in another give 8.
    numberOfEnemy[enemy] = std::max(numberOfEnemy[enemy], count);
  }
  levelManager->AddWave(wave.Get(), container->waveTime);
  for (Ref<TurnManager>& turn : wave->mTM) turn->OnInitEnemy.Add(this, &WaveCacheManager::OnInitEnemy);
  // The wave is only noted here, because enemies may still exist below it when it ends;
  // RemoveEndedWaves destroys it later.
  wave->OnEndWave.Add(this, [this, wave] { endedWaves_.push_back(wave); });
  if (++curWaveIndexForCreating == sumWave) curWaveIndexForCreating = 0;
}

void WaveCacheManager::FillPools() {
  for (const EnemyPoolInfo& limit : limitOfEnemy) {
    auto found = numberOfEnemy.find(limit.enemy);
    // A need of 40 with a limit of 25 preloads 25; kinds without a limit are preloaded in full.
    if (found != numberOfEnemy.end()) found->second = std::min(found->second, limit.maxQuantity);
  }
  Ref<Pool> pool = Pool::Named(Const::enemyPoolName);
  for (const auto& [enemy, count] : numberOfEnemy) pool->Preload(enemy, count);
}

// The level's first wave is the empty one, so the stretches count from 1.
void WaveCacheManager::OnStartWave(int) {
  if (curWaveIndexForStarting == sumWave) {
    curWaveIndexForStarting = 0;
    // The new plan affects only waves created from now on; those already waiting stay as they are.
    InitZigZag();
  } else {
    ++curWaveIndexForStarting;
  }
  RemoveEndedWaves();
  if (GameContext::modeGamePlay != GameContext::ModeGamePlay::ClanWarCollection) CreateWave();
}

void WaveCacheManager::RemoveEndedWaves() {
  std::erase_if(endedWaves_, [](Ref<WaveManager>& wave) {
    if (!wave) return true;
    // Spawned enemies sit below their turn's object and would be destroyed along with the wave, so
    // it waits for a later wave start.
    if (!wave->object().GetAll<BaseEnemy>(true).empty()) return false;
    wave->object().Destroy();
    return true;
  });
}

// ---- hit points

float WaveCacheManager::GetCurCoeff() const {
  // With "1,1,2" at factor 1 and "2,3" at 1.5, positions up to 3 give 1 and position 4 gives 1.5.
  // Past the last stretch its factor stays, and without stretches it is 1.
  float coeff = zigZags.empty() ? 1 : zigZags[0].coeff;
  int sum = 0;
  for (const ZigZag& stretch : zigZags) {
    if (sum >= curWaveIndexForStarting) break;
    sum += int(Keys(stretch).size());
    coeff = stretch.coeff;
  }
  return coeff;
}

void WaveCacheManager::OnInitEnemy(BaseEnemy& enemy) {
  // emplace stores a value only at an enemy's first use, so factors don't pile up on reuse: 100
  // hit points at 1.5 give 150, and later at 2 give 200, not 300.
  int unscaled = EnemyToDefaultHP.emplace(&enemy, enemy.maxHP).first->second;
  enemy.maxHP = enemy.currentHP = int(float(unscaled) * GetCurCoeff());
}
