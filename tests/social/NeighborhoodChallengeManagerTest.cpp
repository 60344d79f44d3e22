/*
 * Checks the challenge's tickets, which come back with time, and its choice of a level among those
 * the player has passed. ChallengeStage holds the player, the clock and the manager; its Restart
 * replaces only the manager, so whatever survives it must have been stored. Time moves only
 * through the stage's clock, and the tickets notice it when UpdateTime is called or a manager is
 * created.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "shell/data/LevelManager.h"
#include "social/NeighborhoodChallengeManager.h"
#include "tests/support/TestServices.h"
#include "tests/support/economy/TestPlayer.h"

namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::FloatEq;

const NeighborhoodChallengeSettings settings{
    .isEnabled = true,
    .ticketRegenerationDurationInSeconds = 600,
    .levelSelection = {.selectionLevelOffset = 1, .levelsDifficulty = {0.2f, 0.5f, 0.5f, 0.9f}}};

struct ChallengeStage : TestServices {
    ChallengeStage() {
        // Set before the first manager is made, so that it already finds levels to choose from.
        player->profiler.SetLastUnlockedLevel(4);
        Restart();
    }
    // Acts as a new start of the game: the former manager is destroyed and another one is built on
    // the same player and clock. References got from Ticket() or LevelSelector() dangle
    // afterwards.
    void Restart(int maxTicket = 5) {
        NeighborhoodChallengeServerConfig config;
        config.maxTicket = maxTicket;
        challenge.emplace(settings, config);
    }
    NCTicket& Ticket() { return challenge->Ticket(); }

    TestPlayer player;
    // Declared last, so it is destroyed before the player and the services it works with.
    std::optional<NeighborhoodChallengeManager> challenge;
};

TEST(NeighborhoodChallengeManagerTest, IsDisabledAndLockedWithoutAServer) {
    ChallengeStage stage;
    bool hasServer = false;
    stage.challenge->SetServerCheck({stage.events, [&hasServer] { return hasServer; }});
    // Unlocking without a server isn't lost: it shows as soon as the check, which is asked anew
    // each time, says that there is one.
    stage.challenge->Unlock();
    EXPECT_FALSE(stage.challenge->IsEnabled() || stage.challenge->IsUnlocked());
    hasServer = true;
    EXPECT_TRUE(stage.challenge->IsEnabled() && stage.challenge->IsUnlocked());
}

TEST(NCTicketTest, RegeneratesOverTime) {
    ChallengeStage stage;
    std::vector<std::pair<int, int>> changes;
    const Connection heard =
        stage.Ticket().OnValueChanged.Connect(stage.events, [&](int from, int to) { changes.emplace_back(from, to); });
    EXPECT_TRUE(stage.Ticket().IsFull());
    stage.Ticket().Consume();
    EXPECT_EQ(stage.recorded.Count<TicketsConsumedEvent>(), 1u);
    EXPECT_EQ(stage.Ticket().RemainingSecondsToNextRegeneration(), 600);
    stage.clock.Pass(300s);
    // The wait that began with the first ticket goes on: 300 of its 600 seconds are over, and
    // using more tickets doesn't start it again.
    stage.Ticket().Consume();
    stage.Ticket().Consume();
    EXPECT_EQ(stage.Ticket().RemainingSecondsToNextRegeneration(), 300);
    // Exactly 600 seconds have passed now, which is not yet enough. The ticket comes back one
    // second later.
    stage.clock.Pass(300s);
    stage.Ticket().UpdateTime(0);
    EXPECT_EQ(stage.Ticket().CurrentValue(), 2);
    stage.clock.Pass(1s);
    stage.Ticket().UpdateTime(0);
    EXPECT_EQ(stage.Ticket().CurrentValue(), 3);

    stage.Restart();
    EXPECT_EQ(stage.Ticket().CurrentValue(), 3);
    EXPECT_EQ(stage.Ticket().RemainingSecondsToNextRegeneration(), 600);
    // 1300 = 2 * 600 + 100, so the count goes from 3 to 5.
    stage.clock.Pass(1300s);  // long enough for two tickets, while the game was closed
    stage.Ticket().UpdateTime(0);
    EXPECT_TRUE(stage.Ticket().IsFull());
    // A full day adds nothing above the maximum. With full tickets there is no next one to wait
    // for, so the remaining time is a huge number.
    stage.clock.Pass(24h);
    stage.Ticket().UpdateTime(0);
    stage.Restart();
    EXPECT_EQ(stage.Ticket().CurrentValue(), 5);
    EXPECT_GT(stage.Ticket().RemainingSecondsToNextRegeneration(), 1e9f);
    // The listener was connected to the first manager's ticket, so the changes after Restart are
    // not in the list.
    EXPECT_THAT(changes, ElementsAre(std::pair(5, 4), std::pair(4, 3), std::pair(3, 2), std::pair(2, 3)));
}

TEST(NCTicketTest, WaitAfterARaisedMaximumGoesOnAtTheNextStart) {
    ChallengeStage stage;
    stage.Ticket().Consume();
    stage.Ticket().Refill();
    // The refilled 5 tickets are no longer full when the maximum is 7. The first start begins a
    // whole wait and the next ones continue it, 200 seconds further each time, instead of
    // beginning again.
    for (const int remaining : {600, 400, 200}) {
        stage.Restart(7);
        EXPECT_EQ(stage.Ticket().RemainingSecondsToNextRegeneration(), remaining);
        stage.clock.Pass(200s);
    }
}

TEST(NCTicketTest, RegeneratesOnTimeAfterTheClockIsSetBack) {
    ChallengeStage stage;
    stage.Ticket().Consume();
    // The wait's start now lies nine hours ahead. The update has to begin the wait anew, or the
    // ticket would take nine hours longer.
    stage.clock.Pass(-9h);
    stage.Ticket().UpdateTime(0);
    EXPECT_EQ(stage.Ticket().RemainingSecondsToNextRegeneration(), 600);
    stage.clock.Pass(601s);
    stage.Ticket().UpdateTime(0);
    EXPECT_TRUE(stage.Ticket().IsFull());
}

TEST(NeighborhoodChallengeManagerTest, ChoosesPassedLevels) {
    ChallengeStage stage;
    NeighborhoodChallengeLevelSelector& levels = stage.challenge->LevelSelector();
    // Levels 1 and 2 share the difficulty 0.5 and weigh the same, while level 3 with 0.9 weighs
    // only 0.6.
    EXPECT_THAT(levels.CalculateLevelsWeight(), ElementsAre(FloatEq(1), FloatEq(1), FloatEq(0.6f)));
    std::set<int> drawn;
    // If draws follow the weights, level 3 comes up in 0.6 / 2.6 = 23% of them, so 200 draws
    // practically can't miss it.
    for (int i = 0; i < 200; ++i) drawn.insert(levels.GetNewLevelIndex());
    EXPECT_THAT(drawn, ElementsAre(1, 2, 3));

    levels.InitializeSelection();
    const int selected = levels.SelectedLevel();
    // A selection that exists is kept. It is repeated because a single random draw could give the
    // same level by chance.
    for (int i = 0; i < 20; ++i) levels.InitializeSelection();
    EXPECT_EQ(levels.SelectedLevel(), selected);
    for (int i = 0; i < 20; ++i) {
        const int former = levels.SelectedLevel();
        stage.challenge->ChangeLevel();
        EXPECT_NE(levels.SelectedLevel(), former) << "paid change selects another level";
    }
    for (const int unlocked : {0, 1}) {  // there are no levels to choose from
        stage.player->profiler.SetLastUnlockedLevel(unlocked);
        EXPECT_EQ(levels.GetNewLevelIndex(), 1);
    }

    const auto configuration = Load<AuthoredConfiguration>("configurations/LevelsAndTask");
    configuration->RegisterSelf(stage.configurations);
    LevelManager all;
    ServiceLocator::Register(all);
    all.SetLevels(std::vector<ResourceBoardConfigAsset>(3));
    // With three levels the last index is 2, so a selection of 7 is brought down to it.
    levels.SetSelectedLevel(7);
    EXPECT_EQ(stage.challenge->CurrentLevelIndex(), 2);
}

TEST(NeighborhoodChallengeManagerTest, WinReturnsTheTicketAndLaterChangesTheLevel) {
    ChallengeStage stage;
    // Draws start at 1, so 0 shows without doubt whether the level was drawn again.
    constexpr int CannotBeDrawn = 0;
    stage.challenge->LevelSelector().SetSelectedLevel(CannotBeDrawn);
    stage.challenge->HandleLevelWinning();
    EXPECT_EQ(stage.challenge->TicketCount(), 5);
    // With full tickets the win above changed nothing; from 2, the returned ticket makes 3.
    stage.Ticket().SetValue(2);
    stage.challenge->HandleLevelWinning();
    EXPECT_EQ(stage.challenge->TicketCount(), 3);
    EXPECT_EQ(stage.challenge->LevelSelector().SelectedLevel(), CannotBeDrawn)
        << "won level stays selected until the next start";
    stage.Restart();
    stage.challenge->LevelSelector().InitializeSelection();
    EXPECT_NE(stage.challenge->LevelSelector().SelectedLevel(), CannotBeDrawn);
}

}  // namespace
