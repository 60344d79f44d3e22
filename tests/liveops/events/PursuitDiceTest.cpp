/*
 * Plays the dice game on a staged game, mostly by tapping its buttons, and checks the stored turn,
 * the dice left and the coins. A MemoryStore outlives the stage built on it, so a second stage on
 * the same store acts as a restart. A turn runs from a roll, which spends dice, through locking
 * and paid rerolls to the submitted score. Dice need game time to land, so a step that wants them
 * at rest must let some seconds pass first.
 */
#include <gmock/gmock.h>

#include "liveops/events/pursuit/DiceGameView.h"
#include "liveops/events/pursuit/MissionPursuitGameEvent.h"
#include "tests/liveops/events/PursuitStage.h"
#include "tests/support/DyingStore.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_Generic.h"

namespace {

using namespace MissionPursuit;
using testing::ElementsAre;
using testing::SizeIs;

const std::string Rules = R"("leaderboard": {"sections": []}, "game": {"diceGame": {
    "maxReRolls": 3, "diceMultipliers": [1, 3, 5], "reRollPriceOverCount": {"values": [10, 20, 30]}}},)";

struct DiceStage : PursuitStage {
    explicit DiceStage(KeyValueStore& owned, Show show = Show::Nothing)
        : PursuitStage(owned, EventLifeTimeStage::Activated, Pursuit(Rules), show) {}

    DiceGameViewable& Game() { return Event().diceGame; }
    void OpenTray() {
        OpenLobby();
        Tap("diceButton");
    }
    // Steps three seconds after the tap, so that dice set rolling by it have landed. A plain Tap
    // on the roll button leaves them rolling.
    void Throw(std::string_view button) {
        Tap(button);
        for (int seconds = 0; seconds < 3; ++seconds) GetRuntime().Step(1);
        Rest();
    }
    static std::string Says(std::string_view text) { return Scenes::FindNode(text)->Get<LocalText>()->GetText(); }
    int Coins() { return (*player)->profiler.CoinCount(); }
};

std::vector<int> ValuesOf(const std::vector<DiceRecord>& dices) {
    std::vector<int> values;
    for (const DiceRecord& dice : dices) values.push_back(dice.value);
    return values;
}

TEST(PursuitDiceTest, TurnWithRerollsContinuesAfterARestart) {
    MemoryStore disk;
    std::vector<int> kept;
    {
        DiceStage stage(disk);
        stage.Event().lobby.ChangeDices(4);
        stage.OpenTray();
        for (const int expected : {3, 5}) {
            stage.Tap("multiplierButton");
            EXPECT_EQ(stage.Game().Turn().diceMultiplier, expected);
        }
        stage.Tap("rollButton");
        EXPECT_TRUE(stage.manager->GetPopup<Popup_Generic>())
            << "message says that four dice are too few for a roll of five";
        EXPECT_EQ(stage.Dices(), 4);
        stage.manager->GetPopup<Popup_Generic>()->Back();
        // The multiplier wraps around: from 5 the first tap leads to 1 and the second to 3, so the
        // next roll takes three of the four dice.
        for (int taps = 0; taps < 2; ++taps) stage.Tap("multiplierButton");

        stage.Tap("rollButton");
        EXPECT_EQ(stage.Dices(), 1);
        EXPECT_EQ(DiceStage::Says("submitScoreText"), "???");
        // This tap comes while the dice still roll and must not end the turn. The seconds that
        // Throw lets pass then bring them to rest.
        stage.Throw("submitButton");
        ASSERT_THAT(stage.Game().Turn().currentDices, SizeIs(3)) << "rolling dice cannot be submitted";
        const std::vector<int> thrown = ValuesOf(stage.Game().Turn().currentDices);
        EXPECT_EQ(DiceStage::Says("submitScoreText"), std::to_string(thrown[0] + thrown[1] + thrown[2]));

        // Locking takes a die out of the current ones, so index 0 names the next die the second
        // time: thrown[0] and thrown[1] are locked, thrown[2] is left. Tapping locked0 returns
        // thrown[0] to the end of the row.
        stage.Game().LockDice(0);
        stage.Game().LockDice(0);
        stage.Rest();
        stage.Tap("locked0");
        EXPECT_THAT(ValuesOf(stage.Game().Turn().currentDices), ElementsAre(thrown[2], thrown[0]));
        const int coins = stage.Coins();
        stage.Throw("reRollButton");
        EXPECT_EQ(stage.Coins(), coins - 30) << "reroll of two dice costs 30 coins";
        stage.Tap("locked0");
        kept = ValuesOf(stage.Game().Turn().lockedDices);
        EXPECT_THAT(kept, ElementsAre(thrown[1])) << "die that was locked during a reroll stays locked";
    }
    DiceStage stage(disk);
    stage.OpenTray();
    EXPECT_EQ(ValuesOf(stage.Game().Turn().lockedDices), kept);
    for (const DiceRecord& dice : stage.Game().Turn().currentDices) {
        // The face with the rolled value must point up. The same die with the value 1 must show
        // its 1 in that direction, so the pose depends on the value as well as on the stored
        // rotation.
        DiceRecord asItLies = dice;
        asItLies.value = 1;
        EXPECT_NEAR(PoseOf(dice).DirectionOf(dice.value)[1], 1, 0.01f);
        EXPECT_EQ(PoseOf(asItLies).DirectionOf(1), PoseOf(dice).DirectionOf(dice.value));
    }
    stage.Throw("reRollButton");
    EXPECT_FALSE(stage.Game().CouldReRoll()) << "first roll counts towards the limit of three";
    const int points = stage.Game().GetSubmitScore();
    // One die is left, so two more make three, enough for another roll at the multiplier of 3.
    // Without them, a second tap that tried to roll would lack dice and go unnoticed.
    stage.Event().lobby.ChangeDices(2);
    for (int taps = 0; taps < 2; ++taps) stage.LiveOpsStage::Tap("submitButton");
    EXPECT_EQ(stage.Game().Turn().scores.at("none"), points);
    EXPECT_FALSE(stage.Game().Turn().isPlaying) << "second tap on the submit button does not roll again";
    EXPECT_EQ(stage.Dices(), 3);
}

TEST(PursuitDiceTest, DiceTabIsMarkedUntilNewDiceAreSeen) {
    MemoryStore disk;
    DiceStage stage(disk);
    const auto isMarked = [] { return Scenes::FindNode("diceButton")->FindNode("news")->IsActive(); };
    stage.OpenLobby();
    EXPECT_FALSE(isMarked());
    stage.Event().lobby.ChangeDices(1);
    stage.Rest();
    EXPECT_TRUE(isMarked());
    stage.Tap("diceButton");
    stage.Tap("missionsButton");
    EXPECT_FALSE(isMarked());
}

TEST(PursuitDiceTest, TwoTapsWithinAFrameRollOnce) {
    MemoryStore disk;
    DiceStage stage(disk);
    stage.Event().lobby.ChangeDices(2);
    stage.OpenTray();
    // Calling the handler directly lets no frame pass between the taps. With two dice owned, a
    // second roll would leave 0 instead of 1.
    DiceGameView& tray = *Scenes::FindNode("rollButton")->FindAbove<DiceGameView>();
    for (int taps = 0; taps < 2; ++taps) tray.OnRollClick();
    EXPECT_EQ(stage.Dices(), 1);
    EXPECT_FALSE(stage.manager->GetPopup<Popup_Generic>()) << "second tap does not complain about missing dice";
}

TEST(PursuitDiceTest, TapLocksTheDieThatItHits) {
    MemoryStore disk;
    DiceStage stage(disk);
    // Storing the turn before the tray opens puts three dice at known places without a throw. The
    // tap hits the middle of roller, where the 5 lies at x = 0; once it is locked, that place is
    // empty.
    DiceGameRecord turn;
    turn.isPlaying = true;
    for (const auto& [value, x] : {std::pair(3, 1.6f), std::pair(5, 0.f), std::pair(2, -1.6f)})
        turn.currentDices.push_back({.value = value, .position = {x, 0.5f, 0}, .rotation = {}});
    stage.Event().lobby.stored.dice.Set(turn);
    stage.OpenTray();
    for (int taps = 0; taps < 2; ++taps) stage.Tap("roller");
    EXPECT_THAT(ValuesOf(stage.Game().Turn().lockedDices), ElementsAre(5)) << "second tap in the middle finds no die";
}

// The coins are brought to 5, whatever the player starts with, which is below 10, the lowest price
// in Rules.
TEST(PursuitDiceTest, RerollWithoutEnoughCoinsOffersTheShop) {
    MemoryStore disk;
    DiceStage stage(disk);
    stage.Event().lobby.ChangeDices(1);
    (*stage.player)->profiler.ChangeCoin(5 - stage.Coins(), "test");
    stage.OpenTray();
    stage.Throw("rollButton");
    const std::vector<int> thrown = ValuesOf(stage.Game().Turn().currentDices);
    stage.Throw("reRollButton");
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>());
    EXPECT_EQ(stage.Coins(), 5);
    EXPECT_EQ(stage.Game().Turn().reRollTurn, 1);
    EXPECT_EQ(ValuesOf(stage.Game().Turn().currentDices), thrown);
}

// Wherever the game is killed, the player has paid and has new dice, or neither.
TEST(PursuitDiceTest, RerollAndItsPriceAreSavedTogether) {
    MemoryStore owned;
    int coins = 0;
    {
        DiceStage stage(owned);
        stage.Event().lobby.ChangeDices(1);
        stage.Game().Roll();
        coins = stage.Coins();
    }
    for (int writes = 0; writes < 3; ++writes) {
        // Each pass starts from a copy with one roll made, so an earlier pass cannot have paid
        // already.
        MemoryStore disk = owned;
        {
            DiceStage stage(disk);
            DyingStore dying(disk, writes);
            ServiceLocator::Replace<KeyValueStore>(dying);
            stage.Game().ReRoll();
            // What the dying store kept is the state after the kill. The locator gets disk back
            // because dying is destroyed before stage, which would otherwise be torn down with a
            // dead store in place.
            disk = dying.disk;
            ServiceLocator::Replace<KeyValueStore>(disk);
        }
        DiceStage stage(disk);
        // reRollTurn is 1 after the roll and 2 after a reroll. With no write allowed neither
        // change survives, and from the first write on both do, so they have to share that write.
        EXPECT_EQ(stage.Coins() < coins, stage.Game().Turn().reRollTurn == 2)
            << "game killed after " << writes << " writes";
        EXPECT_EQ(stage.Coins() < coins, writes > 0);
    }
}

// A server may leave out the rules of the dice game.
TEST(PursuitDiceTest, SingleDieIsRolledOnceWithoutServerRules) {
    MemoryStore disk;
    PursuitStage stage(disk);
    DiceGameViewable& game = stage.Event().diceGame;
    stage.Event().lobby.ChangeDices(2);
    game.ToggleMultiplier();
    game.Roll();
    EXPECT_THAT(game.Turn().currentDices, SizeIs(1));
    game.ReRoll();
    EXPECT_EQ(game.Turn().reRollTurn, 1);
    EXPECT_GT(game.SubmitScore(), 0);
}

TEST(PursuitDiceTest, SavesPictures) {
    MemoryStore disk;
    DiceStage stage(disk, LiveOpsStage::Show::Pictures);
    stage.Event().lobby.ChangeDices(99);
    const auto save = [&](const std::string& name, int dices) {
        // Overwrites the multiplier in the stored turn, which allows 20 dice although Rules stop
        // at 5. The two rolls take 25 of the 99 dice.
        DiceGameRecord turn = stage.Game().Turn();
        turn.diceMultiplier = dices;
        stage.Event().lobby.stored.dice.Set(turn);
        stage.OpenTray();
        stage.SavePicture("pursuit-dice-" + name);
        stage.Game().Roll();
        stage.Rest();
        stage.SavePicture("pursuit-dice-falling-" + name);
        stage.GetRuntime().Step(3);
        for (int kept = 0; kept < dices / 3; ++kept) stage.Game().LockDice(0);
        stage.Throw("reRollButton");
        stage.Game().LockDice(0);
        stage.Rest();
        stage.SavePicture("pursuit-dice-thrown-" + name);
        stage.Game().SubmitScore();
        stage.Tap("closeButton");
    };
    save("en", 5);
    stage.localization.SetCurrentLanguageCode("fa");
    stage.OpenMainMenu();
    save("fa", 20);
}

}  // namespace
