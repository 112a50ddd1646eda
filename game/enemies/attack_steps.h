#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/object/type.h"

class EnemyAction2017;

// One step of an enemy's attack: a call of an EnemyChangeAnimation operation, "StartGun(0)", or a number of seconds to
// wait.
struct AttackStep {
  float wait = 0;
  const Operation* operation = nullptr;
  Json argument;

  void ReadJson(const Json& json);
};

// What the steps of an attack mean for each kind of enemy: content/enemies/attack_steps.json.
struct AttackSteps {
  static constexpr const char* kFolder = "enemies";
  using Steps = std::vector<AttackStep>;

  struct Row {
    std::vector<std::string> kinds;
    Steps step1, step2, step3, idle;
    std::optional<Steps> stunned;  // replaces all other steps while its shield core is stunned
    bool practises = false;        // EnemyShootTest makes it attack

    void ReadJson(const Json& json) { ReadKnownFields(json, *this); }
    FIELDS(kinds, step1, step2, step3, idle, stunned, practises)
  };
  std::vector<Row> rows;

  // An enemy kind without a row has no attack steps.
  static const Row& Of(const std::string& kind);
  // Whether the enemy has guns that would never fire, since its kind lacks a row.
  static bool LackedBy(const EnemyAction2017& enemy);
  void ReadJson(const Json& json) { ::ReadJson(json, rows); }
};
