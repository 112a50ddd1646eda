#pragma once
#include <string>
#include <vector>

#include "engine/data/content.h"
#include "engine/data/fields.h"

// A level as a flat list of spawns, each with a time and a path.
struct LevelData {
  struct Enemy {
    std::string enemy_name;
    float time = 0;  // seconds
    std::string pathStart, number;
    FIELDS(enemy_name, time, pathStart, number)
  };
  std::vector<Enemy> enemies;
  FIELDS(enemies)
};

// Reads and writes such records as JSON text.
struct LevelLoader {
  template <class T>
  static T ParserDataFromJsonString(const std::string& json) {
    return FromJson<T>(Json::Parse(json));
  }
  // Reads a text file under content/, named without its extension.
  template <class T>
  static T ParserDataFromTxtFile(const std::string& from_file_txt) {
    return ParserDataFromJsonString<T>(Content::ReadText(from_file_txt + ".txt"));
  }
  template <class T>
  static std::string ExportDataString(const T& inputDataObj) {
    return WriteJson(inputDataObj).Dump();
  }
};
