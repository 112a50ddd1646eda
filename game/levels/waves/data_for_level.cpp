/*
 * Turns a wave plan into JSON text and back, logging incoming text before parsing.
 */
#include "game/levels/waves/data_for_level.h"

#include "engine/device/log.h"

std::string DataForLevel::ToString() const { return WriteJson(*this).Dump(); }

DataForLevel DataForLevel::CreateFromData(const std::string& data) {
  Log::Info("DATA: " + data);
  return FromJson<DataForLevel>(Json::Parse(data));
}
