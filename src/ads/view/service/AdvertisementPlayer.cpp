/*
 * Holds what all advert networks have in common: starting up with logging, and picking the zone
 * for a request. Initialize stores the server's data and hands over to the network's
 * InternalInitialize, whose answer sets the state. Networks then ask ZoneOf for the zone, which
 * for rewarded adverts depends on the placement last set as active.
 */
#include "ads/view/service/AdvertisementPlayer.h"

#include <ranges>

#include "kit/ValueType.h"

const Named<AdvertisementLogTag, LogTag> named("Zoror3.Overlay.Advertisement.AdvertisementLogTag");

void AdvertisementPlayer::Initialize(const AdvertisementPlayerPlatformData& newData, Delegate<> onComplete,
                                     Delegate<> onFailed) {
    // Stored before the network starts, because ZoneOf reads from it, perhaps already from a
    // callback.
    data = newData;
    const std::string name(TypeOf(*this).ShortName());
    DebugPro::LogInfo<AdvertisementLogTag>("Player | Going to Initialize: " + name);
    InternalInitialize(data.appId,
                       {*this,
                        [this, name, onComplete] {
                            DebugPro::LogInfo<AdvertisementLogTag>("Player | Initialization Completed: " + name);
                            // Set before onComplete, so that code called from there already sees
                            // the player as initialized.
                            isInitializationCompleted = true;
                            onComplete();
                        }},
                       {*this, [name, onFailed] {
                            DebugPro::LogWarning<AdvertisementLogTag>("Player | Initialization Failed: " + name);
                            onFailed();
                        }});
}

// The answer for networks without native adverts: it fails at once, and onShown is never called.
void AdvertisementPlayer::ShowNativeAd(Popup_NativeAd&, Delegate<>, Delegate<AdFailReason> onFailed) {
    onFailed(AdFailReason::UnknownError);
}

const std::string& AdvertisementPlayer::ZoneOf(AdvertisementPlacementType kind) const {
    if (kind == AdvertisementPlacementType::Interstitial) return data.interstitialZoneId;
    if (kind == AdvertisementPlacementType::NativeAd) return data.nativeBannerAdId;
    // Goes backwards, so the last of several entries for one placement wins: with zones a and b
    // for the same name, b is returned. Entries with an empty name or zone are passed over, and
    // rewardedZoneId serves instead.
    for (const auto& own : std::views::reverse(data.rewardedPlacementZoneIds))
        if (own.placementName == activeRewardedPlacement && !own.placementName.empty() && !own.zoneId.empty())
            return own.zoneId;
    return data.rewardedZoneId;
}

void AdvertisementPlayerPlatformData::RewardedPlacementZoneId::Describe(Fields& field) {
    field("placementName", placementName);
    field("zoneId", zoneId);
}

void AdvertisementPlayerPlatformData::Describe(Fields& field) {
    field("appId", appId);
    field("rewardedZoneId", rewardedZoneId);
    field("interstitialZoneId", interstitialZoneId);
    field("nativeBannerAdId", nativeBannerAdId);
    field("rewardedPlacementZoneIds", rewardedPlacementZoneIds);
}
