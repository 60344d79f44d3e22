#include <gtest/gtest.h>

#include "economy/Rewards.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/ui/rewards/RewardStage.h"
#include "ui/menu/EventProgressHudElement.h"

TEST(RewardPresentationTest, CollectedRewardsFlyIntoTheirCounter) {
    for (const int count : {3, 7, 12, 0, 2147483646}) {
        RewardStage stage;
        CoinReward reward(count);
        reward.Apply();
        stage.hud->TryGetHudElement(HudType::Coin)->Counter().SetDelta(-count);
        const std::string before = stage.Coins();
        Ref<BaseRewardPresentation> shown = stage.Present(reward);
        shown->StartCollectingRewardEffect(*stage.hud);
        stage.Run(0.9f);
        EXPECT_FALSE(shown) << "reward disappears once all its units fly to the counter";
        EXPECT_EQ(stage.Coins(), before);
        stage.Run(0.65f);
        EXPECT_EQ(std::stoi(stage.Coins()), std::stoi(before) + count);
    }
}

TEST(RewardPresentationTest, RewardWithoutACounterShrinksAway) {
    RewardStage stage;
    Ref<BaseRewardPresentation> shown = stage.Present(CharacterSkinReward("winter"));
    shown->StartCollectingRewardEffect(nullptr);
    stage.Run(1);
    EXPECT_TRUE(shown) << "reward stays where there is no HUD at all";
    shown->StartCollectingRewardEffect(*stage.hud);
    stage.Run(1.3f);
    EXPECT_FALSE(shown);
}

TEST(RewardPresentationTest, ShowsAndMergesValues) {
    RewardStage stage;
    const CoinReward coins(100), more(50);
    BaseRewardPresentation& shown = stage.Present(coins);
    EXPECT_EQ(stage.TextOf(shown, "rewardValuePresenterText"), "100");
    shown.AddToPresentingAmount(more);
    EXPECT_EQ(stage.TextOf(shown, "rewardValuePresenterText"), "150");
    ExpectError("Only the same rewards types can add with each other!");
    shown.AddToPresentingAmount(KeyReward(1));
    EXPECT_EQ(stage.TextOf(shown, "rewardValuePresenterText"), "150");

    const InfiniteLifeReward halfAnHour(1800);
    BaseRewardPresentation& lives = stage.Present(halfAnHour);
    lives.AddToPresentingAmount(halfAnHour);
    EXPECT_EQ(stage.TextOf(lives, "rewardValuePresenterText"), "1 h");
}

TEST(RewardPresentationTest, ValueIsNarrowerThanItsPicture) {
    RewardStage stage;
    const InfiniteLifeReward lives(5400);
    for (const char* language : {"en", "fa"}) {
        stage.localization.SetCurrentLanguageCode(language);
        const Node& look = stage.Present(lives).GetNode();
        EXPECT_LT(look.FindNode("rewardValuePresenterText")->Get<Text>()->Layout().Size().x, look.Size().x);
    }
}

TEST(RewardPresentationTest, BundleIsSplitIntoItsRewards) {
    RewardStage stage;
    RewardList one, two;
    one.push_back(std::make_unique<CoinReward>(5));
    two.push_back(std::make_unique<CoinReward>(5));
    two.push_back(std::make_unique<KeyReward>(2));
    const ComplexReward single(std::move(one)), both(std::move(two));
    EXPECT_FALSE(stage.Present(single).IsDecomposable()) << "bundle of one reward is shown as that reward";

    BaseRewardPresentation& bundle = stage.Present(both);
    ASSERT_TRUE(bundle.IsDecomposable());
    bundle.GetNode().SetScale(0.5f);
    const auto members = bundle.DecomposeRewardPresentation(RewardPresentationType::BottomValue);
    ASSERT_EQ(members.size(), 2u);
    EXPECT_EQ(stage.TextOf(*members[1], "rewardValuePresenterText"), "2");
    EXPECT_EQ(members[1]->GetNode().Scale().x, 0.5f);
    EXPECT_THROW(members[1]->DecomposeRewardPresentation(RewardPresentationType::BottomValue), std::logic_error);
}

TEST(RewardPresentationTest, ShowsTheLostStateAndReturnsToNormal) {
    RewardStage stage;
    const CoinReward coins(100);
    BaseRewardPresentation& shown = stage.Present(coins);
    Text& text = *shown.GetNode().FindNode("rewardValuePresenterText")->Get<Text>();
    text.SetColor({1, 1, 0, 1});
    shown.GoToRewardLoseMode();
    stage.Run(0.6f);
    EXPECT_EQ(text.GetColor(), Color::White);
    EXPECT_NEAR(shown.GetNode().FindNode("loseSign")->Scale().x, 1, 1e-4);
    shown.GoToRewardNormalMode();
    stage.Run(0.6f);
    EXPECT_EQ(text.GetColor(), Color(1, 1, 0, 1));
    EXPECT_NEAR(shown.GetNode().FindNode("loseSign")->Scale().x, 0, 1e-4);
}

TEST(RewardPresentationTest, FollowsAMovingTarget) {
    RewardStage stage;
    const CoinReward coins(1);
    BaseRewardPresentation& shown = stage.Present(coins);
    Node& frame = stage.Root().AddChild("frame");
    frame.SetScale(0.5f);  // like on a narrow screen
    shown.GetNode().SetParent(frame);
    Node& target = frame.AddChild("target");
    target.SetPosition({200, 0, 0});
    bool isThere = false;
    shown.FollowTarget(target, 750, 0, true, {stage.events, [&isThere] { isThere = true; }});
    stage.scheduler.AdvanceTime(0.01f);
    stage.Run(0.1f);
    target.SetPosition({0, 100, 0});
    EXPECT_FALSE(isThere);
    stage.Run(0.4f);
    EXPECT_TRUE(isThere);
    EXPECT_EQ(shown.GetNode().WorldPosition(), target.WorldPosition());

    target.SetScale(0.5f);  // the target's row shrinks with each reward
    stage.Step();
    EXPECT_EQ(shown.GetNode().Scale(), target.Scale());

    shown.StartCollectingRewardEffect(*stage.hud);
    stage.Run(0.09f);
    EXPECT_LT(shown.GetNode().Scale().x, 0.2f) << "reward shrinks while its last unit flies to the counter";
}

TEST(LifeHudTest, ShowsCountTimerAndInfiniteLives) {
    RewardStage stage(RewardStage::Show::Pictures);
    const auto seen = [&](std::string_view name) {
        const Ptr<Node> node = stage.hud->GetNode().FindNode(name);
        return node->IsActiveInTree();
    };
    const auto update = [&] {
        stage.player->profiler.Update();
        stage.Step();
    };
    update();
    EXPECT_TRUE(seen("fullLifeTextSceneNode") && !seen("addLifeCounterText"));
    stage.player->profiler.ConsumeLifeCount();
    update();
    EXPECT_TRUE(!seen("fullLifeTextSceneNode") && seen("addLifeCounterText") && seen("amountText"));
    EXPECT_EQ(stage.TextOf(*stage.hud, "addLifeCounterText"), "30:00");
    stage.SavePicture("resource-hud");
    InfiniteLifeReward(3600).Apply();
    update();
    EXPECT_TRUE(seen("infiniteLifeImage") && seen("infiniteLifeRemainTime") && !seen("addLifeCounterText"));
    EXPECT_EQ(stage.TextOf(*stage.hud, "infiniteLifeRemainTime"), "01:00:00");

    const Ptr<HudPresentationController> another = stage.Open<HudPresentationController>("Moldes/parts/ResourceHud");
    stage.Step();
    EXPECT_EQ(stage.TextOf(*another, "infiniteLifeRemainTime"), "01:00:00")
        << "new HUD shows the time of infinite lives at once";
}

TEST(EventProgressTest, PlaysThroughFinishedStepsToTheCurrentOne) {
    RewardStage stage(RewardStage::Show::Pictures);
    auto& element = *stage.Open<EventProgressHudElement>("Moldes/parts/EventProgress");
    const std::vector<SelectableReward> coins{{.reward = "CoinReward", .count = 50}};
    const auto text = [&] { return stage.TextOf(element, "progressTextAdapter"); };
    int clicks = 0, updates = 0;
    TimeSpan left = std::chrono::hours(1);
    element.Setup({stage.events, [&left] { return left; }}, {stage.events, [&clicks] { ++clicks; }},
                  {stage.events, [&updates](bool) { ++updates; }});
    element.UpdateProgress({.finishedSteps = {{.needingItemCount = 10, .rewards = coins}},
                            .lastReachedStep = {.needingItemCount = 20, .rewards = coins},
                            .previousStashedItemsCount = 4,
                            .currentStashedItemsCount = 5});
    EXPECT_EQ(text(), "4/10");
    stage.Run(1.3f);
    EXPECT_EQ(text(), "10/10");
    stage.SavePicture("event-progress");
    stage.Run(1.7f);
    EXPECT_EQ(text(), "5/20");
    EXPECT_EQ(updates, 1);
    EXPECT_FLOAT_EQ(element.GetNode().FindNode("progressBarRectTransform")->Size().x, (260 - 35) / 4.f);
    element.OnClick();
    left = {};
    element.OnClick();
    EXPECT_EQ(clicks, 1);
}
