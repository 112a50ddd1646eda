#pragma once
#include <string>

// The `url` of a server's notice says what its yes button does. Its length tells its form:
//
//   1 or 2 characters   an action code, "24"
//   3 or 4              a sale of gems (25) or gold (26) and its pack, "26,3"
//   6 to 8              a card offer (29) or a ship's sale (30), its price tier or discount, and the ship, "30,50,2"
//   5, or more than 8   a link
namespace NoticeActions {

// A video that has to be watched for the notice's rewards. The notice itself runs it.
inline constexpr const char* kVideo = "21";

// Opens what the url names; an unknown code opens nothing. Returns false if the code is malformed.
bool Run(const std::string& url);
// Some codes have an effect even when the player says no.
void Decline(const std::string& url);

}  // namespace NoticeActions
