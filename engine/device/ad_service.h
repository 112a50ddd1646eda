#pragma once
#include <optional>
#include <string>

#include "engine/object/event.h"

// The ad mediation of the device: full-screen ads, videos that pay a reward, and a wall of offers. Its events come on
// the main thread, in a later frame than the call that caused them.
class AdService : public Behaviour {
 public:
  // The first call makes it; it lasts for the whole run.
  static Ref<AdService> Instance();

  // Asks the service to report rewards to this client, not to a server. Call it before Initialize.
  virtual void UseClientSideRewards() {}
  virtual void Initialize(const std::string& applicationKey) = 0;
  // For developers: the service checks how it is built in, and its adapters write to the log.
  virtual void CheckIntegration() {}
  virtual void SetAdapterLog(bool) {}
  virtual void SetPaused(bool paused) = 0;
  // The ad networks of this device as "name;1;id;name;0;id", where 1 marks one that has an ad; none without mediation.
  virtual std::optional<std::string> Networks() const = 0;

  virtual bool IsInterstitialReady() const = 0;
  virtual void LoadInterstitial() = 0;
  virtual void ShowInterstitial() = 0;
  Event<> onInterstitialShown, onInterstitialClicked, onInterstitialClosed;

  virtual bool IsRewardedVideoAvailable() const = 0;
  virtual void ShowRewardedVideo() = 0;
  // A video that is watched to its end reports the reward before it reports the close.
  Event<> onVideoOpened, onVideoStarted, onVideoRewarded, onVideoClicked, onVideoClosed;

  virtual bool IsOfferwallAvailable() const = 0;
  virtual void ShowOfferwall() = 0;
  // Raises onOfferwallCredited with what the player has earned since the last request.
  virtual void RequestOfferwallCredits() = 0;
  Event<> onOfferwallOpened, onOfferwallClosed;
  Event<int> onOfferwallCredited;
};
