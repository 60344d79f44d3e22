#include <gmock/gmock.h>

#include "board/view/screen/RewardLossWarning.h"
#include "tests/support/shell/PlayedGame.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// A feature that warns of a loss, either in the game's own popups or in those of an event's look.
struct WarningFeature : Living {
    explicit WarningFeature(int priority, int atStake, std::string look = {})
        : atStake(atStake),
          warning({.priority = priority,
                   .atStake = {*this, [this] { return this->atStake; }},
                   .look = std::move(look),
                   .show = {*this, [this](Node&, int count) { shown = count; }},
                   .onAnswer = {*this, [this](RewardLossAnswer answer) { answers.push_back(answer); }}}) {}

    int atStake;
    int shown = 0;
    std::vector<RewardLossAnswer> answers;
    RewardLossWarning warning;
};

struct RewardLossWarningTest : PlayedGame {
    void MakeFirstMove() {
        ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
        Move();
        ASSERT_TRUE(game->RunUntil([this] { return IsTurn(); }, 10));
    }
    // Leaves the level up to the second question, if there is one.
    void TryToLeave() {
        game->Tap("leaveButton");
        game->Run(0.5f);
        game->Tap("cancelButton");
        game->Run(0.5f);
    }
};

TEST_F(RewardLossWarningTest, FirstFeatureWithSomethingAtStakeWarns) {
    WarningFeature quiet(1, 0), second(2, 7, "liveops/seasonpass/RewardLoss"), third(3, 1);
    StartLevel();
    TryToLeave();
    ASSERT_TRUE(ComesToTheMenu()) << "leaving before the first move shows no warning";

    StartLevel();
    MakeFirstMove();
    TryToLeave();
    EXPECT_EQ(second.shown, 7);
    EXPECT_TRUE(Scenes::FindNode("badge")) << "warning opens the popup of its feature's look";
    EXPECT_EQ(Scenes::FindNode("stakeText")->Get<Text>()->GetText(), "You would lose this level's badges!");
    game->Tap("confirmButton");
    EXPECT_TRUE(Level());

    quiet.atStake = 1;
    TryToLeave();
    EXPECT_FALSE(Scenes::FindNode("badge"));
    game->Tap("cancelButton");
    EXPECT_TRUE(ComesToTheMenu()) << "warning without a look lets the player leave";
    EXPECT_THAT(second.answers, ElementsAre(RewardLossAnswer::Stay));
    EXPECT_THAT(quiet.answers, ElementsAre(RewardLossAnswer::Leave));
    EXPECT_THAT(third.answers, IsEmpty());
}

}  // namespace
