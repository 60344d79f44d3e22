#pragma once

#include <string>

#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"
#include "kit/Signal.h"

class Popup_NativeAd;

// What the game needs from the libraries of advert networks, which only some devices have. All callbacks come on the
// main thread.

// A network that loads and shows one advert for each zone, and reports events by its signals.
class ZoneAdNetwork : public virtual Service {
  public:
    virtual void Configure(const std::string& appId) = 0;
    virtual void PrepareRewarded(const std::string& zoneId) = 0;
    virtual void PrepareInterstitial(const std::string& zoneId) = 0;
    virtual bool IsLoaded(const std::string& zoneId) const = 0;
    virtual void Show(const std::string& zoneId) = 0;

    Signal<> RequestFailed;
    Signal<> RewardedLoaded;
    Signal<> InterstitialLoaded;
    Signal<bool> RewardedClosed;  // whether it was watched long enough
    Signal<> InterstitialClosed;
};

// A network that gets its adverts from others, and gives each loaded advert an id.
class MediationAdNetwork : public virtual Service {
  public:
    enum class CompletionState { Completed = 0, Skipped = 1, Unknown = 2 };
    struct Loading {
        Delegate<const std::string&> onLoaded;  // the advert's id
        Delegate<const std::string&> onFailed;  // a message for the log
    };

    virtual void SetUserConsent(bool consent) = 0;
    virtual void RequestRewarded(const std::string& zoneId, Loading answer) = 0;
    virtual void RequestInterstitial(const std::string& zoneId, Loading answer) = 0;
    virtual void RequestNative(const std::string& zoneId, Loading answer) = 0;
    virtual void ShowRewarded(const std::string& adId, Delegate<> onRewarded, Delegate<CompletionState> onClosed,
                              Delegate<const std::string&> onFailed) = 0;
    virtual void ShowInterstitial(const std::string& adId, Delegate<> onClosed,
                                  Delegate<const std::string&> onFailed) = 0;
    virtual void ShowNative(const std::string& adId, Popup_NativeAd& view, Delegate<const std::string&> onFailed) = 0;
};
