#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

struct ClanInfo;

// Shows a clan wherever one appears. A layout has those of the widgets below that it wants, each under its name.
class ClanCard : public Behaviour {
 public:
  // The number of members is red for a clan that takes nobody: a full one, or one that has refused the player.
  void Show(const ClanInfo& clan, bool hasRefused = false);

  static constexpr int32_t kEmblems = 16;
  // The picture of an emblem, which counts from 0. An unknown one gives the first.
  static std::string EmblemOf(int32_t avatar);
  // "Closed" or "Open", for ClanInfo::type.
  static std::string TypeOf(int32_t type);

  // What stands before the score and the members: "Score: 4,711". Neither does without a term.
  Term scoreTerm, membersTerm;

  Ref<UISprite> sAvatar;
  Ref<Label> lName, lTotalMember, lScore, lRank, lType, lRequiredLevel;

  FIELDS(scoreTerm, membersTerm, sAvatar, lName, lTotalMember, lScore, lRank, lType, lRequiredLevel)
};
