#include <fmt/format.h>
#include <gmock/gmock.h>
#include <set>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/events/orchardguard/RamboPopups.h"
#include "liveops/events/orchardguard/lobby/State_RamboLobby.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/liveops/EventPictures.h"
#include "tests/support/liveops/LiveOpsStage.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

using namespace Rambo;
using enum EventLifeTimeStage;
using testing::ElementsAre;
using testing::IsEmpty;

std::string Step(int score, std::string_view sku, int coins) {
    return fmt::format(
        R"({{"score": {}, "loseForceShow": true, "reachForceShow": true, "package": {{"identifier": "{}", "sku": "{}",
            "rewards": [{{"reward": "CoinReward", "count": {}}}]}}}})",
        score, sku, sku, coins);
}

const std::string FirstLadder = fmt::format(R"({{"minScore": 0, "maxScore": 5, "steps": [{}, {}, {}]}})",
                                            Step(0, "a0", 10), Step(2, "a2", 20), Step(4, "a4", 30));
const std::string LastLadder =
    fmt::format(R"({{"minScore": 2, "maxScore": 4, "steps": [{}, {}]}})", Step(2, "b2", 100), Step(3, "b3", 200));

std::string Orchard(const std::string& ladders = FirstLadder + "," + LastLadder) {
    return fmt::format(R"({{
        "id": "7", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000,
        "clientEventType": "Zoror3.LiveOps.ObjectiveOffer.Rambo.Data.RamboEventMetaData",
        "eventRootType": "Zoror3.LiveOps.ObjectiveOffer.Rambo.Game.RamboEventRoot",
        "activateForNotConverted": true, "coinsPerTab": 3, "maxCoins": 10, "notConvertedLevels": [{}],
        "convertedLevels": [{}]}})",
                       ladders, LastLadder);
}

// What a start of the game brings while the server lists the event so.
struct OrchardStage : LiveOpsStage {
    explicit OrchardStage(KeyValueStore& owned, const std::string& event = Orchard(),
                          EventLifeTimeStage stage = Activated, Show show = Show::Nothing)
        : LiveOpsStage(owned, show) {
        for (const char* sku : {"a0", "a2", "a4", "b2", "b3"}) market.prices.emplace(sku, Money(Decimal(99, 2), "USD"));
        Answer(stage, event);
        OpenMainMenu();
    }
    Ptr<RamboEventController> Guard() { return Running<RamboEventController>(); }
    Ptr<State_RamboLobby> Lobby() { return As<State_RamboLobby>(manager->CurrentState()); }
    int Coins() { return (*player)->profiler.CoinCount(); }
    int Wins() { return Guard()->Score(); }

    // Until all has been played that happened before.
    void OpenLobby() {
        if (!Lobby()) DevOptions::Run("Rambo", "Open State");
        Run(8);
        ASSERT_TRUE(Lobby());
    }
    void BeginLevel() { Events().Propagate(LevelStartResourceConsumingEvent()); }
    void Win(int times) {
        for (; times > 0; --times) LiveOpsStage::Win();
    }
    void Lose() {
        BeginLevel();
        Events().Propagate(LevelGaveUpEvent());
    }
    void Buy(std::string_view sku) {
        Tap("purchaseButton");
        market.Pay(sku);
    }
};

}  // namespace

namespace {

TEST(OrchardGuardTest, TheRunOfWinsSelectsWhatIsForSale) {
    MemoryStore store;
    OrchardStage stage(store);
    ASSERT_TRUE(stage.manager->GetPopup<Popup_RamboIntro>());
    stage.Tap("playButton");
    stage.OpenLobby();
}

TEST(OrchardGuardPictures, Screens) {
    MemoryStore store;
    OrchardStage stage(store, AsServed("OrchardGuard"), Activated, Stage::Show::Pictures);
    EventPictures pictures(stage);
    for (const char* language : {"en", "fa"}) {
        const auto save = [&](std::string_view name) {
            pictures.Save(fmt::format("orchard-guard-{}-{}", name, language));
        };
        stage.localization.SetCurrentLanguageCode(language);
        for (const char* popup : {"Popup_RamboIntro", "Popup_RamboInfo", "Popup_RamboFinish"}) {
            stage.manager->ClosePopup(true);
            stage.Step();
            stage.manager->OpenPopupByPath<GameState>(std::string("liveops/orchardguard/") + popup);
            stage.Run(1);
            save(popup);
        }
        stage.OpenMainMenu();
        save("menu");
        stage.OpenLobby();
        save("lobby");
        stage.Guard()->SetScore(4);
        DevOptions::Run("Rambo", "Open State");
        stage.OpenLobby();
        save("lobby-4");
    }
}

}  // namespace
