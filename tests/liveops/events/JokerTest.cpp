#include <GLES3/gl3.h>
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "liveops/events/joker/JokerEventController.h"
#include "liveops/events/joker/Popup_JokerIntro.h"
#include "liveops/events/joker/Popup_JokerLoseWarning.h"
#include "liveops/events/joker/Popup_JokerMain.h"
#include "tests/liveops/events/SeasonPassStage.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"

namespace {

using namespace Joker;
using enum EventLifeTimeStage;
using testing::ElementsAre;

constexpr int Steps = 12;
constexpr int GrandPrize = 3000;

// How likely the joker is in the first play, and in those after it.
std::string Event(float first, float later, int steps = Steps) {
    std::string chances;
    for (int i = 0; i < steps; ++i)
        chances += fmt::format(R"({}{{"firstTimePossibilityChance": {}, "noneFirstTimePossibilityChance": {}}})",
                               i ? ", " : "", first, later);
    return R"({"id": "12", "eventRepetitionUuId": "r1", "startTime": 1742400000, "endTime": 1743000000,
        "configVersion": 1, "clientEventType": "Zoror3.LiveOps.Joker.Data.JokerEventMetaData",
        "eventRootType": "Zoror3.LiveOps.Joker.Game.JokerEventRoot", "playCosts": [100, 200], "tryCosts": [50, 80],
        "finalReward": {"reward": "CoinReward", "count": 3000}, "possibilityConfigs": [)" +
           chances + "]}";
}

// Somebody on the map who has seen the introduction.
struct JokerStage : SeasonPassStage {
    explicit JokerStage(KeyValueStore& owned, const std::string& event = Event(0, 0), Show show = Show::Nothing)
        : SeasonPassStage(owned, show), showsPictures(show == Show::Pictures) {
        ladder->RegisterSelf(configurations);
        ServiceLocator::Find<TutorialManager>().SetTutorialState(124, 1);
        Look(false);
        Answer(Activated, event);
        OpenMainMenu();
        Run(1);
        if (const auto intro = manager->GetPopup<Popup_JokerIntro>()) intro->Close();
        Run(0.5f);
    }
    ~JokerStage() override { Look(true); }

    Ptr<JokerEventController> Running() { return liveOps.Find<JokerEventController>(); }
    JokerPlay State() { return Running()->State(); }
    bool IsOpen() { return bool(manager->GetPopup<Popup_JokerMain>()); }
    int Coins() { return (*player)->profiler.CoinCount(); }
    void Enter() {
        Tap("jokerButton");
        Run(1);
        ASSERT_TRUE(IsOpen());
    }
    void Play() {
        Enter();
        for (int taps = 0; taps < 2; ++taps) Tap("playButton");
        Run(2);
    }
    // Two fingers, and then he looks at what it was.
    void OpenABox(float seconds = 5) {
        for (const char* box : {"box2", "box3"}) Tap(box);
        Run(seconds);
    }
    void Leave() {
        Tap("closeButton");
        Run(0.5f);
        if (manager->GetPopup<Popup_JokerLoseWarning>()) Tap("reject");
        Run(0.5f);
    }

    // Only then anything is drawn.
    void SavePicture(const std::string& name) {
        if (!showsPictures) return;
        Look(true);
        SeasonPassStage::SavePicture(name);
        Look(false);
    }
    void Look(bool isLooking) const {
        if (showsPictures) (isLooking ? glDisable : glEnable)(GL_RASTERIZER_DISCARD);
    }

    const bool showsPictures;
    std::unique_ptr<AuthoredConfiguration> ladder = Load<AuthoredConfiguration>("configurations/JokerStages");
};

struct HeardFacts : IAnalyticsProvider {
    explicit HeardFacts(std::vector<std::string>& heard) : heard(heard) {}
    void SendAnalytics(const AnalyticsDataBase& event) override {
        for (const DesignEvent& fact : event.DesignEvents())
            if (fact.id.starts_with("Joker")) heard.push_back(fact.id);
    }
    std::vector<std::string>& heard;
};

TEST(JokerTest, WhoFindsAGiftOnEachStepWinsTheGrandPrize) {
    for (const char* language : {"en", "fa"}) {
        MemoryStore store;
        JokerStage stage(store, Event(0, 0), Stage::Show::Pictures);
        stage.localization.SetCurrentLanguageCode(language);
        const auto save = [&](const std::string& name) {
            stage.SavePicture(fmt::format("joker-{}-{}", name, language));
        };
        stage.Enter();
        save("invitation");
        stage.Tap("playButton");
        stage.Run(2);
        save("boxes");
        stage.OpenABox(1.4f);
        save("found");
        stage.Run(4);
        for (int step = 1; step < Steps - 1; ++step) stage.OpenABox();
        save("last-step");
        stage.OpenABox(6);
        save("grand-prize");
        stage.Run(5);
        stage.TakeRewards();
        EXPECT_FALSE(stage.IsOpen());
        EXPECT_GE(stage.Coins(), 1000 + GrandPrize);
    }
}

}  // namespace
