/*
 * Sets up a running game in which the player is in the middle of a pursuit, so that tests can tap,
 * buy and move time. Two helpers write the event as the server would send it. The stage registers
 * configurations and services first, marks tutorials and the intro as seen, and then answers with
 * the event and opens the main menu. Its actions drive the scene by node names and let frames
 * pass, while the getters read the state of the running event's controller.
 */
#pragma once

#include <fmt/format.h>

#include "economy/GameProfiler.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "liveops/events/pursuit/MissionPursuitController.h"
#include "liveops/events/pursuit/MissionPursuitPopups.h"
#include "server/client/BrisquelServerCommunicationService.h"
#include "server/client/URLRepositoryService.h"
#include "server/profile/UserAvatarsManager.h"
#include "tests/support/liveops/LiveOpsStage.h"
#include "ui/tutorial/TutorialManager.h"

namespace MissionPursuit {

// Missions that are completed by a tap and bring one badge each.
inline std::string Taps(const std::vector<std::string>& ids) {
    std::string json;
    for (const std::string& id : ids)
        json += fmt::format(R"({}{{"type": "sample", "id": "{}", "data": "{{\"message\": \"{}\"}}"}})",
                            json.empty() ? "" : ", ", id, id);
    return fmt::format(R"({{"json": [{}]}})", json);
}

// It is noon of the event's first day. Players can play for six days in all, and then have two days to claim their
// rewards.
inline std::string Pursuit(const std::string& more = R"("leaderboard": {"sections": []},)") {
    // 1743120000 - 1742428800 is 691200 seconds, or eight days, and finishTime takes the last two
    // of them. The text in "more" is put between two fields, so it has to end with a comma.
    return fmt::format(R"({{"id": "7", "eventRepetitionUuId": "r1", "startTime": 1742428800, "endTime": 1743120000,
        "originTime": 1742428800, "finishTime": 172800, "configVersion": 1, {}
        "clientEventType": "Zoror3.LiveOps.MissionPursuit.Data.MissionPursuitMetaData",
        "eventRootType": "Zoror3.LiveOps.MissionPursuit.Game.MissionPursuitEventRoot",
        "passiveTasks": {{"badgesPerLevel": 2, "rialsPerDice": 100000, "rialsPerBadge": 30000}},
        "lottery": {{"segments": [{{"badges": 10}}, {{"badges": 30}}, {{"badges": 30}}]}},
        "mission": {{"missionsCount": 3, "days": [
            {{"rewardBadges": 10, "rewardDices": 5, "dices": [{{"step": 2, "amount": 3}}], "missions": {}}},
            {{"missions": {}}}]}},
        "specialMission": {{"missions": {}, "dailyMissions": {}}}}})",
                       more, Taps({"a", "b", "c", "d"}), Taps({"e", "f"}), Taps({"long", "longer"}),
                       Taps({"first", "second", "third"}));
}

// A player in the pursuit. The server has no leaderboards.
struct PursuitStage : LiveOpsStage {
    explicit PursuitStage(KeyValueStore& owned, EventLifeTimeStage stage = EventLifeTimeStage::Activated,
                          const std::string& event = Pursuit(), Show show = Show::Nothing)
        : LiveOpsStage(owned, show) {
        for (const char* name : {"URLRepository", "UserAvatarManager"}) {
            settings.push_back(Load<AuthoredConfiguration>(std::string("configurations/") + name));
            settings.back()->RegisterSelf(configurations);
        }
        ServiceLocator::Register(addresses.emplace());
        URLs urls = addresses->CurrentUrls();
        // The pursuit counts as online with this address. Tests of offline play clear the
        // addresses again with SetCurrentUrls({}).
        urls.JWTServer = "https://example.org/";
        addresses->SetCurrentUrls(urls);
        for (Service* service : std::initializer_list<Service*>{&shops, &communication.emplace(), &avatars.emplace()})
            ServiceLocator::Register(*service);
        noBoards.emplace("r1",
                         std::vector<AnswerScript::Line>{
                             {"leaderboard", {liveOps, [](const HttpRequest<>&) { return std::string("null"); }}}},
                         1);
        TutorialManager& tutorials = manager->GetNode().AddChild("tutorials").AddScript<TutorialManager>();
        for (const int known : {131, 132, 133, 134}) tutorials.SetTutorialShowed(known);
        // The key starts with the event's id and repetition, "7_r1". It must be set before the
        // main menu opens, or the intro would cover the button that tests tap.
        PersistentBool("7_r1_intro_isShowed").Set(true);
        Answer(stage, event);
        OpenMainMenu();
    }
    // Requires a started event. Tests that expect none ask liveOps.Find themselves.
    MissionPursuitController& Event() { return *liveOps.Find<MissionPursuitController>(); }
    int Badges() { return Event().lobby.Badges(); }
    int Dices() { return Event().lobby.Dices(); }
    std::vector<std::string> Shown() {
        std::vector<std::string> ids;
        for (const auto& mission : Event().missionTab.Shown()) ids.push_back(mission->Id());
        return ids;
    }
    void Tap(std::string_view name) {
        LiveOpsStage::Tap(name);
        Rest();
    }
    // Lets half a second pass in only two frames, as each one is drawn if pictures are on.
    void Rest() {
        for (int frames = 0; frames < 2; ++frames) GetRuntime().Step(0.25f);
    }
    void OpenLobby() {
        Tap("missionPursuitButton");
        if (manager->GetPopup<Popup_MissionPursuitPassiveTasksResult>()) Tap("okButton");
    }
    void TapIn(std::string_view row, std::string_view button) {
        ASSERT_TRUE(Scenes::FindNode(row)) << row;
        Node& tapped = *Scenes::FindNode(row)->FindNode(button);
        // Rows share the names of their buttons, but Tap looks for one name in the scene. The
        // button "claimButton" in row "b" becomes "claimButtonOfb", so the same button of a row
        // can be found here again only after the row is rebuilt.
        tapped.SetName(fmt::format("{}Of{}", button, row));
        Tap(tapped.Name());
    }
    void Claim(std::string_view id) {
        TapIn(id, "completeButton");
        TapIn(id, "claimButton");
    }
    void Pass(TimeSpan time) {
        clock.Pass(time);
        // Frames for more than a second let the running game notice the new time. Tests that must
        // move time without this call clock.Pass directly.
        Run(1.1f);
    }
    // Buys a package that brings a coin.
    void Buy(std::int64_t price, const char* currency) {
        struct Package : HardCurrencyPackage {
            void Apply() override { ServiceLocator::Find<GameProfiler>().ChangeCoin(1, "Test"); }
        };
        const auto package = std::make_shared<Package>();
        package->sku = currency;
        package->price = Money(Decimal(price, 0), currency);
        // Purchase only starts the deal, and Pay completes it by the sku, which is why the
        // currency serves as both.
        shop.Purchase(package, {}, {});
        market.Pay(currency);
    }

    ShopPopupCreator shops;
    std::vector<std::unique_ptr<AuthoredConfiguration>> settings;
    std::optional<URLRepositoryService> addresses;
    std::optional<UserAvatarsManager> avatars;
    std::optional<BrisquelServerCommunicationService> communication;
    std::optional<AnswerScript> noBoards;
};

}  // namespace MissionPursuit
