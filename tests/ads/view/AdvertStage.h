/*
 * Gives tests a stage on which adverts can be requested without a real level or map. Its
 * constructor registers the transitions and the data manager as services and then names the test
 * networks, and UseNetworks feeds serverConfig a configuration that puts them in order. Wait then
 * drives the scheduler and the stage together, so that time limits can run out.
 */
#pragma once

#include <fmt/format.h>

#include "ads/view/MainAdvertisementPlacementsManager.h"
#include "shell/data/DataManager.h"
#include "tests/economy/view/shop/MenuStage.h"
#include "tests/support/ads/TestNetwork.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/transitions/GameTransitionManager.h"

// Says where the player is.
struct TestTransitions : GameTransitionManager {
    bool isInCampaign = true;

    void GoToLevel(BoardConfig&, int) override {}
    bool IsInCampaign() const override { return isInCampaign; }
    bool IsInMap() const override { return !isInCampaign; }

  protected:
    void GoToMap(std::unique_ptr<TransitionEffect>, std::string_view, bool, Delegate<>) override {}
};

struct AdvertStage : MenuStage {
    explicit AdvertStage(Show show = Show::Nothing) : MenuStage(show) {
        for (Service* service : std::initializer_list<Service*>{&transitionsOfGame, &data})
            ServiceLocator::Register(*service);
        NameTestNetworks();
    }
    // Configures these networks, which are asked in this order.
    void UseNetworks(const std::vector<std::string_view>& names, const std::string& more = R"("other": {})") {
        // Two names give priorities 0 and 1, with a comma only before the second, so the list
        // stays valid JSON.
        std::string players;
        for (std::size_t priority = 0; priority < names.size(); ++priority)
            players += fmt::format(R"({}{{"playerType": "{}", "isEnable": true, "priority": {}, "dailyMaxPlaysCount": 2,
                "platformData": {{"rewardedZoneId": "r", "interstitialZoneId": "i", "rewardedPlacementZoneIds": [
                    {{"placementName": "LifePopup", "zoneId": "lives"}}]}}}})",
                                   priority == 0 ? "" : ",", names[priority], priority);
        // The policy is read here, so a test has to set it before this call. The text in more
        // follows a comma and therefore must hold at least one JSON member.
        serverConfig.Take(fmt::format(R"({{"config": {{"advertisementPlayersDataContainer_V3": {{"adPlayers": [{}],
            "choosingPolicyType": "Zoror3.Overlay.Advertisement.Service.ChoosingPolicy.{}AdvertisementPlayerPolicy"}},
            {}}}}})",
                                      players, policy, more));
    }
    // Lets game time pass.
    void Wait(float seconds) {
        for (float time = 0; time < seconds; time += 0.1f) {
            scheduler.AdvanceTime(0.1f);
            Step();
        }
    }

    std::string policy = "PriorityBased";
    TestTransitions transitionsOfGame;
    DataManager data;
};
