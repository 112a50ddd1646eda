#include "game/frame/settings.h"

#include "engine/data/content.h"

const Settings& Settings::Get() {
  static const Settings settings = [] {
    bool given = !Content::Find("settings.json").empty();
    return given ? FromJson<Settings>(*Content::ReadJson("settings.json")) : Settings();
  }();
  return settings;
}
