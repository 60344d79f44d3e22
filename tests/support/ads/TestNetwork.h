#pragma once

#include <stdexcept>

#include "ads/view/service/AdvertisementPlayer.h"
#include "ads/view/service/Popup_NativeAd.h"
#include "kit/Type.h"

// Advertising networks for tests. Each kind behaves in one way: it has an advert, has none, never answers, shows an
// advert that the player skips, throws, or answers when the test says so.
enum class Networks { Good, Empty, Silent, Skipped, Throwing, Slow };

template <Networks Kind>
class TestNetwork : public AdvertisementPlayer {
  public:
    static inline std::vector<std::string> asked;  // the zones of all requests
    static inline Delegate<AdFailReason> failNative;
    static inline Delegate<> fill;  // answers a slow network's request
    static inline Delegate<AdShownResult> end;

    bool IsInThisBuild() const override { return true; }
    void RequestAd(AdvertisementPlacementType kind, Delegate<> onRequestFilled,
                   Delegate<AdFailReason> onFailed) override {
        asked.push_back(ZoneOf(kind));
        if constexpr (Kind == Networks::Throwing) throw std::runtime_error("a broken network");
        if constexpr (Kind == Networks::Empty) onFailed(AdFailReason::NoAdAvailable);
        if constexpr (Kind == Networks::Good || Kind == Networks::Skipped) onRequestFilled();
        if constexpr (Kind == Networks::Slow) fill = onRequestFilled;
    }
    void ShowAd(AdvertisementPlacementType, Delegate<AdShownResult> onShown, Delegate<AdFailReason>) override {
        if constexpr (Kind == Networks::Slow) return void(end = onShown);
        onShown(Kind == Networks::Skipped ? AdShownResult::Skipped : AdShownResult::Completed);
        onShown(AdShownResult::Completed);  // a second report, which must be ignored
    }
    void ShowNativeAd(Popup_NativeAd& popup, Delegate<> onShown, Delegate<AdFailReason> onFailed) override {
        popup.titleText->SetText("Buy!");
        failNative = onFailed;
        onShown();
    }

  protected:
    void InternalInitialize(const std::string&, Delegate<> onComplete, Delegate<>) override { onComplete(); }
};

// Registers the networks as "Test.Good", "Test.Empty" and so on, and clears the lists of their requests.
inline void NameTestNetworks() {
    const auto name = []<Networks Kind>(const char* fullName) {
        if (!Types::All().Find(fullName)) Types::All().Add<TestNetwork<Kind>, AdvertisementPlayer>(fullName);
        TestNetwork<Kind>::asked.clear();
    };
    name.operator()<Networks::Good>("Test.Good");
    name.operator()<Networks::Empty>("Test.Empty");
    name.operator()<Networks::Silent>("Test.Silent");
    name.operator()<Networks::Skipped>("Test.Skipped");
    name.operator()<Networks::Throwing>("Test.Throwing");
    name.operator()<Networks::Slow>("Test.Slow");
}
