#include <gtest/gtest.h>

#include "game/net/event_messages.h"
#include "game/net/login_messages.h"
#include "game/net/report_messages.h"
#include "game/net/shop_messages.h"

namespace {

struct WireSample {
  static constexpr int32_t LIMIT = 9;
  int32_t small = 7;
  int64_t large = 0;
  double share = 0;
  bool flag = false;
  std::string text = "old";
  std::vector<int32_t> numbers{1};
  std::optional<Mp::Pvp::PlayerLevel> rank;
  std::vector<Ticket> tickets;
  FIELDS(LIMIT, small, large, share, flag, text, numbers, rank, tickets)
};

template <class Record>
Record Decoded(const std::string& json) {
  Record record;
  return DictionaryUtils::Decode(record, Json::Parse(json));
}

TEST(Wire, ConvertsWhatFitsAndRefusesTheRest) {
  const struct {
    const char *key, *sent, *read;  // nothing is read when the message is dropped
  } cases[] = {{"small", "2.5", "2"},
               {"small", "3.5", "4"},
               {"small", "-2.6", "-3"},
               {"small", R"(" 12 ")", "12"},
               {"small", "2147483647", "2147483647"},
               {"small", "2147483648"},
               {"small", R"("12 gold")"},
               {"small", "null"},
               {"small", "true"},
               {"small", "[1]"},
               {"large", "106405106405106405", "106405106405106405"},
               {"large", R"("106405106405106405")", "106405106405106405"},
               {"large", "9223372036854775808"},
               {"large", "1e300"},
               {"share", "3", "3.0"},
               {"share", R"("1.5")", "1.5"},
               {"share", R"("nan")"},
               {"flag", "0.5", "true"},
               {"flag", "0", "false"},
               {"flag", "null"},
               {"text", "15", R"("15")"},
               {"text", "null", R"("")"},
               {"text", "{}"},
               {"numbers", R"([4, "5", 6.0])", "[4,5,6]"},
               {"numbers", "[]", "[]"},
               {"numbers", "null"},
               {"rank", R"({"exp": 3})", R"({"code":"BRONZE","name":null,"medal":0,"exp":3,"elo":1000})"},
               {"rank", "null"},
               {"tickets", "[null]"},
               {"LIMIT", "9"}};
  for (const auto& [key, sent, read] : cases) {
    std::string json = std::string("{\"") + key + "\": " + sent + '}';
    if (read)
      EXPECT_EQ(DictionaryUtils::encode(Decoded<WireSample>(json))[key].Dump(), read) << json;
    else
      EXPECT_THROW(Decoded<WireSample>(json), DataError) << json;
  }
}

TEST(Wire, KeepsDefaultsAndIgnoresUnknownKeys) {
  EXPECT_EQ(DictionaryUtils::encode(Decoded<WireSample>(R"({"Small": 1, "other": {}})")).Dump(),
            R"({"LIMIT":9,"small":7,"large":0,"share":0.0,"flag":false,"text":"old","numbers":[1],"tickets":[]})");
  EXPECT_TRUE(Decoded<SCGetRoyaltyPackInfo>(R"({"auto": true})").auto_);
  // The status codes of this message, and the constants of every base, are not on the wire.
  EXPECT_EQ(Decoded<SCSelectLvEventTicket>(R"({"TICKET_IS_EMPTY": 1, "SUCCESS": 1, "ticket": 4})").ticket, 4);
}

TEST(Wire, NamesTheProcessor) {
  for (auto [description, type] :
       {std::pair{"ARMv7 VFPv3 NEON", "armv7"}, {"x86_64", "x86"}, {"ARM64 FP ASIMD", "arm64"}, {"MIPS", "unknown"}}) {
    EXPECT_EQ(CSLoadingTime::ProcessType(description), type);
  }
}

}  // namespace
