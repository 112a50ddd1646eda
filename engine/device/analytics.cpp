/*
 * Each reporting call becomes one line of text, which Device::Note keeps during a rehearsal and
 * drops otherwise. Calls with parameters go through Described, so their lists look the same behind
 * every prefix. The initialized flag gates nothing here: events are noted whether or not
 * Initialize was called.
 */
#include "engine/device/analytics.h"

#include "engine/device/device.h"
#include "engine/object/statics.h"

namespace {

bool analyticsInitialized = false;
STATICS(analyticsInitialized)

std::string Described(std::string name, const Analytics::Parameters& parameters) {
  for (const auto& [key, value] : parameters) {
    const int64_t* number = std::get_if<int64_t>(&value);
    // get_if gives null when the value holds text, so the other branch can take the string without
    // throwing. The quotes tell text from numbers: 3 is written as Normal=3, but the text "3" as
    // Normal="3".
    name += ' ' + key + '=' + (number ? std::to_string(*number) : '"' + std::get<std::string>(value) + '"');
  }
  return name;
}

}  // namespace

void Analytics::Initialize() { analyticsInitialized = true; }
bool Analytics::Initialized() { return analyticsInitialized; }

void Analytics::LogEvent(const std::string& name, const Parameters& parameters) {
  Device::Note("event " + Described(name, parameters));
}

void Analytics::SetUserProperty(const std::string& name, const std::string& value) {
  Device::Note("property " + name + ' ' + value);
}

void SocialAppEvents::ActivateApp() { Device::Note("app activated"); }

void SocialAppEvents::LogEvent(const std::string& name, float valueToSum, const Analytics::Parameters& parameters) {
  // to_string writes six decimals, so a value of 2.5 is noted as 2.500000, and a test has to look
  // for that form.
  Device::Note("social event " + Described(name + ' ' + std::to_string(valueToSum), parameters));
}

void SocialAppEvents::LogPurchase(float amount, const std::string& currency, const Analytics::Parameters& parameters) {
  Device::Note("social purchase " + Described(std::to_string(amount) + ' ' + currency, parameters));
}

// Keys and receipts are left out of the notes.
void Attribution::Initialize(const std::string& appId, const std::string& developerKey) {
  Device::Note("attribution start " + appId);
}

void Attribution::RequestConversionData(const std::string& receiver) {
  Device::Note("attribution conversion " + receiver);
}

void Attribution::ReportLaunch() { Device::Note("attribution launch"); }

void Attribution::TrackEvent(const std::string& name, const Analytics::Parameters& values) {
  Device::Note("attribution " + Described(name, values));
}

void Attribution::ValidateReceipt(const std::string& publicKey, const Receipt& receipt, const std::string& price,
                                  const std::string& currency) {
  Device::Note("attribution receipt " + price + ' ' + currency);
}
