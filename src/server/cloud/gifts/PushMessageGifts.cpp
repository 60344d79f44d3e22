/*
 * Collects the gifts that push messages bring and hands them out in the main menu. The two halves
 * meet in storedGifts: HandleExtras adds to it when the game starts or comes back from a pause,
 * and ApplyGifts empties it when the menu gives it a turn. Gifts from several messages therefore
 * add up until the player reaches the menu. Both halves walk the kinds table, which ties the name
 * of an extra to its reward.
 */
#include "server/cloud/gifts/PushMessageGifts.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "analytics/ResourcePlace.h"
#include "economy/Counts.h"
#include "economy/Rewards.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/base/StoreFunctionalityManager.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/Numbers.h"
#include "kit/Text.h"
#include "kit/Type.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/RewardGiving.h"

const Named<FirebaseNotificationExtraDataHandler, Base> named("FirebaseNotificationExtraDataHandler");

namespace {

// The address of a constructor can't be taken, so this gives each kind of reward a plain function
// with the signature that the table needs.
template <class Kind>
std::unique_ptr<Reward> Make(int number) {
    return std::make_unique<Kind>(number);
}

// The extras that bring gifts. Their number is a count, or seconds for gifts that last for a while.
const struct {
    // This name is also the key in storedGifts. If it is changed, gifts already stored under the
    // old name are no longer found.
    const char* extra;
    std::unique_ptr<Reward> (*make)(int number);
} kinds[] = {
    {"coinGift", Make<CoinReward>},
    {"infiniteLifeGift", Make<InfiniteLifeReward>},
    {"doubleBombGift", Make<DoubleBombBoosterReward>},
    {"infiniteDoubleBombGift", Make<InfiniteDoubleBombBoosterReward>},
    {"rainbowGift", Make<RainbowBoosterReward>},
    {"infiniteRainbowGift", Make<InfiniteRainbowBoosterReward>},
    {"tntRainbowGift", Make<TntRainbowBoosterReward>},
    {"infiniteTntRainbowGift", Make<InfiniteTntRainbowBoosterReward>},
    {"allBoostersGift", Make<AllBoostersReward>},
    {"hammerGift", Make<HammerPowerUpReward>},
    {"broomGift", Make<BroomPowerUpReward>},
    {"handGift", Make<HandPowerUpReward>},
};

// The gifts that are still to be handed out: {"coinGift": {"count": 50}}.
const PersistentString storedGifts("FirebaseNotificationRewards");

Json StoredGifts() {
    Json gifts;
    // Text that does not parse to an object counts as no gifts, so the callers can use the result
    // as an object without a check.
    return ParseJson(storedGifts.Get(), gifts) && gifts.is_object() ? gifts : Json::object();
}
int CountIn(const Json& gifts, const char* extra) {
    const auto found = gifts.find(extra);
    // A missing or malformed entry gives 0, which the callers treat as no gift of this kind.
    if (found == gifts.end() || !found->is_object()) return 0;
    const Json count = found->value("count", Json());
    return count.is_number_integer() ? count.get<int>() : 0;
}

// An extra is removed before it takes effect, so that it is not found again.
std::string TakeExtra(LaunchIntent& intent, const char* name) {
    std::string value = intent.Extra(name);
    if (!value.empty()) intent.RemoveExtra(name);
    return value;
}

void TakeGifts(LaunchIntent& intent) {
    // Starts from what is still waiting, so that a new message adds to it instead of replacing it.
    Json gifts = StoredGifts();
    for (const auto& [extra, make] : kinds) {
        const std::string text = TakeExtra(intent, extra);
        if (text.empty()) continue;
        const auto number = ToNumber<int>(text);
        // The extra is already gone from the intent here, so a bad number is logged once and not
        // again after the next pause.
        if (!number) {
            LogError(fmt::format("A push message's {} is no number: {}", extra, text));
            continue;
        }
        // The count is read back from the reward, which is free to turn the number into something
        // else. With 50 coins waiting and a count of 30 in the message, 80 are stored. Counts of 0
        // or less are dropped.
        if (const int count = make(*number)->count; count > 0)
            gifts[extra] = {{"count", AddClamped(CountIn(gifts, extra), count)}};
    }
    if (!gifts.empty()) storedGifts.Set(JsonText(gifts));
}

}  // namespace

void FirebaseNotificationExtraDataHandler::HandleExtras() {
    if (!ServiceLocator::Has<LaunchIntent>()) return;
    LaunchIntent& intent = ServiceLocator::Find<LaunchIntent>();
    TakeGifts(intent);
    if (Lowered(TakeExtra(intent, "openStorePage")) == "yes")
        ServiceLocator::Find<StoreFunctionalityManager>().RequestVisitPage();
    if (const std::string link = TakeExtra(intent, "linkToOpen"); !link.empty())
        ServiceLocator::Find<Device>().OpenLink(link);
}

// The condition reads the storage each time it is asked, so gifts that arrive while the game is
// running are noticed too.
FirebaseNotificationGiftHelper::FirebaseNotificationGiftHelper()
    : task(MainMenuTasksPriorities::NotificationGiftTask, {*this, [] { return !GetNotificationGifts().empty(); }},
           {*this, &FirebaseNotificationGiftHelper::ApplyGifts}, "NotificationGiftTask") {}

RewardList FirebaseNotificationGiftHelper::GetNotificationGifts() {
    RewardList rewards;
    const Json gifts = StoredGifts();
    for (const auto& [extra, make] : kinds)
        if (const int count = CountIn(gifts, extra); count > 0) {
            // The stored number is already a reward's count. It is set directly, because passing
            // it to make would treat it as the raw number of a message once more.
            rewards.push_back(make(0));
            rewards.back()->count = count;
        }
    return rewards;
}

void FirebaseNotificationGiftHelper::ApplyGifts(MenuTurn turn) {
    // Read before the storage is cleared below, and shared with the popup's callback, which runs
    // after this method has returned.
    const auto gifts = std::make_shared<const RewardList>(GetNotificationGifts());
    const ResourcePlace from({"Misc", "Notif"});
    // The gifts are applied and removed from the storage in one go, before any popup. If the game
    // ends while the popup is open, they are neither lost nor given twice.
    KeyValues().Together([&] {
        for (const std::unique_ptr<Reward>& gift : *gifts) gift->Apply();
        storedGifts.Set("");
    });
    // Either answer to the popup leads to the rewards, and the menu goes on with its next task
    // once they have been shown.
    const auto show = [this, gifts, turn](bool) { Rewards::Show(*gifts, {*this, [turn] { turn.GoOn(); }}); };
    const Popup_ConfirmBox::ConfirmPopupTexts texts{Localized("Message/YouGotNotificationGift"),
                                                    Localized("UI/General/Nice")};
    GameManager::Instance()->OpenPopup<Popup_ConfirmBox>(texts, true, Delegate<bool>(*this, show));
}
