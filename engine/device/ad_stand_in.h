#pragma once
#include "engine/device/ad_service.h"

// The ads of a desktop. Each is a plain card that says what it stands for and counts a few seconds; its button
// "closeAd" or the back key closes it early, without a reward. Nothing is fetched or sent.
class AdStandIn : public AdService {
 public:
  static constexpr int kSeconds = 3;

  static Ref<AdStandIn> Instance();

  // Tests can take the videos away, name networks, and let the wall of offers pay.
  bool videoAvailable = true;
  std::optional<std::string> networks;
  int offerwallCredits = 0;
  bool showing() const { return bool(card_); }
  // Ends the ad on the screen now, as if it had been watched to its end or closed early.
  void Finish(bool watched);

  void Initialize(const std::string& applicationKey) override;
  void SetPaused(bool paused) override { paused_ = paused; }
  std::optional<std::string> Networks() const override { return networks; }

  bool IsInterstitialReady() const override { return interstitialLoaded_; }
  void LoadInterstitial() override;
  void ShowInterstitial() override;

  bool IsRewardedVideoAvailable() const override { return videoAvailable && !card_; }
  void ShowRewardedVideo() override;

  bool IsOfferwallAvailable() const override { return true; }
  void ShowOfferwall() override { Show(Kind::Offerwall); }
  void RequestOfferwallCredits() override;

  void OnCreated() override { object().KeepAcrossScenes(); }
  void OnFrame() override;

 private:
  enum class Kind { Interstitial, Video, Offerwall };

  void Show(Kind kind);
  Routine Play();
  Routine NextFrameDo(std::function<void()> answer);

  Ref<SceneObject> card_;
  Kind kind_ = Kind::Video;
  RoutineHandle playing_;
  bool interstitialLoaded_ = false, paused_ = false;
};
