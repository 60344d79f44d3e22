#include <gtest/gtest.h>

#include "tests/ui/rewards/RewardStage.h"
#include "ui/rewards/Popup_RewardBubble.h"
#include "ui/widgets/Bubbles.h"
#include "ui/widgets/RefreshRequestDetector.h"

namespace {

struct BubbleStage : RewardStage {
    explicit BubbleStage(Show show = Show::Nothing) : RewardStage(show) {
        parts = Template::Find("../tests/ui/assets/BubblesAndPulls")->Place(Root()).Get();
    }
    template <class T>
    T& Part(std::string_view name) {
        return *parts->FindNode(name)->Get<T>();
    }

    Ref<Node> parts;
};

}  // namespace

TEST(BubblesTest, ButtonOpensABubbleAndAnyTouchClosesIt) {
    BubbleStage stage;
    BubbleHandler<GridyBubble> handler;
    handler.SetOpenerButton(stage.Part<Button>("opener"));
    handler.Bubble().SetCloseOnOutsideClick();
    stage.Tap("opener");
    EXPECT_TRUE(handler.Bubble().IsOpen());
    stage.Tap("opener");
    stage.Run(0.4f);
    EXPECT_TRUE(handler.Bubble().IsOpen()) << "bubble ignores a touch while it opens";
    stage.Tap("opener");
    stage.Run(0.4f);
    EXPECT_FALSE(handler.Bubble().IsOpen());

    handler.Bubble().GetNode().Destroy();
    stage.Step();
    stage.Tap("opener");
    EXPECT_TRUE(handler.Bubble().IsOpen()) << "button opens a new bubble after the old one was destroyed";
}

TEST(BubblesTest, GridBubbleIsAsLargeAsItsRows) {
    BubbleStage stage;
    BubbleHandler<GridyBubble> handler;
    Node& body = *handler.Bubble().GetNode().FindNode("layoutGroup");
    const Vector2 edge{44, 34};
    for (const auto& [count, cells] : std::vector<std::pair<int, Vector2>>{{2, {2, 1}}, {4, {3, 2}}, {7, {3, 3}}}) {
        std::vector<Ref<Node>> things;
        for (int i = 0; i < count; ++i) things.push_back(stage.Root().AddChild("thing"));
        handler.Bubble().SetSceneNodesAsChild(things, 0.8f);
        handler.Bubble().SetAutoSize();
        EXPECT_EQ(body.Size() - edge, cells * Vector2(110, 120)) << count << " things in the bubble's grid";
    }
}

TEST(BubblesTest, LabelFollowsTheProgressBar) {
    BubbleStage stage;
    stage.Part<ProgressBarBubble>("bar").Setup("5/10", 0.5f);
    const Node& label = *stage.parts->FindNode("bubble");
    EXPECT_EQ(label.AnchoredPosition(), Vector3(200, 40));
    EXPECT_EQ(stage.TextOf(stage.Part<ProgressBarBubble>("bar"), "text"), "5/10");
}

TEST(BubblesTest, RewardBubbleStaysOpenUntilTouchedAgain) {
    BubbleStage stage(BubbleStage::Show::Pictures);
    for (const auto& [target, touched] : {std::pair("opener", "meadow"), {"keys", "container"}}) {
        stage.Tap("opener");
        {
            RewardList rewards;
            rewards.push_back(std::make_unique<CoinReward>(50));
            rewards.push_back(std::make_unique<InfiniteLifeReward>(1800));
            rewards.push_back(std::make_unique<HammerPowerUpReward>(1));
            stage.manager->OpenPopup<Popup_RewardBubble>(*Scenes::FindNode(target), rewards);
        }
        stage.Drag(Input::Position(), {}, 1);
        EXPECT_TRUE(stage.manager->CurrentPopup()) << "second tap of a double tap does not close the reward bubble";
        stage.Run(0.5f);
        stage.SavePicture(std::string("reward-bubble-") + target);
        stage.Tap(touched);
        EXPECT_FALSE(stage.manager->CurrentPopup()) << touched;
    }
}

TEST(BubblesTest, ManyRewardsFitOnANarrowScreen) {
    BubbleStage stage;
    stage.GetRuntime().SetScreenSize({840, 630});
    stage.Step();
    RewardList rewards;
    for (int count = 1; count <= 9; ++count) rewards.push_back(std::make_unique<CoinReward>(count));
    stage.manager->OpenPopup<Popup_RewardBubble>(*Scenes::FindNode("opener"), rewards);
    stage.Run(0.5f);
    const auto looks = Scenes::FindNode("container")->FindAll<BaseRewardPresentation>();
    ASSERT_EQ(looks.size(), 9u);
    for (const auto& look : looks) EXPECT_TRUE(stage.IsOnScreen(look->GetNode()));
}

TEST(BubblesTest, RewardBubbleKeepsClearOfALongPhonesCamera) {
    BubbleStage stage;
    stage.GetRuntime().SetScreenSize({1365, 630});
    stage.Part<Button>("opener").GetNode().SetPosition({-580, 0});
    stage.Step();
    stage.manager->OpenPopup<Popup_RewardBubble>(*Scenes::FindNode("opener"), "Nothing is in it yet.");
    const Node& bubble = *Scenes::FindNode("container");
    EXPECT_GT(bubble.Position().x - bubble.Size().x / 2, -1365 / 2.f + 55);
}

TEST(RefreshRequestDetectorTest, RequestsARefreshWhenTheListIsPulledFarEnough) {
    BubbleStage stage;
    int requests = 0;
    stage.Part<RefreshRequestDetectorScrollView>("scrollRect").Setup({stage.events, [&requests] { ++requests; }});
    stage.Step();
    Node& content = *stage.parts->FindNode("content");
    for (const auto& [pulled, expected] : std::vector<std::pair<float, int>>{{64, 0}, {66, 1}}) {
        requests = 0;
        stage.Touch("scrollRect");
        Input::Move(0, Input::Position() + Vector2(0, -20));
        stage.Step();
        content.SetAnchoredPosition({0, -pulled});
        Input::Release(0, Input::Position());
        stage.Step();
        EXPECT_EQ(requests, expected) << "list pulled by " << pulled;
        EXPECT_GT(stage.Part<CanvasGroup>("refreshIndicator").Alpha(), 0.5f);
        stage.Run(2);
        EXPECT_EQ(stage.Part<CanvasGroup>("refreshIndicator").Alpha(), 0);
    }
}
