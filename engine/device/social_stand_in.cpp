/*
 * Plays a social network and a game service out of a list of made-up users. Log-ins and link
 * shares go through Offer, which either shows a sheet or lets the `answer` setting decide; the
 * choice then passes through Later, so callbacks run after a delay and not inside the call.
 * Queries skip the sheet and go straight to Later. A set sheet_ means that a question is open, and
 * new ones are dropped meanwhile. The user's id is kept in a file, from which OnCreated reopens
 * the session.
 */
#include "engine/device/social_stand_in.h"

#include <algorithm>

#include "engine/data/check.h"
#include "engine/data/content.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/device/log.h"
#include "engine/input/input.h"
#include "engine/object/template.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/texture.h"

COMPONENT(SocialStandIn)

namespace {

constexpr double kNetworkDelay = 0.2;  // seconds until any answer
constexpr const char* kNoRealNetwork = "This is a test. No real network is reached.";
constexpr const char* kTakesOver = "\nIf this user has an account in the game, it replaces yours.";

std::vector<SocialStandIn::User> ReadUsers() {
  return FromJson<std::vector<SocialStandIn::User>>(*Content::ReadJson("social/users.json"));
}

// Registers the check while the program starts. A DataError from the list goes into the report, so
// it doesn't end the check.
const bool usersChecked = ContentCheck::Add([](const ContentCheck::Report& report) {
  try {
    ReadUsers();
  } catch (const DataError& error) {
    report(std::string("social/users.json: ") + error.what());
  }
});

std::string SessionFile() { return Folders::Data() + "/social-session"; }

// Whether a query such as "/me?fields=name,picture.width(135)" asks for this field.
bool AsksFor(const std::string& query, const std::string& field) {
  // A field counts only right behind "=" or ",", and just its beginning is compared: "picture" is
  // found in "/me?fields=name,picture.width(135)", but "width" isn't, since a dot precedes it.
  for (char before : {'=', ','}) {
    if (query.find(before + field) != query.npos) return true;
  }
  return false;
}

std::string Describe(const SocialStandIn::User& user, const std::string& query) {
  // The id is part of the answer even if the query doesn't ask for it; the other fields are added
  // on request.
  Json::Object answer{{"id", user.id}};
  if (AsksFor(query, "name")) answer.push_back({"name", user.name});
  if (AsksFor(query, "picture"))
    answer.push_back({"picture", Json::Object{{"data", Json::Object{{"url", user.picture}, {"width", 135}}}}});
  if (AsksFor(query, "friends")) answer.push_back({"friends", Json::Object{{"data", WriteJson(user.friends)}}});
  return Json(answer).Dump();
}

}  // namespace

const std::vector<SocialStandIn::User>& SocialStandIn::Users() {
  // Read at the first call and kept for the whole run, so iterators from separate calls can be
  // compared. If reading throws, the next call tries again.
  static const std::vector<User> users = ReadUsers();
  return users;
}

Ref<SocialNetwork> SocialNetwork::Instance() { return SocialStandIn::Instance(); }

Ref<SocialStandIn> SocialStandIn::Instance() {
  static Ref<SocialStandIn> instance;
  if (instance) return instance;
  // If no object can be made, the caller gets an empty Ref and the next call tries again.
  if (Ref<SceneObject> made = SceneObject::Make("SocialNetwork")) instance = made->Add<SocialStandIn>();
  return instance;
}

void SocialStandIn::OnCreated() {
  object().KeepAcrossScenes();
  // LogOut leaves an empty file, which counts as nobody. Permissions aren't saved, so a restored
  // session has none, and an id that is missing from the list opens no session.
  if (auto user = Files::Read(SessionFile()); user && !user->empty()) OpenSession(*user, {});
  Start(Connect());
}

Routine SocialStandIn::Connect() {
  // The wait lets whoever called Instance() first add a handler to onReady. ready_ is set before
  // the event, so that handlers already see ready() as true.
  co_await NextFrame();
  ready_ = true;
  onReady();
}

// Takes the function by value: the coroutine needs its own copy, because the caller's is gone when
// the wait ends.
Routine SocialStandIn::Later(std::function<void()> answer) {
  co_await RealSeconds(kNetworkDelay);
  answer();
}

// ---- the sheet

void SocialStandIn::Offer(const std::string& title, const std::string& notice, const std::vector<std::string>& buttons,
                          Choice choose) {
  // A dropped request gets no answer at all: `choose` isn't called, not even with a cancellation.
  if (sheet_ || answer == Answer::Stall) return;
  if (answer == Answer::Ask) {
    choose_ = std::move(choose);
    return ShowSheet(title, notice, buttons);
  }
  // `answer` is read now, so changing it during the delay doesn't affect this request. Agree picks
  // button 0, which is the first user or "Share"; Cancel picks none.
  Start(Later([choose = std::move(choose), agrees = answer == Answer::Agree] {
    choose(agrees ? std::optional<size_t>(0) : std::nullopt);
  }));
}

void SocialStandIn::ShowSheet(const std::string& title, const std::string& notice,
                              const std::vector<std::string>& buttons) {
  onHideGame(true);
  sheet_ = Instantiate("device/social_sheet", &object());
  sheet_->FindPart<Label>("title")->SetText(title);
  sheet_->FindPart<Label>("notice")->SetText(notice);
  Ref<SceneObject> list = sheet_->FindBelow("choices");
  // The template brings a fixed set of buttons. With two names, children 0 and 1 get words and a
  // handler, and the rest are switched off.
  for (int i = 0; i < list->childCount(); ++i) {
    Ref<SceneObject> button = list->child(i);
    button->SetActive(size_t(i) < buttons.size());
    if (!button->active()) continue;
    button->FindPart<Label>("words")->SetText(buttons[size_t(i)]);
    // `i` is captured by value, since the tap comes long after the loop has ended.
    button->Get<Button>()->onClick.Add(this, [this, i] { Choose(size_t(i)); });
  }
  sheet_->FindPart<Button>("cancel")->onClick.Add(this, [this] { Choose({}); });
  Input::CaptureBack(sheet_);
}

// The back key cancels the sheet, and doesn't reach the game behind it.
void SocialStandIn::OnFrame() {
  if (sheet_ && Input::CapturedBackPressed()) Choose({});
}

void SocialStandIn::Choose(std::optional<size_t> button) {
  // A tap and the back key may both arrive before the destroyed sheet is gone; the second finds
  // sheet_ empty and does nothing.
  if (!sheet_) return;
  sheet_->Destroy();
  sheet_ = {};
  onHideGame(false);
  // choose_ is emptied here and travels with the delayed answer. A new sheet opened during the
  // delay can therefore set its own choice without disturbing this one.
  Start(Later([choose = std::exchange(choose_, {}), button] { choose(button); }));
}

// ---- the network

void SocialStandIn::OpenSession(const std::string& userId, std::vector<std::string> permissions) {
  auto user = std::ranges::find(Users(), userId, &User::id);
  // The token comes from the list. An unknown id leaves session_ as it was.
  if (user != Users().end()) session_ = Session{userId, user->token, std::move(permissions)};
}

void SocialStandIn::LogIn(const std::vector<std::string>& permissions, std::function<void(const std::string&)> then) {
  Device::Note("social log in");
  std::vector<std::string> names;
  for (const User& user : Users()) names.push_back(user.name);
  // The buttons follow the order of Users(), so the number of the tapped button is also the user's
  // index.
  Offer("Log in to the test network as", std::string(kNoRealNetwork) + kTakesOver, names,
        [this, permissions, then = std::move(then)](std::optional<size_t> chosen) {
          if (!chosen) return then("cancelled");
          OpenSession(Users().at(*chosen).id, permissions);
          // The session is open and saved before `then` runs, so the callback can use session() at
          // once. A cancelled log-in leaves an earlier session alone.
          Files::Replace(SessionFile(), session_->userId);
          then("");
        });
}

void SocialStandIn::LogOut() {
  Device::Note("social log out");
  session_.reset();
  Files::Replace(SessionFile(), "");
}

void SocialStandIn::Query(const std::string& query, std::function<void(const Reply&)> then) {
  Device::Note("social query " + query);
  // Session and `reachable` are looked up when the delay ends, not at the call: a log-out in
  // between gives "nobody is logged in". The answer describes the logged-in user, whatever path
  // the query names.
  Start(Later([this, query, then = std::move(then)] {
    auto user =
        std::ranges::find_if(Users(), [&](const User& each) { return session_ && each.id == session_->userId; });
    if (!reachable) return then({.error = "the network can't be reached"});
    if (user == Users().end()) return then({.error = "nobody is logged in"});
    then({.text = Describe(*user, query)});
  }));
}

void SocialStandIn::ShareLink(const std::string& address, std::function<void(const Shared&)> then) {
  Device::Note("social share " + address);
  Offer("Share this page?", address + "\n" + kNoRealNetwork, {"Share"},
        [this, then = std::move(then)](std::optional<size_t> chosen) {
          if (!chosen) return then({.cancelled = true});
          // Both `reachable` and postId are read when the answer is due, so a change made while
          // the sheet is open still counts.
          then({.error = reachable ? "" : "the network can't be reached", .postId = postId});
        });
}

void SocialStandIn::SharePicture(const std::string& file, const std::string& link) {
  Device::Note("social picture " + file + " " + link);
  // ShowSheet itself doesn't look for an open sheet, so that is checked here. Without Ask there is
  // nobody to close the sheet, and none is shown.
  if (sheet_ || answer != Answer::Ask) return;
  // Choose hands choose_ on to be called, and calling an empty std::function would throw. This one
  // does nothing.
  choose_ = [](std::optional<size_t>) {};
  ShowSheet("Your picture", "It was saved as " + file, {});
  auto picture = sheet_->FindPart<UITexture>("picture");
  picture->SetPhoto(Photo::Decode(Files::Read(file).value_or("")));
  picture->object().SetActive(true);
}

bool SocialStandIn::OpenApp(const std::string& address) {
  Device::Note("open app " + address);
  return false;
}

void SocialStandIn::LogInToGames(std::function<void(bool)> then) {
  std::vector<std::string> names;
  for (const User& user : Users()) names.push_back(user.name);
  Offer("Log in to the test game service as", kNoRealNetwork, names,
        [this, then = std::move(then)](std::optional<size_t> chosen) {
          // The game player is separate from the session and isn't saved. User "7" becomes player
          // "G:7"; a cancelled log-in keeps the previous player.
          if (chosen) gamePlayer_ = {"G:" + Users().at(*chosen).id, Users().at(*chosen).name};
          then(chosen.has_value());
        });
}
