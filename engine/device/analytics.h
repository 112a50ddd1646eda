#pragma once
#include <cstdint>
#include <string>
#include <variant>
#include <vector>

struct Receipt;

// The services that count what players do. A desktop has none, and nothing is sent anywhere: each call is only noted
// for tests (Device::Take), in the form given beside it.

// Events and properties of the player.
class Analytics {
 public:
  struct Parameter {
    std::string name;
    std::variant<int64_t, std::string> value;
  };
  using Parameters = std::vector<Parameter>;

  static void Initialize();
  static bool Initialized();

  // event LevelStart Normal=3 Wave="wave 2"
  static void LogEvent(const std::string& name, const Parameters& parameters = {});
  // property MaxLevel MAX_LEVEL_3
  static void SetUserProperty(const std::string& name, const std::string& value);
};

// The social network's count of what players do in the game.
class SocialAppEvents {
 public:
  // The game has started. Noted as "app activated".
  static void ActivateApp();
  // social event CompleteViewVideo 1.000000
  static void LogEvent(const std::string& name, float valueToSum, const Analytics::Parameters& parameters = {});
  // social purchase 3.493000 USD com.example.game="pack"
  static void LogPurchase(float amount, const std::string& currency, const Analytics::Parameters& parameters);
};

// Tells advertisers which installations lead to purchases and ad views. Notes begin with "attribution ".
class Attribution {
 public:
  static void Initialize(const std::string& appId, const std::string& developerKey);
  // Asks which campaign brought this installation; the answer goes to the scene object of this name.
  static void RequestConversionData(const std::string& receiver);
  static void ReportLaunch();

  static void TrackEvent(const std::string& name, const Analytics::Parameters& values);

  // Has the service check a purchase against the store's public key, and count it if it is genuine.
  static void ValidateReceipt(const std::string& publicKey, const Receipt& receipt, const std::string& price,
                              const std::string& currency);
};
