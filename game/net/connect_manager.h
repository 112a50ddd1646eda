#pragma once
#include <initializer_list>
#include <memory>
#include <string>

#include "engine/data/vec.h"
#include "engine/net/network.h"
#include "engine/object/event.h"
#include "game/frame/singleton.h"

// The channel of a match of two against two: datagrams to and from the match relay, which carry what happens in the
// fight. It knows nothing of the fight itself. That is sent through it, and listens to its events. A datagram may be
// lost, doubled or late.
class ConnectManager : public PersistentSingleton<ConnectManager> {
 public:
  // What the partner's game reports.
  static inline Event<Vec2> OnPartnerMoved;
  static inline Event<int32_t> OnEnemyDied;                   // with its uid
  static inline Event<int32_t, int32_t, int32_t> OnEnemyHit;  // its uid, the hit points left, the damage
  static inline Event<int32_t> OnPartnerSkill;                // CachePvp::TYPE_ACTIVE_SKILL_...
  static inline Event<int32_t> OnPartnerPowerUp;              // with the levels gained
  // What the relay sends, with the scores in the room's order of teams, and what any player does.
  static inline Event<int32_t, int32_t> OnScore;
  static inline Event<int32_t, int32_t> OnPlayerDied;  // the player's code, the lives left

  // Introduces this game to the relay, over a new socket if the old one can't send.
  static void HandShake();

  // Each sends one datagram. None of them fails or waits.
  static void SendPosition(float x, float y);
  static void EnemyDie(int32_t uid, int32_t score, int32_t scoreBonus);
  static void EnemyHp(int32_t uid, int32_t hitPointsLeft, int32_t damage);
  static void ActiveSkill(int32_t type);
  static void PlayerDie(int32_t livesLeft);
  static void AddPowerUp(int32_t amount);
  // The same by the datagram's type; `hp` is the bonus of a dead enemy's score, or the damage of a hit.
  static void SendData(int32_t type, float x, float y, float z, int32_t id, int32_t score, int32_t hp);

  // From a match's room on until the ship has flown in, the server hears of the game's exceptions.
  static void AddListen();
  static void RemoveListen();

  // The same, and counts the match as a failed start of this day unless it is stopped within a minute. A match that was
  // given up, so that there is no room any more, isn't counted.
  static void StartCountDown();
  static void StopCountDown();

  void OnFrame() override;

 private:
  static bool Send(int32_t type, std::initializer_list<int32_t> fields);
  static void Receive(const std::string& datagram);
  static Routine CountFailedStart();

  std::unique_ptr<DatagramSocket> client_;
  RoutineHandle countDownCoroutine_;

  static inline int listener = 0;

  STATICS(OnPartnerMoved, OnEnemyDied, OnEnemyHit, OnPartnerSkill, OnPartnerPowerUp, OnScore, OnPlayerDied, listener)
};
