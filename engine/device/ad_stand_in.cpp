/*
 * Stands in for an ad network with a card shown in the game. Show puts up the card for one kind of
 * ad and starts Play, which raises the opening events and counts down; the countdown's end, the
 * close button and the back key all lead to Finish, which raises the closing events.
 */
#include "engine/device/ad_stand_in.h"

#include "engine/device/device.h"
#include "engine/input/input.h"
#include "engine/object/template.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"

COMPONENT(AdStandIn)

namespace {

// In the order of AdStandIn::Kind.
constexpr struct {
  const char *note, *title, *hint;
} kAdCards[] = {{"interstitial", "Full-screen ad", "On a phone, an ad would show here."},
                {"video", "Video ad", "Wait for its end to get the reward."},
                {"offerwall", "Wall of offers", "On a phone, offers would be listed here."}};

}  // namespace

Ref<AdService> AdService::Instance() { return AdStandIn::Instance(); }

Ref<AdStandIn> AdStandIn::Instance() {
  static Ref<AdStandIn> instance;
  if (instance) return instance;
  // If no object can be made, the result is empty and the next call tries again.
  if (Ref<SceneObject> made = SceneObject::Make("Ads")) instance = made->Add<AdStandIn>();
  return instance;
}

void AdStandIn::Initialize(const std::string& applicationKey) { Device::Note("ad initialize"); }

void AdStandIn::LoadInterstitial() {
  Device::Note("ad load");
  Start(NextFrameDo([this] { interstitialLoaded_ = true; }));
}

void AdStandIn::ShowInterstitial() {
  // Showing uses up the loaded ad, so each show needs a load before it.
  if (std::exchange(interstitialLoaded_, false)) Show(Kind::Interstitial);
}

void AdStandIn::ShowRewardedVideo() {
  if (videoAvailable) Show(Kind::Video);
}

void AdStandIn::RequestOfferwallCredits() {
  // The credits are zeroed before the event, so a listener that asks again isn't paid twice.
  Start(NextFrameDo([this] { onOfferwallCredited(std::exchange(offerwallCredits, 0)); }));
}

Routine AdStandIn::NextFrameDo(std::function<void()> answer) {
  co_await NextFrame();
  answer();
}

void AdStandIn::Show(Kind kind) {
  if (card_) return;
  const auto& words = kAdCards[size_t(kind)];
  Device::Note(std::string("ad ") + words.note);
  kind_ = kind;
  card_ = Instantiate("device/ad_card", &object());
  card_->FindPart<Label>("title")->SetText(words.title);
  card_->FindPart<Label>("hint")->SetText(words.hint);
  card_->FindPart<Button>("closeAd")->onClick.Add(this, [this] { Finish(false); });
  Input::CaptureBack(card_);
  playing_ = Start(Play());
}

Routine AdStandIn::Play() {
  // Keeps AdService's promise that events come in a later frame than the call.
  co_await NextFrame();
  if (kind_ == Kind::Interstitial) onInterstitialShown();
  if (kind_ == Kind::Offerwall) onOfferwallOpened();
  if (kind_ == Kind::Video) onVideoOpened(), onVideoStarted();
  for (int left = kSeconds; left > 0; --left) {
    card_->FindPart<Label>("seconds")->SetText(std::to_string(left));
    co_await RealSeconds(1);
    if (paused_) co_await Until([this] { return !paused_; });
  }
  // Play drops its own handle, so that Stop in Finish doesn't act on the routine that is calling
  // it.
  playing_ = {};
  Finish(true);
}

void AdStandIn::Finish(bool watched) {
  if (!card_) return;
  playing_.Stop();
  card_->Destroy();
  if (kind_ == Kind::Interstitial) return onInterstitialClosed();
  if (kind_ == Kind::Offerwall) return onOfferwallClosed();
  // Only the countdown passes true; closing early gives no reward.
  if (watched) onVideoRewarded();
  onVideoClosed();
}

void AdStandIn::OnFrame() {
  if (Input::CapturedBackPressed()) Finish(false);
}
