#pragma once
#include "engine/object/behaviour.h"

// Keeps the label on its object in the player's language: "Label": {}, "Localized": { "term": "victory" }.
class Localized : public Behaviour {
 public:
  void OnCreated() override;

 private:
  // A term that has a text; another one is a fault of the data.
  struct Term {
    std::string name;
    void ReadJson(const Json& json);
  };

  void Show();

  Term term;

  FIELDS(term)
};
