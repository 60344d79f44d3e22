/*
 * Defines the analytics event for a change in a skin's state, and the controller that sends it
 * when the main menu opens.
 */
#pragma once

#include "analytics/AnalyticsDataBase.h"
#include "foundation/base/Hears.h"
#include "kit/EnumNames.h"
#include "map/skins/CharacterSkinHandlers.h"

struct MainMenuOpenEvent;

struct AnalyticsData_CharacterSkin : AnalyticsDataBase {
    AnalyticsData_CharacterSkin(std::string_view state, CharacterName owner, std::string skinId)
        : State(state), OwnerCharacterName(NameOf(owner)), SkinId(std::move(skinId)) {
        // Uses the member SkinId, because the parameter skinId has already been moved from. Owner
        // "Dad", id "7" and state "Collected" give "CharactersSkins:Dad:7:Collected".
        AddDesignEvent("CharactersSkins:" + OwnerCharacterName + ':' + SkinId + ':' + State);
    }

    const std::string State;
    const std::string OwnerCharacterName;
    const std::string SkinId;
};

// Each time the main menu opens, reports the states of clothes that have not been reported yet.
class CharacterSkinsAnalyticsController : public virtual Living {
  public:
    explicit CharacterSkinsAnalyticsController(const CharacterSkins& all);

  private:
    void TrySendNeededAnalytics();

    // Kept by reference, so the list must outlive this controller.
    const CharacterSkins& allCharacterSkins;
    Hears<MainMenuOpenEvent> menuOpened{*this, &CharacterSkinsAnalyticsController::TrySendNeededAnalytics};
};
