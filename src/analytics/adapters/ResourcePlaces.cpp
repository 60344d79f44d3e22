/*
 * Tells where in the game a balance change belongs, by opening and closing ports as screens and
 * gifts come and go. Two tables hold the rules: one maps a screen's type to a place, the other
 * maps a pair of begin and end events to a place. Both ends of a visit or a gift build their port
 * from the same row, so the port that is closed equals the one that was opened. A new place
 * usually needs only a new row.
 */
#include "analytics/adapters/ResourcesAnalyticsHandlers.h"
#include "board/view/screen/CampaignLevelEndingTasks.h"
#include "clan/game/Events.h"
#include "economy/Events.h"
#include "economy/shop/PurchaseEvents.h"
#include "economy/view/Popup_Life.h"
#include "economy/view/luckyspinner/Popup_LuckySpinner.h"
#include "economy/view/specialoffer/DynamicSpecialOfferMenu.h"
#include "liveops/events/seasonpass/Events.h"
#include "liveops/events/seasonpass/SeasonPassRewardBundle.h"
#include "map/story/StorySkipper.h"
#include "map/story/TaskManager.h"
#include "server/cloud/Events.h"
#include "server/profile/Popup_UserProfileNameRegistration.h"
#include "social/ReferralCenter.h"
#include "social/view/challenge/Popup_NeighborhoodChallengeWin.h"
#include "social/view/challenge/State_NeighborhoodChallengeLobby.h"
#include "ui/level/Popup_GameOver.h"
#include "ui/level/Popup_Win.h"
#include "ui/mainmenu/Popup_MainMenu.h"
#include "ui/mainmenu/UpdateWelcomeController.h"

namespace {

// One row for a screen type; the place lasts from the screen's opening to its closing.
struct ScreenPlace {
    bool (*isOpen)(const GameState& screen);
    std::string_view itemType;
    std::string_view itemId;  // none: the type of the level
};

// Gives each row a plain function that tests for one type, as a constexpr table can hold its
// address.
template <class Screen>
bool Is(const GameState& screen) {
    return bool(As<Screen>(screen));
}

constexpr ScreenPlace screenPlaces[] = {
    {Is<Popup_Win>, "Win", {}},
    {Is<Popup_NeighborhoodChallengeWin>, "Win", {}},
    {Is<Popup_GameOver>, "Lose", {}},
    {Is<Popup_MainMenu>, "MainMenu", "Default"},
    {Is<State_NeighborhoodChallengeLobby>, "Lobby", "Default"},
    {Is<Popup_Life>, "LifePopup", "Default"},
    {Is<Popup_LuckySpinner>, "Spinner", "Default"},
    {Is<Popup_UpdateWelcome>, "Misc", "UpdateWelcome"},
    {Is<Popup_UserProfileNameRegistration>, "Misc", "UsernameChange"},
};

// Goes through the whole table and calls tell for each row that fits; a screen without a row calls
// it not at all.
template <class Tell>
void TellPlaceOf(const GameState& screen, Tell tell) {
    // The type of the level is asked for anew each time, so a win or lose screen names the same
    // port at both ends only while that type stays the same.
    for (const auto& [isOpen, itemType, itemId] : screenPlaces)
        if (isOpen(screen))
            tell(ResourcePort{std::string(itemType), itemId.empty() ? GetCurrentLevelType() : std::string(itemId)});
}

// What is given between two events.
struct GiftPlace {
    // The two tests must accept different events, as Handle takes an event that passes both for a
    // beginning.
    bool (*begins)(const GameEvent& event);
    bool (*ends)(const GameEvent& event);
    std::string_view itemType;
    std::string_view itemId;
    // Adds a part to the id that is known only from the event. Rows without their own function add
    // nothing, so their id is used as it stands.
    std::string (*detail)(const GameEvent& event) = [](const GameEvent&) { return std::string(); };
};

// Same test for events. The type of the field in the row decides which of the two templates is
// meant.
template <class Event>
bool Is(const GameEvent& event) {
    return bool(As<Event>(event));
}

// The cast isn't checked for null, so this fits only rows whose begin and end events both derive
// from PurchaseResultGivingEvent.
std::string SkuOf(const GameEvent& event) {
    return UnderscoreToCamelCase(As<PurchaseResultGivingEvent>(event)->package.sku);
}
// The start and finish events are separate types, so both are tried. Any event that isn't a start
// must be a finish here, which Handle ensures by calling this only after the row has matched.
std::string BundleOf(const GameEvent& event) {
    if (const auto started = As<SeasonPass::SeasonPassRewardBundleApplyStartedEvent>(event))
        return started->RewardBundle.RewardMainBundleId();
    return As<SeasonPass::SeasonPassRewardBundleApplyFinishedEvent>(event)->RewardBundle.RewardMainBundleId();
}

using Challenge = ChallengeLevelRewardingEndingTask;

// Handle takes the first row that fits, so if an event could match two rows, the upper one would
// count. Ids with a trailing underscore are prefixes to which SkuOf adds the package's name.
constexpr GiftPlace giftPlaces[] = {
    {Is<Challenge::ChallengeLevelRewardGivingStartedEvent>, Is<Challenge::ChallengeLevelRewardGivingFinishedEvent>,
     "ChallengeLevel", "Default"},
    {Is<SeasonPass::SeasonPassRewardBundleApplyStartedEvent>, Is<SeasonPass::SeasonPassRewardBundleApplyFinishedEvent>,
     "SeasonPass", "", BundleOf},
    {Is<Clan::OnClanJoinRewardGivingStartedEvent>, Is<Clan::OnClanJoinRewardGivingFinishedEvent>, "Clan",
     "Join_Reward"},
    {Is<TaskRewardGivingStartedEvent>, Is<TaskRewardGivingFinishedEvent>, "EndOfTask", "Default"},
    {Is<KeyShopPurchaseResultGivingStartedEvent>, Is<KeyShopPurchaseResultGivingFinishedEvent>, "OtherShops",
     "KeyShop_Default_", SkuOf},
    {Is<DynamicSpecialOfferPurchaseResultGivingStartedEvent>, Is<DynamicSpecialOfferPurchaseResultGivingFinishedEvent>,
     "OtherShops", "SpecialOffer_Dynamic_", SkuOf},
    {Is<PiggyBankPurchaseResultGivingStartedEvent>, Is<PiggyBankPurchaseResultGivingFinishedEvent>, "OtherShops",
     "PiggyBank_Default_", SkuOf},
    {Is<CloudServiceDataLoadStartedEvent>, Is<CloudServiceDataLoadFinishedEvent>, "Misc", "CloudService"},
    {Is<SkipScenarioStartedEvent>, Is<SkipScenarioFinishedEvent>, "Misc", "SkipScenario"},
    {Is<DynamicDifficultyRewardGivingStartedEvent>, Is<DynamicDifficultyRewardGivingFinishedEvent>, "Misc",
     "DynamicDifficulty"},
    {Is<NeighbourChangeLevelPopupOpenedEvent>, Is<NeighbourChangeLevelPopupClosedEvent>, "Misc",
     "NeighbourChangeLevel"},
    {Is<GiftCodeRewardGivingStartedEvent>, Is<GiftCodeRewardGivingFinishedEvent>, "Misc", "GiftCode"},
    {Is<ReferralRewardGivingStartedEvent>, Is<ReferralRewardGivingFinishedEvent>, "Misc", "Referral"},
    {Is<FireBaseNotificationRewardGivingStartedEvent>, Is<FireBaseNotificationRewardGivingFinishedEvent>, "Misc",
     "Notif"},
    {Is<OnLevelReachedRewardGivingStarted>, Is<OnLevelReachedRewardGivingFinished>, "Misc", "LevelReachedReward"},
};

}  // namespace

void PlacePortsResourceAnalyticsHandler::Handle(const GameEvent& event) {
    for (const auto& [begins, ends, itemType, itemId, detail] : giftPlaces) {
        const bool isBegin = begins(event);
        // Must come before the call of detail below, which relies on the event being one of this
        // row's two.
        if (!isBegin && !ends(event)) continue;
        // Built in the same way for both events: a begin and an end with the same package name
        // give equal ports.
        const ResourcePort port{std::string(itemType), std::string(itemId) + detail(event)};
        // Ends the search, so an event opens or closes at most one port.
        return isBegin ? ports.OpenPort(port) : ports.ClosePort(port);
    }
}

// Opens the screen's place under the same port that HandleGameStatesClosings later builds to close
// it.
void PlacePortsResourceAnalyticsHandler::HandleGameStatesOpenings(const GameState& opened) {
    TellPlaceOf(opened, [this](const ResourcePort& port) { ports.OpenPort(port); });
}
void PlacePortsResourceAnalyticsHandler::HandleGameStatesClosings(const GameState& closed) {
    TellPlaceOf(closed, [this](const ResourcePort& port) { ports.ClosePort(port); });
}
