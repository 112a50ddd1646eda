// Server messages of up to 1 MB, made to be as expensive as possible.

#include <malloc.h>

#include <ctime>
#include <fstream>

#include "engine/device/log.h"
#include "game/clans/popup_clan.h"
#include "game/popups/popup_manager.h"
#include "game/state/config_loader_init.h"
#include "tests/scripted_server.h"

namespace {

#if __has_feature(address_sanitizer)
// Multiplies both limits of ExpectCheap, as the address sanitizer costs time and memory of its
// own.
constexpr int kSlower = 8;
#else
constexpr int kSlower = 1;
#endif

// Processor time instead of time on the clock, so a busy machine or a sleeping wait doesn't count.
double CpuSeconds() { return double(std::clock()) / CLOCKS_PER_SEC; }

// A line of the process's status, in megabytes.
double Memory(const std::string& name) {
  // A line reads like "VmRSS:   123456 kB". std::stod skips the blanks and stops at the unit,
  // which gives 123.456. The result is 0 if no line fits.
  std::ifstream status("/proc/self/status");
  for (std::string line; std::getline(status, line);) {
    if (line.starts_with(name)) return std::stod(line.substr(name.size())) / 1000;
  }
  return 0;
}

// The count must be at least 1: it is unsigned and lowered before the comparison, so 0 would wrap
// around. ListOf(3, "0") gives [0,0,0].
std::string ListOf(size_t count, const std::string& entry) {
  std::string list = "[" + entry;
  while (--count > 0) list += ',' + entry;
  return list + ']';
}

class HeavyMessageTest : public OnlinePlay {
 protected:
  ~HeavyMessageTest() override { Log::SetOutput(true); }

  void ExpectCheap(const std::string& event, const std::string& fields) {
    SCOPED_TRACE(event + ' ' + fields.substr(0, 60));
    // Returns freed memory to the system first. Otherwise this message could reuse what an earlier
    // one left behind, and its cost wouldn't show.
    malloc_trim(0);
    std::ofstream("/proc/self/clear_refs") << 5;  // the peak begins anew
    const double memory = Memory("VmRSS:"), time = CpuSeconds();
    server.PushPacket("42[\"" + event + "\"," + fields + ']');
    hand.Wait(0.05);
    EXPECT_LT(CpuSeconds() - time, kSlower);
    // Compares the peak, so memory that was freed again before the wait ended counts too.
    EXPECT_LT(Memory("VmHWM:") - memory, 100 * kSlower);
  }
};

TEST_F(HeavyMessageTest, NoneCostsMoreThanASecondOrAHundredMegabytes) {
  // 300,000 entries of {} make a text of 900,001 bytes.
  constexpr size_t kRefused = 300'000, kAccepted = 4900;  // entries
  ConfigLoaderInit::Instance();
  Open("Popups");
  GoOnline();
  PopupManager::Instance()->ShowClanPopup();
  PopupClan::Instance()->bMyClan();
  Log::SetOutput(false);
  for (size_t count : {kRefused, kAccepted}) {
    const std::string empties = ListOf(count, "{}");
    ExpectCheap("mega_tournament_info", R"({"configRewards": )" + empties + '}');
    ExpectCheap("mega_tournament_info", R"({"info": {"rewards": )" + empties + "}}");
    ExpectCheap("tormek_mail", R"({"listMailbox": )" + empties + '}');
    ExpectCheap("my_clan", R"({"info": {"members": )" + empties + "}}");
  }
  EXPECT_TRUE(Logged("dropped the server message \"tormek_mail\": its lists are too long"));
  // Within a JSON text the brackets are mere characters and open no lists.
  const std::string text(900'000, '[');
  ExpectCheap("my_clan", R"({"info": {"name": ")" + text + "\"}}");
  for (int times = 0; times < 6; ++times) {  // mails are kept
    ExpectCheap("tormek_mail", R"({"listMailbox": [{"items": [{}], "message": ")" + text + "\"}]}");
    ExpectCheap("tormek_mail", R"({"listMailbox": )" + ListOf(2400, R"({"items": [{}]})") + '}');
  }
  ExpectCheap("toast_message", R"({"message": ")" + text + "\"}");
  // JSON within a text, so the long list goes through the parser twice: first as a text, then as
  // 450,000 numbers.
  ExpectCheap("force_update", R"({"data": "{\"starsNormal\": )" + ListOf(450'000, "0") + "}\"}");
}

}  // namespace
