/*
 * Reads a flight, rejects one that could not be flown, and fits its moves to each enemy of a
 * formation.
 */
#include "game/levels/waves/flight.h"

#include "engine/data/file_of.h"

static const bool flightsChecked = FileOf<Flight>::AddCheck();

bool Flight::Exists(const std::string& name) { return !Content::Find(kFolder + ('/' + name) + ".json").empty(); }

void Flight::ReadJson(const Json& json) {
  ReadKnownFields(json, *this);
  if (!Template::Exists(path)) throw DataError("there is no template " + path);
  if (tweenGoTPoint.empty()) throw DataError("a flight needs a move");
  // The records read here are thrown away: this pass only checks each move's fields and its need
  // for attrSetPath.
  for (const Json& move : json["tweenGoTPoint"].Items()) {
    DataTweenGoToPoint read;
    ReadKnownFields(move, read);
    if ((read.typeTimeShot & DataTweenGoToPoint::SwitchSNP) && attrSetPath.IsNull()) {
      throw DataError("a move switches to another path, but attrSetPath names none");
    }
  }
  if (AttrSetPath exit; !attrSetPath.IsNull()) ReadKnownFields(attrSetPath, exit);
}

std::vector<DataTweenGoToPoint> Flight::MovesFor(Vec2 shift, Vec2 side) const {
  std::vector<DataTweenGoToPoint> moves = tweenGoTPoint;
  for (DataTweenGoToPoint& move : moves) {
    // The shift comes before the mirroring, so x = -3 with shift 1 and side -1 becomes 2. Relative
    // moves are only mirrored. Angles go from a to 180 - a: 45 becomes 135, and 180 becomes 360.
    move.position = (move.isRelative ? move.position : move.position + shift) * side;
    // Facing right is written 360, since 0 means no turn.
    if (side.x < 0 && move.lookBottomComplete > 0)
      move.lookBottomComplete = 360 - Around(move.lookBottomComplete + 180);
  }
  return moves;
}
