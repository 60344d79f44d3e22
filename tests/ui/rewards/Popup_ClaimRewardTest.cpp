#include <gtest/gtest.h>

#include "economy/Events.h"
#include "runtime/interface/Canvas.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/ui/rewards/RewardStage.h"
#include "ui/popups/Popup_Credits.h"
#include "ui/popups/Popup_TouchDisabler.h"
#include "ui/rewards/Popup_ClaimReward.h"
#include "ui/rewards/RewardScenarioPlayer.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

template <class... Kinds>
RewardList ListOf(const Kinds&... rewards) {
    RewardList list;
    (list.push_back(rewards.Clone()), ...);
    return list;
}

struct ClaimStage : RewardStage {
    using RewardStage::RewardStage;

    bool IsOpen() { return bool(manager->GetPopup<Popup_ClaimReward>()); }
    void Play(float seconds) {
        for (float played = 0; played < seconds; played += 0.1f) {
            GetRuntime().Step(0.1f);
            scheduler.AdvanceTime(0.1f);
        }
    }
    std::vector<std::string> ShownKinds() {
        std::vector<std::string> kinds;
        for (const auto& shown : manager->GetCanvas().GetNode().FindAll<BaseRewardPresentation>())
            kinds.push_back(TypeOf(shown->PresentingReward()).FullName());
        return kinds;
    }
    std::string Counted(HudType type) { return TextOf(*hud->TryGetHudElement(type), "amountText"); }

    int closings = 0;
    Delegate<> onClosed{events, [this] { ++closings; }};
};

}  // namespace

TEST(Popup_ClaimRewardTest, MixedRewardsFlyIntoTheirCounters) {
    ClaimStage stage(ClaimStage::Show::Pictures);
    stage.player->profiler.SetCoinCount(1000);
    RewardList inner = ListOf(CoinReward(30), KeyReward(1));
    const RewardList all =
        ListOf(CoinReward(100), InfiniteLifeReward(1800), KeyReward(2), RainbowBoosterReward(1), HammerPowerUpReward(2),
               BroomPowerUpReward(1), HandPowerUpReward(1), TntRainbowBoosterReward(1), DoubleBombBoosterReward(3),
               InfiniteRainbowBoosterReward(900), CharacterSkinReward("winter"), ComplexReward(std::move(inner)));
    ExpectError("CharacterSkinReward is lost");
    const int keys = stage.player->profiler.KeyCount();
    Rewards::Give(all, {PersistentInt("given").To(1)}, stage.onClosed, {.isAggregated = false});
    EXPECT_EQ(stage.store.GetInt("given"), 1);
    EXPECT_EQ(stage.player->profiler.CoinCount(), 1130);
    EXPECT_EQ(stage.Counted(HudType::Coin), "1000")
        << "coin counter does not include coins that are still in the chest";

    stage.Play(0.3f);
    stage.SavePicture("claim-reward-chest");
    stage.Play(3.1f);
    EXPECT_EQ(stage.ShownKinds().size(), 13u) << "all rewards are shown together, with bundles taken apart";
    stage.SavePicture("claim-reward-many");
    stage.Play(6);
    EXPECT_FALSE(stage.IsOpen());
    EXPECT_EQ(stage.closings, 1);
    EXPECT_EQ(stage.Counted(HudType::Coin), "1130");
    EXPECT_EQ(stage.Counted(HudType::Key), std::to_string(keys + 3));
    EXPECT_EQ(stage.Counted(HudType::Life), std::to_string(stage.player->profiler.LifeCount()));
}

TEST(Popup_ClaimRewardTest, LifeCounterRisesAsLivesArrive) {
    const struct {
        int before, given;
        const char* seen;
    } gifts[] = {{1, 3, "1234"}, {4, 5, "5"}};  // lives beyond the capacity are lost
    for (const auto& gift : gifts) {
        ClaimStage stage;
        stage.player->profiler.SetLifeCount(gift.before);
        LifeReward lives(gift.given);
        Rewards::Give(lives, {});
        std::string seen;
        for (int i = 0; i < 80; ++i) {
            stage.player->profiler.Update();
            stage.Play(0.1f);
            const std::string now = stage.Counted(HudType::Life);
            if (!seen.ends_with(now)) seen += now;
        }
        EXPECT_EQ(seen, gift.seen);
    }
}

TEST(Popup_ClaimRewardTest, CountersAreRightWheneverThePopupCloses) {
    for (const float seconds : {0.f, 1.f, 2.2f, 3.f}) {  // coins in the chest, on their way, leaving
        ClaimStage stage;
        const CoinReward coins(12);
        Rewards::Show(coins, stage.onClosed);
        stage.Run(seconds);
        stage.manager->ClosePopup(true);
        stage.Run(2);
        EXPECT_EQ(stage.Coins(), std::to_string(stage.player->profiler.CoinCount()))
            << "coin counter is right if the popup closes at second " << seconds;
        EXPECT_EQ(stage.closings, 1);
    }
}

TEST(Popup_ClaimRewardTest, MergesRewardsOfOneKindByDefault) {
    ClaimStage stage;
    const RewardList rewards = ListOf(CoinReward(10), CharacterSkinReward("winter"), CoinReward(20));
    Rewards::Show(rewards);
    stage.Run(1.8f);
    EXPECT_EQ(stage.ShownKinds(), (std::vector<std::string>{"CharacterSkinReward", "CoinReward"}));
    stage.manager->ClosePopup(true);
    Rewards::Show(rewards, {}, {.isAggregated = false});
    stage.Run(1.8f);
    EXPECT_EQ(stage.ShownKinds(), (std::vector<std::string>{"CoinReward", "CharacterSkinReward", "CoinReward"}));
}

TEST(Popup_ClaimRewardTest, StaysClosedWithoutRewards) {
    ClaimStage stage;
    const PersistentBool isTaken("isTaken");
    Rewards::Give(RewardList(), {isTaken.To(true)}, stage.onClosed);
    EXPECT_FALSE(stage.IsOpen());
    EXPECT_EQ(stage.closings, 1);
    EXPECT_TRUE(isTaken.Get());
}

TEST(Popup_ClaimRewardTest, WaitsForConfirmationIfAsked) {
    ClaimStage stage;
    Rewards::Show(CoinReward(10), stage.onClosed, {.needsConfirmation = true, .fliesToHud = false});
    EXPECT_EQ(stage.Coins(), std::to_string(stage.player->profiler.CoinCount()))
        << "coin counter is up to date at once if no coins will fly to it";
    stage.Play(8);
    ASSERT_TRUE(stage.IsOpen());
    Input::PressKey(Key::Back);
    stage.Step();
    ASSERT_TRUE(stage.IsOpen()) << "back key does not close the reward popup";
    stage.Tap("closeConfirmationButton");
    stage.Tap("closeConfirmationButton");
    stage.Run(1);
    EXPECT_EQ(stage.closings, 1);
    EXPECT_EQ(stage.recorded.Count<UpdateGUIEvent>(), 1u);
}

TEST(Popup_ClaimRewardTest, AddsCountersWhereThereAreNone) {
    ClaimStage stage;
    stage.hud->GetNode().DestroyNow();
    stage.Step();
    Rewards::Show(CoinReward(10));
    stage.Step();
    EXPECT_TRUE(Scenes::Find<HudPresentationController>());
    stage.Play(4);
    EXPECT_FALSE(stage.IsOpen());
    EXPECT_TRUE(Scenes::Find<HudPresentationController>()) << "added counters stay while coins fly to them";
    Rewards::Show(CoinReward(10));
    stage.Play(4);
    EXPECT_TRUE(Scenes::Find<HudPresentationController>()) << "added counters stay for the coins of the next gift";
    while (Scenes::Find<HudPresentationController>()->GetNode().Get<CanvasGroup>()->Alpha() == 1) stage.Play(0.1f);
    Rewards::Show(CoinReward(10));
    stage.Play(4);
    EXPECT_TRUE(Scenes::Find<HudPresentationController>())
        << "added counters stay for a gift that comes while they fade out";
    stage.Play(3);
    EXPECT_FALSE(Scenes::Find<HudPresentationController>());
}

TEST(Popup_ClaimRewardTest, AddsCountersWhenAPopupHidesTheOthers) {
    ClaimStage stage;
    stage.hud->GetNode().SetParent(stage.manager->OpenPopup<Popup_Credits>()->GetNode());
    for (const std::size_t counters : {1, 2}) {
        Rewards::Show(CoinReward(10));
        EXPECT_EQ(Scenes::Root().FindAll<HudPresentationController>().size(), counters);
        stage.manager->CurrentPopup()->Close();
        stage.manager->OpenPopup<Popup_Credits>();
    }
}

TEST(Popup_ClaimRewardTest, SecondGiftUsesTheCountersAddedForTheFirst) {
    ClaimStage stage;
    stage.hud->GetNode().SetParent(stage.manager->OpenPopup<Popup_Credits>()->GetNode());
    const Ptr<Popup_Credits> above = stage.manager->OpenPopup<Popup_Credits>();
    Rewards::Show(CoinReward(10));
    stage.Play(4);
    above->Close();
    Rewards::Show(CoinReward(10));
    for (const auto& hud : Scenes::Root().FindAll<HudPresentationController>())
        if (hud->GetNode().Get<CanvasGroup>()->Alpha() > 0)
            EXPECT_EQ(stage.TextOf(*hud->TryGetHudElement(HudType::Coin), "amountText"),
                      std::to_string(stage.player->profiler.CoinCount() - 10));
}

TEST(Popup_ClaimRewardTest, SimultaneousGiftsShareTheAddedCounters) {
    ClaimStage stage;
    stage.hud->GetNode().DestroyNow();
    stage.Step();
    for (int gifts = 0; gifts < 2; ++gifts) Rewards::Show(CoinReward(10));
    EXPECT_EQ(Scenes::Root().FindAll<HudPresentationController>().size(), 1u);
}

TEST(Popup_ClaimRewardTest, CoveredCountersStayHiddenWhileOtherScreensClose) {
    ClaimStage stage;
    const auto open = [&stage] { return Ref(stage.Open<HudPresentationController>("Moldes/parts/ResourceHud").Get()); };
    const auto claim = open(), shop = open();
    const auto isSeen = [&stage] { return stage.hud->GetNode().Get<CanvasGroup>()->Alpha() > 0; };
    claim->GetNode().DestroyNow();
    stage.Step();
    EXPECT_FALSE(isSeen());
    shop->GetNode().Destroy();
    const auto next = open();
    stage.Step();
    EXPECT_FALSE(isSeen()) << "covered counters stay hidden while one screen replaces another";
    next->GetNode().DestroyNow();
    stage.Step();
    EXPECT_TRUE(isSeen());
    const auto lobby = open(), popup = open(), newest = open();
    popup->GetNode().Destroy();
    lobby->GetNode().Destroy();
    stage.Step();
    EXPECT_FALSE(isSeen()) << "covered counters stay hidden while two screens below the newest close";
}

TEST(Popup_ClaimRewardTest, AddsCountersWhenAStoryHidesTheMenu) {
    ClaimStage stage;
    Node& menu = stage.manager->OpenPopup<Popup_TouchDisabler>()->GetNode();
    stage.hud->GetNode().SetParent(menu);
    menu.AddScript<CanvasGroup>().SetTouchable(false);
    Rewards::Show(CoinReward(10));
    EXPECT_EQ(Scenes::Root().FindAll<HudPresentationController>().size(), 2u);
}

TEST(Popup_ClaimRewardTest, SavesPictures) {
    LanguageBasedString why;
    why.Add("en", "For reaching level 20");
    why.Add("fa", "برای رسیدن به مرحله‌ی ۲۰");
    for (const char* language : {"en", "fa"}) {
        ClaimStage stage(ClaimStage::Show::Pictures, language);
        Rewards::Show(ListOf(CoinReward(500), InfiniteLifeReward(3600), RainbowBoosterReward(2)), {},
                      {.subtitle = why, .needsConfirmation = true});
        stage.Play(3);
        stage.SavePicture(std::string("claim-reward-") + language);
        stage.Tap("closeConfirmationButton");
        stage.Play(0.5f);
        stage.SavePicture(std::string("claim-reward-leaving-") + language);
    }
}

namespace {

struct Stories : MapScenarios {
    bool isInMap = true;
    std::vector<std::string> played;
    Delegate<> onFinish;

    bool IsInMap() const override { return isInMap; }
    void PlayScenario(const ResourceScenarioConfig& scenario, Delegate<> onPlayed, bool shouldSaveChanges) override {
        EXPECT_FALSE(shouldSaveChanges);
        played.push_back(scenario.resourcePath);
        onFinish = std::move(onPlayed);
    }
};
struct QuickTransitions : GameTransitionManager {
    explicit QuickTransitions(Stories& stories) : stories(stories) {}
    void GoToLevel(BoardConfig&, int) override {}
    bool IsInCampaign() const override { return true; }
    bool IsInMap() const override { return stories.isInMap; }
    void GoToMap(std::unique_ptr<TransitionEffect>, std::string_view, bool keepPopups,
                 Delegate<> onMapLoadComplete) override {
        EXPECT_FALSE(keepPopups);
        stories.isInMap = true;
        onMapLoadComplete();
    }
    Stories& stories;
};

}  // namespace

TEST(RewardScenarioPlayerTest, PlaysStoriesOneAfterAnother) {
    ClaimStage stage;
    Stories stories;
    QuickTransitions moves(stories);
    ServiceLocator::Register(stories);
    ServiceLocator::Register(moves);
    const auto darkness = Load<AuthoredConfiguration>("configurations/DarkInTransitionEffect");
    darkness->RegisterSelf(stage.configurations);

    KeyReward first(1), second(2);
    first.Attach<RewardPresentationClaimScenarioComponent>(ResourceScenarioConfig{"stories/first"});
    first.Attach<RewardPresentationPreviewScenarioComponent>(ResourceScenarioConfig{"stories/preview"});
    second.Attach<RewardPresentationClaimScenarioComponent>(ResourceScenarioConfig{"stories/second"});
    const ComplexReward bundle(ListOf(first, CoinReward(5), second));
    stories.isInMap = false;
    Rewards::Show(bundle, stage.onClosed, {.isAggregated = false});
    stage.Run(5);
    EXPECT_FALSE(stage.IsOpen());
    EXPECT_EQ(stories.played, (std::vector<std::string>{"stories/first"}));
    EXPECT_EQ(stage.closings, 0);
    stories.onFinish();
    EXPECT_EQ(stories.played.back(), "stories/second");
    stories.onFinish();
    EXPECT_EQ(stage.closings, 1);

    PreviewRewardScenarioPlayer::PlayScenariosFor(first, stage.onClosed);
    EXPECT_EQ(stories.played.back(), "stories/preview");
    PreviewRewardScenarioPlayer::PlayScenariosFor(second, stage.onClosed);
    EXPECT_EQ(stage.closings, 2) << "reward without a preview story completes at once";
}
