#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "ads/Adverts.h"
#include "kit/Delegate.h"
#include "kit/Describe.h"

class Popup_NativeAd;

// What a network needs to know, from the server.
struct AdvertisementPlayerPlatformData {
    struct RewardedPlacementZoneId {
        std::string placementName;
        std::string zoneId;

        void Describe(Fields& field);
    };
    void Describe(Fields& field);

    std::string appId;
    std::string rewardedZoneId;
    std::string interstitialZoneId;
    std::string nativeBannerAdId;
    std::vector<RewardedPlacementZoneId> rewardedPlacementZoneIds;  // places with a zone of their own
};

// A network that shows adverts. Each request calls one of its callbacks once, perhaps before it returns. A network
// registers under its name, so that the server can choose it:
//
//     const Named<AdiveryAdvertisementPlayer, AdvertisementPlayer> named("….AdiveryAdvertisementPlayer");
class AdvertisementPlayer : public virtual Living {
  public:
    ~AdvertisementPlayer() override = default;

    virtual bool IsInThisBuild() const = 0;
    virtual bool IsFraudSensitive() const { return false; }

    void Initialize(const AdvertisementPlayerPlatformData& newData, Delegate<> onComplete, Delegate<> onFailed);
    bool IsInitializationCompleted() const { return isInitializationCompleted; }

    void SetActiveRewardedPlacement(std::string_view placementName) { activeRewardedPlacement = placementName; }
    virtual void RequestAd(AdvertisementPlacementType kind, Delegate<> onRequestFilled,
                           Delegate<AdFailReason> onFailed) = 0;
    virtual void ShowAd(AdvertisementPlacementType kind, Delegate<AdShownResult> onShown,
                        Delegate<AdFailReason> onFailed) = 0;
    // Shows the advert in the popup, which reports when the player closes it.
    virtual void ShowNativeAd(Popup_NativeAd& popup, Delegate<> onShown, Delegate<AdFailReason> onFailed);

  protected:
    virtual void InternalInitialize(const std::string& appId, Delegate<> onComplete, Delegate<> onFailed) = 0;
    const std::string& ZoneOf(AdvertisementPlacementType kind) const;

  private:
    AdvertisementPlayerPlatformData data;
    std::string activeRewardedPlacement;
    bool isInitializationCompleted = false;
};
