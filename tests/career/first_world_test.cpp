/*
 * Plays one new career with a fixed seed through world 1, then checks its record for pace, losses,
 * faults and income.
 */
#include "tests/career/career.h"
#include "tests/play.h"

namespace {

class CareerTest : public Play {};

TEST_F(CareerTest, ANewPlayerWinsTheFirstWorldAndEarnsThePredictedShip) {
  Career career(engine, 1);
  career.onFlight = [](const std::string& level, const Flight& flight) {
    // Lost flights may have any length; a won one must last between 45 and 150 seconds.
    EXPECT_TRUE(!flight.won || (flight.seconds > 45 && flight.seconds < 150))
        << level << ": " << flight.seconds << " s";
  };
  WorldRecord record = career.PlayWorld(1);
  EXPECT_LE(record.livesLost, 5);
  for (const std::string& fault : record.Faults()) ADD_FAILURE() << fault;
  EXPECT_GE(record.extrasWon, 1);
  for (const char* source : {"pick-ups", "first clears", "star chests", "quests", "achievements", "calendars"})
    EXPECT_GT(record.income[source].gold, 0) << source;
}

}  // namespace
