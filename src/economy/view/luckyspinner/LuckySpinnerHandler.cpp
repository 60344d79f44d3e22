/*
 * Runs a wheel of prizes whose turn is paid for by waiting, by an advert or with coins.
 * OpenSpinner shows the popup, whose request for a turn goes to HandleRequestToUseSpinner; the
 * turn itself is UseSpinner, which draws the prize and calls the Pay of the concrete handler. Pay
 * applies the prize along with its cost and tells whether it worked, and only success uses the
 * handler up. The popup then stops at the drawn slice, or the prize is shown without it. The coin
 * handler also asks the waiting one whether a free turn is ready.
 */
#include "economy/view/luckyspinner/LuckySpinnerHandler.h"

#include <algorithm>
#include <fmt/format.h>

#include "ads/AdvertisementPlacementsManager.h"
#include "analytics/ResourcePlace.h"
#include "economy/Events.h"
#include "economy/view/Purchase.h"
#include "economy/view/luckyspinner/Popup_LuckySpinner.h"
#include "foundation/base/Authored.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Random.h"
#include "server/ITimeManager.h"
#include "server/ServerConfigManager.h"
#include "shell/data/DataManager.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/RewardGiving.h"

LuckySpinnerHandler::LuckySpinnerHandler() : slices(Authored<LuckySpinnerRewards>()) {}

void LuckySpinnerHandler::OpenSpinner(Delegate<> newOnClaimFinished) {
    onClaimFinished = std::move(newOnClaimFinished);
    currentOpenPopup =
        GameManager::Instance()
            ->OpenPopup<Popup_LuckySpinner>(slices.spinnerRewards, StopButton(),
                                            Delegate<>(*this, [this] { HandleRequestToUseSpinner(); }), onClaimFinished)
            .Get();
    DoAnyNeededExtraThingsAfterOpeningPopup();
}

void LuckySpinnerHandler::UseSpinner() {
    if (isUsed) return;
    // Drawn before paying, but a failed payment leaves isUsed false and shows nothing, so the next
    // try draws anew.
    const std::size_t drawn = LuckySpinner::DrawReward(slices.spinnerRewards, Random::Shared().Unit());
    const std::unique_ptr<Reward> reward = slices.spinnerRewards.at(drawn).reward.GetReward();
    const ResourcePlace from({"Spinner"});  // the prize comes from the wheel, even if an advert paid for the turn
    isUsed = Pay([&reward] { reward->Apply(); });
    if (!isUsed) return;
    if (currentOpenPopup)
        currentOpenPopup->StopRotatingAndGetReadyToBeClaimed(drawn);
    else
        Rewards::Show(*reward, onClaimFinished);
}

bool LuckySpinnerHandler::Pay(const std::function<void()>& give) {
    KeyValues().Together(give);
    return true;
}

// --- For waiting

namespace {

constexpr std::string_view TIMER_BASED_LUCKY_SPINNER_LAST_USED_TIME_KEY = "MainMenu_LuckySpinner";

struct TimeBasedLuckySpinnerServerConfig {
    int waitingDurationSeconds = 86400;

    void Describe(Fields& field) { field("waitingDurationSeconds", waitingDurationSeconds); }
};

}  // namespace

bool TimeBasedLuckySpinnerHandler::IsEverUsed() {
    // A saved time of 0 stands for no turn yet.
    return ServiceLocator::Find<DataManager>().GetSavedTimeForKey(TIMER_BASED_LUCKY_SPINNER_LAST_USED_TIME_KEY) != 0;
}

TimeSpan TimeBasedLuckySpinnerHandler::WaitingDuration() {
    const auto config = ServerConfig::Block<TimeBasedLuckySpinnerServerConfig>("timeBasedLuckySpinnerServerConfig");
    return std::chrono::seconds(config.waitingDurationSeconds);
}

// If the last turn lies in the future, the clock ran ahead at that time, and the wait begins now. But if the clock has
// just been set, that is not known before the server has told the time again.
TimeSpan TimeBasedLuckySpinnerHandler::GetRemainingTime() {
    constexpr std::string_view Key = TIMER_BASED_LUCKY_SPINNER_LAST_USED_TIME_KEY;
    if (!IsEverUsed()) return {};
    DataManager& data = ServiceLocator::Find<DataManager>();
    const ITimeManager& time = ServerTime();
    const bool isClockJustSet = time.IsTimeSyncedWithServer() && !time.IsSurelySyncedWithServer();
    const std::int64_t passed = data.GetTimeFromLastSave(Key);
    if (passed < 0 && !isClockJustSet) data.SaveServerTimeForKey(Key);
    // With a wait of 86400 seconds, 3600 passed leave 82800, and 90000 passed give -3600; zero or
    // less means ready. A last turn in the future counts as 0 passed, so the full wait remains.
    return WaitingDuration() - std::chrono::seconds(std::max<std::int64_t>(passed, 0));
}

void TimeBasedLuckySpinnerHandler::SetRemainingTime(int seconds) {
    const std::int64_t now = ServerTime().GetCurrentServerUnixTime();
    // Works back from the wished rest: with a wait of 86400 and 60 seconds left, the last turn is
    // set to 86340 seconds ago.
    const std::int64_t used = now - WaitingDuration() / std::chrono::seconds(1) + seconds;
    ServiceLocator::Find<DataManager>().SetSavedTimeForKey(TIMER_BASED_LUCKY_SPINNER_LAST_USED_TIME_KEY,
                                                           fmt::to_string(used));
}

bool TimeBasedLuckySpinnerHandler::Pay(const std::function<void()>& give) {
    return LuckySpinnerHandler::Pay([&give] {
        // The start of the new wait goes into the same group of writes as the prize, so that the
        // two belong together.
        ServiceLocator::Find<DataManager>().SaveServerTimeForKey(TIMER_BASED_LUCKY_SPINNER_LAST_USED_TIME_KEY);
        give();
    });
}

// --- For an advert

namespace {

const PersistentBool isAdvertOpen("Is_Ads_Based_Spinner_Advert_Open");

}  // namespace

bool AdsBasedLuckySpinnerHandler::WasInterrupted() { return isAdvertOpen.Get(); }

bool AdsBasedLuckySpinnerHandler::IsAvailable() const {
    return Adverts().IsAvailable<LuckySpinnerAdvertisementPlacement>();
}

// A network may report the end of an advert long after the player opened the wheel again or watched another advert for
// it. The late one then brings a reward of its own.
void AdsBasedLuckySpinnerHandler::HandleRequestToUseSpinner() {
    if (IsUsed()) return;
    // Stays set if the game ends during the advert, which WasInterrupted can tell in a later run.
    // Paying, the last callback of Play and opening the wheel clear it.
    isAdvertOpen.Set(true);
    // The handler may be gone or used up when the advert ends. Then a temporary one takes the
    // turn; it has opened no popup, so UseSpinner shows its prize directly.
    const auto use = [asking = Ref(*this)] {
        asking && !asking->IsUsed() ? asking->UseSpinner() : AdsBasedLuckySpinnerHandler().UseSpinner();
    };
    const LuckySpinnerAdvertisementPlacementArgument argument({Adverts(), use});
    Adverts().Play<LuckySpinnerAdvertisementPlacement>(argument, {}, {*this, [] { isAdvertOpen.Set(false); }});
}

bool AdsBasedLuckySpinnerHandler::Pay(const std::function<void()>& give) {
    return LuckySpinnerHandler::Pay([&give] {
        isAdvertOpen.Set(false);
        give();
    });
}

void AdsBasedLuckySpinnerHandler::DoAnyNeededExtraThingsAfterOpeningPopup() {
    isAdvertOpen.Set(false);
    constexpr int MAX_SHOW_COUNT_FOR_ADS_BASED_SPINNER_INTRO_POPUP = 3;
    const PersistentInt showCount("show_Count_For_Ads_Based_Spinner_Popup");
    // Counts 0, 1 and 2 show the message and 3 stops it, across runs too, as the count is
    // persistent.
    if (showCount.Get() >= MAX_SHOW_COUNT_FOR_ADS_BASED_SPINNER_INTRO_POPUP) return;
    showCount.Set(showCount.Get() + 1);
    Popup_ConfirmBox::Tell(Localized("Message/LuckySpinner/LuckSpinnerAdsBasedIntro"));
}

// --- For coins

namespace {

struct CoinBasedLuckySpinnerServerConfig {
    int coinCost = 300;

    void Describe(Fields& field) { field("coinCost", coinCost); }
};

}  // namespace

// A negative price would pay the player for a turn, so the default counts instead.
int CoinBasedLuckySpinnerHandler::CoinCost() {
    const int configured =
        ServerConfig::Block<CoinBasedLuckySpinnerServerConfig>("coinBasedLuckySpinnerServerConfig").coinCost;
    // Zero is kept and makes the turn free, while -50 becomes 300.
    return configured < 0 ? CoinBasedLuckySpinnerServerConfig().coinCost : configured;
}

void CoinBasedLuckySpinnerHandler::HandleRequestToUseSpinner() {
    const bool isFreeTurnReady = TimeBasedLuckySpinnerHandler::GetRemainingTime() <= TimeSpan();
    // A free turn that has become ready goes before a paid one. A used handler goes to UseSpinner,
    // which returns at once.
    !IsUsed() && isFreeTurnReady ? onFreeTurnReady() : UseSpinner();
}

bool CoinBasedLuckySpinnerHandler::Pay(const std::function<void()>& give) {
    const auto tell = [] { Events().Propagate(UpdateGUIEvent()); };
    // Passes on the purchase's own result; false leaves the turn unused.
    return Purchase::Pay(coinCost, "Spinner", give, "Lucky Spinner", {*this, tell});
}

void CoinBasedLuckySpinnerHandler::DoAnyNeededExtraThingsAfterOpeningPopup() {
    if (Adverts().IsAvailable<LuckySpinnerNativeAdvertisementPlacement>())
        Adverts().Play<LuckySpinnerNativeAdvertisementPlacement>({}, {}, {});
}
