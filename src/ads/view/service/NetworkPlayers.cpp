/*
 * Adapts two advert networks to the one interface through which adverts are requested and then
 * shown. The first network keeps loaded adverts by zone and answers through signals, so its player
 * manages connections and matches each closing to a waiting callback. The second answers each
 * request directly with an advert's id, which its player keeps until the showing. Both find their
 * network through the ServiceLocator, so IsInThisBuild has to be true before anything else is
 * called.
 */
#include <fmt/format.h>

#include "ads/view/service/AdNetworks.h"
#include "ads/view/service/AdvertisementPlayer.h"
#include "kit/ValueType.h"

namespace {

using enum AdvertisementPlacementType;

class AdiveryAdvertisementPlayer : public AdvertisementPlayer {
  public:
    bool IsInThisBuild() const override { return ServiceLocator::Has<ZoneAdNetwork>(); }

    void RequestAd(AdvertisementPlacementType kind, Delegate<> onRequestFilled,
                   Delegate<AdFailReason> onFailed) override {
        if (kind == NativeAd) return onFailed(AdFailReason::NoAdAvailable);
        const std::string& zone = ZoneOf(kind);
        // An advert loaded for an earlier request but not shown since is used at once, without
        // waiting for a signal.
        if (Network().IsLoaded(zone)) return onRequestFilled();
        // Wraps an answer so that the first signal drops both connections and a later one is not
        // taken for a second answer. They are dropped before answering, because the answer may
        // start a new request, whose fresh connections would otherwise be lost.
        const auto answerOnce = [this](auto answer) {
            return [this, answer] {
                loaded = {};
                requestFailed = {};
                answer();
            };
        };
        requestFailed =
            Network().RequestFailed.Connect(*this, answerOnce([onFailed] { onFailed(AdFailReason::NoAdAvailable); }));
        Signal<>& isLoaded = kind == Rewarded ? Network().RewardedLoaded : Network().InterstitialLoaded;
        loaded = isLoaded.Connect(*this, answerOnce([onRequestFilled] { onRequestFilled(); }));
        // Comes last, so that both connections are in place even if the network answers within the
        // call. The failure signal is shared by both kinds, the loaded signals are not.
        kind == Rewarded ? Network().PrepareRewarded(zone) : Network().PrepareInterstitial(zone);
    }
    void ShowAd(AdvertisementPlacementType kind, Delegate<AdShownResult> onShown,
                Delegate<AdFailReason> onFailed) override {
        const std::string& zone = ZoneOf(kind);
        if (!Network().IsLoaded(zone)) return onFailed(AdFailReason::NoAdReady);
        Shown& shown = kind == Rewarded ? rewarded : interstitials;
        shown.untold.push_back(onShown);
        // If A's end was never reported and B is shown next, the list is A, B: the first closing
        // answers B, another one A, and a third finds the list empty. The callback is taken out
        // before it is called, since it may lead to another showing that adds to the same list.
        const auto end = [&shown](bool isRewarded) {
            if (shown.untold.empty()) return;
            const auto tell = std::move(shown.untold.back());
            shown.untold.pop_back();
            tell(isRewarded ? AdShownResult::Completed : AdShownResult::Skipped);
        };
        // Assigning replaces the connection of the previous showing, so one closing answers one
        // callback. Interstitials cannot be skipped for a lesser result, so their end counts as
        // completed.
        shown.closed = kind == Rewarded ? Network().RewardedClosed.Connect(*this, end)
                                        : Network().InterstitialClosed.Connect(*this, [end] { end(true); });
        Network().Show(zone);
    }

  protected:
    void InternalInitialize(const std::string& appId, Delegate<> onComplete, Delegate<>) override {
        Network().Configure(appId);
        // Configuring gives no answer to wait for, so initialization completes at once.
        onComplete();
    }

  private:
    static ZoneAdNetwork& Network() { return ServiceLocator::Find<ZoneAdNetwork>(); }

    // The network does not say which advert was closed. It may report the end of one while the next is on the screen,
    // or never.
    struct Shown {
        std::vector<Delegate<AdShownResult>> untold;  // callbacks still to be called, the last one first
        Connection closed;
    };

    Connection requestFailed;
    Connection loaded;
    Shown rewarded;
    Shown interstitials;
};

class TapsellMediationAdvertisementPlayer : public AdvertisementPlayer {
  public:
    bool IsInThisBuild() const override { return ServiceLocator::Has<MediationAdNetwork>(); }

    void RequestAd(AdvertisementPlacementType kind, Delegate<> onRequestFilled,
                   Delegate<AdFailReason> onFailed) override {
        // If this request fails, no id from an earlier one is left to be shown.
        loadedAdId.clear();
        const auto keep = [this, onRequestFilled](const std::string& adId) {
            // Stored before the answer, because the advert may be shown from within that call.
            loadedAdId = adId;
            onRequestFilled();
        };
        const auto fail = [onFailed, kind](const std::string& message) {
            // Indexed by the enum's value, so the order has to follow the enum, and a further kind
            // would need an entry of its own.
            constexpr std::string_view names[] = {"Rewarded", "Interstitial", "Native Banner"};
            Complain(fmt::format("Request {} Ad Failed", names[static_cast<int>(kind)]), message);
            onFailed(AdFailReason::NoAdAvailable);
        };
        const MediationAdNetwork::Loading answer{{*this, keep}, {*this, fail}};
        if (kind == Rewarded) return Network().RequestRewarded(ZoneOf(kind), answer);
        if (kind == Interstitial) return Network().RequestInterstitial(ZoneOf(kind), answer);
        Network().RequestNative(ZoneOf(kind), answer);
    }
    void ShowAd(AdvertisementPlacementType kind, Delegate<AdShownResult> onShown,
                Delegate<AdFailReason> onFailed) override {
        // Taking the id out means that one loaded advert is shown once at most.
        const std::string adId = std::exchange(loadedAdId, {});
        const auto complete = [onShown] { onShown(AdShownResult::Completed); };
        const auto fail = [onFailed, kind](const std::string& message) {
            Complain(kind == Rewarded ? "Show Rewarded Ad Failed" : "Show Interstitial Ad Failed", message);
            onFailed(AdFailReason::UnknownError);
        };
        if (kind == Interstitial) return Network().ShowInterstitial(adId, {*this, complete}, {*this, fail});
        // Reward and closing are reported separately. A completed advert is answered by the reward
        // alone, while any other state, Unknown included, counts as skipped.
        const auto close = [onShown](MediationAdNetwork::CompletionState state) {
            using enum MediationAdNetwork::CompletionState;
            DebugPro::LogInfo<AdvertisementLogTag>(fmt::format("Tapsell Show Rewarded Ad Closed: {}", NameOf(state)));
            if (state == Unknown)
                DebugPro::LogError<AdvertisementLogTag>("Tapsell Rewarded Ad Closed with Unknown state");
            if (state != Completed) onShown(AdShownResult::Skipped);  // a completed one is reported by its reward
        };
        Network().ShowRewarded(adId, {*this, complete}, {*this, close}, {*this, fail});
    }
    // The network draws into the popup's parts.
    void ShowNativeAd(Popup_NativeAd& popup, Delegate<> onShown, Delegate<AdFailReason> onFailed) override {
        const auto fail = [onFailed](const std::string& message) {
            Complain("Request Native Ad Failed", message);
            onFailed(AdFailReason::NoAdReady);
        };
        Network().ShowNative(std::exchange(loadedAdId, {}), popup, {*this, fail});
        // Only a failure callback is passed to the network, so the advert counts as shown as soon
        // as the call returns.
        onShown();
    }

  protected:
    void InternalInitialize(const std::string&, Delegate<> onComplete, Delegate<>) override {
        Network().SetUserConsent(true);
        onComplete();
    }

  private:
    static MediationAdNetwork& Network() { return ServiceLocator::Find<MediationAdNetwork>(); }
    static void Complain(std::string_view what, std::string_view message) {
        DebugPro::LogError<AdvertisementLogTag>(fmt::format("Tapsell {}: {}", what, message));
    }

    std::string loadedAdId;  // by the last request
};

// The server's settings name a player by the full name of its class, so these texts have to match
// them exactly.
const Named<AdiveryAdvertisementPlayer, AdvertisementPlayer> namedAdivery(
    "Zoror3.Overlay.Advertisement.Players.Implementations.AdiveryAdvertisementPlayer");
const Named<TapsellMediationAdvertisementPlayer, AdvertisementPlayer> namedTapsell(
    "Zoror3.Overlay.Advertisement.Players.Implementations.TapsellMediationAdvertisementPlayer");

}  // namespace
