/*
 * Translates game events and the opening and closing of screens into ports, the places to which
 * resource changes are credited. Each handler remembers enough state to build the item id of its
 * port, and closes a port with the same text with which it opened it. The shop handler also reads
 * the level info handler, to tell a first try from a retry. The states it keeps are prefixes,
 * which end in an underscore and are completed by a level type and the thing bought.
 */
#include "analytics/adapters/ResourcesAnalyticsHandlers.h"

#include "ads/Adverts.h"
#include "board/engine/Events.h"
#include "board/engine/LevelContinuingSystem.h"
#include "board/view/screen/CampaignGameplayState.h"
#include "clan/game/Events.h"
#include "clan/screens/Popup_ClanMain.h"
#include "economy/Events.h"
#include "economy/shop/PurchaseEvents.h"
#include "economy/view/Popup_Life.h"
#include "economy/view/Popup_TicketRefill.h"
#include "economy/view/luckyspinner/Popup_LuckySpinner.h"
#include "economy/view/shop/Popup_Shop.h"
#include "foundation/base/StringExtension.h"
#include "kit/Text.h"
#include "map/story/Popup_Tasks.h"
#include "server/profile/Popup_UserProfileNameRegistration.h"
#include "shell/framework/GameManager.h"
#include "social/NeighborhoodChallengeManager.h"
#include "social/view/challenge/NeighborhoodChallengeGameplayState.h"
#include "social/view/challenge/State_NeighborhoodChallengeLobby.h"
#include "ui/level/Popup_LevelInfo.h"
#include "ui/mainmenu/Popup_MainMenu.h"
#include "ui/popups/Popup_InfiniteLife.h"

namespace {

template <class... Kinds>
bool IsAny(const auto& object) {
    // True if the object is of at least one of the kinds; the test stops at the first match.
    return (As<Kinds>(object) || ...);
}

std::string SkuOf(const PurchaseResultGivingEvent& event) { return UnderscoreToCamelCase(event.package.sku); }
std::string NameOf(const SocialNetworkFreeRewardGivingEvent& event) { return Replaced(event.socialName, "_", ""); }

}  // namespace

std::string GetCurrentLevelType() {
    const Ptr<GameManager> screens = GameManager::Instance();
    // Without a game manager, or on a screen that is not a level, the result is "ResultNone". A
    // level of neither known kind gives the name of its node.
    const auto level = screens ? As<GameplayState>(screens->CurrentState()) : nullptr;
    if (!level) return "ResultNone";
    if (As<NeighborhoodChallengeGameplayState>(level)) return "Neighbour";
    return As<CampaignGameplayState>(level) ? "Campaign" : level->GetNode().Name();
}

std::string UnderscoreToCamelCase(const std::string& text) {
    if (text.find('_') == std::string::npos) return text;
    std::string joined;
    // Lowering comes first, so "COIN_PACK" becomes "CoinPack", while "COINPACK" has no underscore
    // and keeps its capitals.
    for (const std::string& piece : Split(text, "_")) joined += StringExtension::FirstCharToUpper(Lowered(piece));
    return joined;
}

// --- A level

void MidLevelPortResourceAnalyticsHandler::Handle(const GameEvent& event) {
    // A level begun anew sends the start event again; the flag keeps it from opening the same port
    // twice.
    if (isMidLevel || !As<LevelStartedEvent>(event)) return;
    isMidLevel = true;
    // Kept for the closing, because by then the menu or lobby is open and asking again would give
    // another answer.
    currentLevelTypeItemId = GetCurrentLevelType();
    OpenPort(currentLevelTypeItemId);
}
void MidLevelPortResourceAnalyticsHandler::HandleGameStatesOpenings(const GameState& opened) {
    if (!isMidLevel || !IsAny<Popup_MainMenu, State_NeighborhoodChallengeLobby>(opened)) return;
    isMidLevel = false;
    ClosePort(std::exchange(currentLevelTypeItemId, {}));
}

// --- The clan

void ClanPortResourceAnalyticsHandler::Handle(const GameEvent& event) {
    const auto switched = As<Clan::OnClanTabSwitched>(event);
    if (!switched) return;
    // The old page is closed before the new one opens, so that one clan port at most is open. An
    // empty id means that there is none yet.
    if (!currentOpenItemId.empty()) ClosePort(currentOpenItemId);
    currentOpenItemId = switched->CurrentTab;
    OpenPort(currentOpenItemId);
}
void ClanPortResourceAnalyticsHandler::HandleGameStatesClosings(const GameState& closed) {
    if (As<Clan::Popup_ClanMain>(closed)) ClosePort(std::exchange(currentOpenItemId, {}));
}

// --- Before a level

void LevelInfoPortResourceAnalyticsHandler::Handle(const GameEvent& event) {
    // Stays until the menu or the lobby opens, so each level popup in between counts as a retry.
    if (As<LevelEndedEvent>(event)) levelInfoType = "_Retry";
}
void LevelInfoPortResourceAnalyticsHandler::HandleGameStatesOpenings(const GameState& opened) {
    // After a campaign level has ended this opens "Campaign_Retry"; straight from the menu it is
    // "Campaign_NotRetry".
    if (As<Popup_LevelInfo>(opened)) return OpenPort(levelInfoTargetLevelType + levelInfoType);
    const bool isMenu = bool(As<Popup_MainMenu>(opened));
    if (!isMenu && !As<State_NeighborhoodChallengeLobby>(opened)) return;
    levelInfoTargetLevelType = isMenu ? "Campaign" : "Neighbour";
    levelInfoType = "_NotRetry";
}
void LevelInfoPortResourceAnalyticsHandler::HandleGameStatesClosings(const GameState& closed) {
    // Builds the id again from the two fields, so neither may change while the popup is open.
    if (As<Popup_LevelInfo>(closed)) ClosePort(levelInfoTargetLevelType + levelInfoType);
}

// --- The shop

void ShopPortResourceAnalyticsHandler::Enter(std::string_view state, std::string newLevelType) {
    // One earlier place is remembered. Entering "LifePopup_Default_" from "MainMenu_Default_"
    // keeps the menu's text for Back.
    prePrePurchaseState = std::exchange(prePurchaseState, std::string(state));
    levelType = std::move(newLevelType);
}
void ShopPortResourceAnalyticsHandler::Back() {
    // Returns to the place before, and keeps the one just left as the earlier one.
    std::swap(prePurchaseState, prePrePurchaseState);
    levelType.clear();
}

void ShopPortResourceAnalyticsHandler::HandleGameStatesOpenings(const GameState& opened) {
    if (As<Popup_MainMenu>(opened)) return Enter("MainMenu_Default_");
    if (As<State_NeighborhoodChallengeLobby>(opened)) return Enter("Lobby_Default_");
    if (IsAny<Popup_Life, Popup_InfiniteLife>(opened)) return Enter("LifePopup_Default_");
    if (As<Popup_TicketRefill>(opened)) return Enter("TicketPopup_Default_");
    if (As<Popup_UserProfileNameRegistration>(opened)) return Enter("UserNameChange_Default_");
    // The level info handler sets these values at the menu, the lobby or the end of a level, not
    // when the popup opens, so it does not matter which of the two handlers hears of the popup
    // first.
    if (As<Popup_LevelInfo>(opened))
        return Enter(levelInfo.IsLevelInfoRetryMode() ? "LevelInfoRetry_" : "LevelInfo_",
                     levelInfo.GetLevelInfoTargetLevelType());
    if (As<Popup_LuckySpinner>(opened)) return Enter("LuckySpinner_");
    if (As<Clan::Popup_ClanMain>(opened)) Enter("Clan_");
}
void ShopPortResourceAnalyticsHandler::HandleGameStatesClosings(const GameState& closed) {
    // These are the popups that call Enter when they open. The menu and the lobby are missing
    // because the next Enter replaces them.
    if (IsAny<Popup_Life, Popup_InfiniteLife, Popup_TicketRefill, Popup_UserProfileNameRegistration, Popup_LevelInfo,
              Popup_LuckySpinner, Clan::Popup_ClanMain>(closed))
        return Back();
    // The shop does not call Enter itself. Its closing leads back only while a change of level is
    // pending, and the exchange makes sure that this happens once.
    if (As<Popup_Shop>(closed) && std::exchange(isNeighbourhoodChangeLevelPending, false)) Back();
}

void ShopPortResourceAnalyticsHandler::Handle(const GameEvent& event) {
    // From a campaign level popup, "coin_pack_1" opens "LevelInfo_CampaignCoinPack1". The context
    // has to be the same when the finished event comes, or the close will not find the port.
    if (const auto bought = As<ShopPurchaseResultGivingStartedEvent>(event))
        return OpenPort(Context() + SkuOf(*bought));
    if (const auto bought = As<ShopPurchaseResultGivingFinishedEvent>(event))
        return ClosePort(Context() + SkuOf(*bought));
    if (const auto visit = As<SocialNetworkFreeRewardGivingStartedEvent>(event))
        return OpenPort(Context() + NameOf(*visit));
    if (const auto visit = As<SocialNetworkFreeRewardGivingFinishedEvent>(event))
        return ClosePort(Context() + NameOf(*visit));
    HandleLevelChange(event);
    if (IsAny<LevelResumeWithExtraMoveEvent, LevelResumeWithAdsExtraMoveEvent, LevelStartedEvent>(event)) {
        // Only these places turn into a running level. "EndGame_" is among them because extra
        // moves bring an ended level back; under a popup's state the start changes nothing.
        for (const std::string_view before : {"MainMenu_Default_", "Lobby_Default_", "EndGame_"})
            if (prePurchaseState == before) return Enter("MidLevel_", GetCurrentLevelType());
    } else if (As<LevelEndedEvent>(event) && prePurchaseState == "MidLevel_") {
        Enter("EndGame_", GetCurrentLevelType());
    }
}

// Another level of the neighbours' challenge, for coins that may have to be bought first.
void ShopPortResourceAnalyticsHandler::HandleLevelChange(const GameEvent& event) {
    const auto answered = As<NeighbourChangeLevelPopupClosedEvent>(event);
    if (As<NeighbourChangeLevelPopupOpenedEvent>(event)) {
        isNeighbourhoodChangeLevelPending = true;
        Enter("NeighbourChangeLevel_Default_");
    } else if (As<NCLevelChangedEvent>(event) || (answered && !answered->confirmResult)) {
        isNeighbourhoodChangeLevelPending = false;
        Back();
    }
}

// --- Adverts

void AdvertPortResourceAnalyticsHandler::Handle(const GameEvent& event) {
    // Results other than a loss or a win leave the previous place as it is.
    if (const auto ended = As<LevelEndedEvent>(event)) {
        if (ended->result == LevelResult::Lose) preAdsState = "_LevelLose";
        if (ended->result == LevelResult::Win) preAdsState = "_LevelWin";
    }
    if (As<AdvertisementSessionOpenEvent>(event)) OpenPort("Ads" + preAdsState);
    // The place must not change during the advert, since the id is put together again here.
    if (As<AdvertisementSessionCloseEvent>(event)) ClosePort("Ads" + preAdsState);
}
void AdvertPortResourceAnalyticsHandler::HandleGameStatesOpenings(const GameState& opened) {
    if (As<Popup_MainMenu>(opened)) preAdsState = "_MainMenu";
    if (As<Popup_Tasks>(opened)) preAdsState = "_TaskPopup";
    if (As<Popup_Life>(opened)) preAdsState = "_LifePopup";
    if (As<Popup_LuckySpinner>(opened)) preAdsState = "_Spinner";
}
void AdvertPortResourceAnalyticsHandler::HandleGameStatesClosings(const GameState& closed) {
    // Whatever was noted before the popup opened, its closing leads to the menu's text.
    if (IsAny<Popup_Tasks, Popup_Life, Popup_LuckySpinner>(closed)) preAdsState = "_MainMenu";
}
