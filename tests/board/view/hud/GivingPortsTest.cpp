/*
 * Checks how goals and views behave while given items are on their way. Most tests put hits
 * straight into the GeneratedHitsData of the controller's blackboard, let the rules act on them
 * and read the first goal's RemainingAmount, which still includes items in flight. So it drops
 * only when an item arrives, not when the rules hand it over. The last test drives the mailbox
 * port itself, without any hit.
 */
#include <gtest/gtest.h>

#include "board/engine/Records.h"
#include "board/mechanics/MailboxSystem.h"
#include "board/model/kinds/Mailbox.h"
#include "tests/board/view/hud/HudStage.h"

// Covers pieces that give something and stay, and things that were buried.
TEST(GivingPortsTest, GoalCountsAGivenItemWhenItArrives) {
    const struct {
        std::string_view item;
        std::string_view goal;
        // Squares emptied for pieces larger than one square: in rows of six, 15, 20 and 21
        // complete a two by two block that begins at 14.
        std::vector<std::size_t> covered;
        HitCause cause;
        HitType hitType;
    } cases[] = {
        {"MailboxUnlocked", "Tiles.MailboxLetter", {}, {}, HitType::Direct},
        {"RockWithGem4", "Tiles.SandWithGem", {15, 20, 21}, {}, HitType::Direct},
        {"Vase", "Tiles.VaseFlower", {15}, {.color = TileColor::Red}, HitType::Side},
        {"Grass1", "Cells.ArtifactMainCell", {}, {}, HitType::Direct},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.item);
        HudStage stage(HudStage::Show::Pictures, "...... ...... ...... ...... ......");
        stage.level.levelConfig.goals = {HudStage::Goal(each.goal, 2)};
        const BaseItemConfig& item = *stage.items.Find(each.item);
        // Buried things lie in cells, not in tile stacks, so they need a cover on the cells and a
        // statue entry of their own instead of a tile.
        if (IsCellLayer(item.GetItemType())) {
            for (const std::size_t place : {14, 20}) stage.level.cells[place].cItemsArr.push_back(item);
            stage.level.statues.push_back({.index = 14, .size = 1, .horizontal = false});
        } else {
            for (const std::size_t place : each.covered) stage.level.cells[place].itemsArr.clear();
            stage.level.cells[14].itemsArr = {item};
        }
        if (each.item == "Vase") {
            VaseBoardSpecificConfig& vase = stage.level.vaseBoardSpecificConfigs.emplace_back();
            vase.cellIndex = 14;
            vase.Flowers = {TileColor::Red, TileColor::Blue};
            vase.Size = {2, 1};
        }
        stage.Play();
        // Grass is hit in both rounds, one square each; other pieces only in the first. The second
        // round is longer, so that the picture shows the item in flight.
        for (const int y : {2, 3}) {
            auto& hits = *stage.controller->FrameCenteredBlackBoard().GetComponent<GeneratedHitsData>();
            if (each.item == "Grass1")
                hits.cellStacksHitData.push_back({stage.At({2, y}), HitType::Direct});
            else if (y == 2)
                hits.tileStacksHitData.push_back({stage.At({2, 2}).CurrentTileStack(), each.cause, each.hitType});
            stage.Step(y == 2 ? 2 : 16);
        }
        stage.SavePicture("given-" + std::string(each.item));
        EXPECT_EQ(stage.hud->Goals().GoalPresenters().front()->RemainingAmount(), 2)
            << "goal does not count an item that is still on its way";
        stage.Run(2);
        EXPECT_EQ(stage.hud->Goals().GoalPresenters().front()->RemainingAmount(), 1);
    }
}

// If a surplus piece flew to its goal, the goal would look open again until the piece arrives.
TEST(GivingPortsTest, SurplusItemDoesNotFlyToItsGoal) {
    HudStage stage;
    stage.level.levelConfig.goals = {HudStage::Goal("Tiles.MailboxLetter", 1),
                                     HudStage::Goal("Tiles.ColoredBead", 99, TileColor::Red)};
    for (const int square : {10, 12}) stage.level.cells[square].itemsArr = {*stage.items.Find("MailboxUnlocked")};
    stage.Play();
    const GoalPresenter& letters = *stage.hud->Goals().GoalPresenters().front();
    // Both mailboxes are hit in each round. In the first, one letter is needed and one flies, so 1
    // is shown until it lands; a second letter in flight would show 2. In the second the goal is
    // already met, and a flying letter would show 1 instead of 0.
    for (const int whileOnItsWay : {1, 0}) {
        auto& hits = *stage.controller->FrameCenteredBlackBoard().GetComponent<GeneratedHitsData>();
        for (const int x : {0, 2})
            hits.tileStacksHitData.push_back({stage.At({x, 2}).CurrentTileStack(), {}, HitType::Direct});
        stage.Step(2);
        EXPECT_EQ(letters.RemainingAmount(), whileOnItsWay);
        stage.Run(3);
        EXPECT_EQ(letters.RemainingAmount(), 0);
    }
}

// A slow phone plays several steps of the game in one picture.
TEST(GivingPortsTest, ItemsThatAGoalNeedsFlyThoughNoPictureLiesBetweenThem) {
    HudStage stage;
    stage.level.levelConfig.goals = {HudStage::Goal("Tiles.MailboxLetter", 2)};
    for (const int square : {10, 12}) stage.level.cells[square].itemsArr = {*stage.items.Find("MailboxUnlocked")};
    stage.Play();
    for (const int x : {0, 2}) {
        auto& hits = *stage.controller->FrameCenteredBlackBoard().GetComponent<GeneratedHitsData>();
        hits.tileStacksHitData.push_back({stage.At({x, 2}).CurrentTileStack(), {}, HitType::Direct});
        // Updates only the controller, so the rules take two steps for each letter while the stage
        // draws no frame in between.
        for (int step = 0; step < 2; ++step) stage.controller->Update(1 / 60.f);
    }
    // Nothing remains in the rules, so 2 is made up of the two letters in flight; without the
    // second flight it would be 1.
    EXPECT_EQ(stage.hud->Goals().GoalPresenters().front()->RemainingAmount(), 2) << "both letters are on their way";
}

// A piece with nothing left to give must not disappear before its last item flies off.
TEST(GivingPortsTest, PieceStaysUntilItsLastItemHasLeft) {
    const struct {
        std::string_view item;  // also elsewhere in the level, so that its mechanic is active
        std::string_view goal;
        // Makes a piece that a single hit uses up.
        Tile& (*make)(TileFactory& factory);
    } cases[] = {
        {"MailboxUnlocked", "Tiles.MailboxLetter",
         [](TileFactory& factory) -> Tile& { return factory.CreateMailboxTile(0, 1, true); }},
        {"Vase", "Tiles.VaseFlower",
         [](TileFactory& factory) -> Tile& { return factory.CreateVaseTile({TileColor::Red}, Size(1, 1)); }},
        {"FireflyJar3", "Tiles.FireflyJar", [](TileFactory& factory) -> Tile& { return factory.CreateFireflyJar(1); }},
        {"Cake", "Tiles.Cake", [](TileFactory& factory) -> Tile& { return factory.CreateCakeTile({TileColor::Red}); }},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.goal);
        HudStage stage(HudStage::Show::Pictures);
        stage.level.levelConfig.goals = {HudStage::Goal(each.goal, 2)};
        stage.level.cells[0].itemsArr = {*stage.items.Find(each.item)};
        if (each.item == "Vase") {
            VaseBoardSpecificConfig& vase = stage.level.vaseBoardSpecificConfigs.emplace_back();
            vase.Flowers = {TileColor::Red, TileColor::Blue};
            vase.Size = {1, 1};
        }
        stage.Play();
        Tile& piece = each.make(stage.factories.tiles);
        TileStack& home = *stage.At({2, 2}).CurrentTileStack();
        home.Push(piece);
        stage.board->CreateTilePresenterFor(piece, home);
        stage.Run(0.2f);
        auto& hits = *stage.controller->FrameCenteredBlackBoard().GetComponent<GeneratedHitsData>();
        // One hit serves all four kinds: the vase and the cake are made with red only, which its
        // colour matches.
        hits.tileStacksHitData.push_back({home, {.color = TileColor::Red}, HitType::Side});
        const auto remaining = [&] { return stage.hud->Goals().GoalPresenters().front()->RemainingAmount(); };
        stage.Run(0.2f);
        // Destroyed for the rules, but its view must outlive it until the item has flown off.
        EXPECT_TRUE(piece.IsDestroyed());
        EXPECT_TRUE(PresenterOf(piece));
        EXPECT_EQ(remaining(), 2) << "goal does not count an item that is still on its way";
        stage.Run(0.75f);
        stage.SavePicture("last-" + std::string(each.goal));
        stage.Run(2);
        EXPECT_FALSE(PresenterOf(piece));
        EXPECT_EQ(remaining(), 1);
    }
}

// Changes may come while the mailbox still shows an earlier one.
TEST(GivingPortsTest, MailboxPlaysItsChangesOneAfterAnother) {
    HudStage stage;
    stage.Play();
    Mailbox& mailbox = *As<Mailbox>(stage.factories.tiles.CreateMailboxTile(2, 3, false));
    TileStack& home = *stage.At({2, 2}).CurrentTileStack();
    home.Push(mailbox);
    stage.board->CreateTilePresenterFor(mailbox, home);
    const auto port = Scenes::Find<MailboxPresentationHandler>();
    const Ref<Rig>& rig = PresenterOf(mailbox)->GetRig();
    EXPECT_EQ(rig->PlayingClip(), "6");
    const auto tell = [&] { port->OnOpenStateChanged(mailbox, mailbox.IsOpen()); };
    // No frame is stepped between these three changes, so the port is told of the later ones while
    // it still shows the first.
    mailbox.DamageLock();
    tell();
    mailbox.DamageLock();
    tell();
    mailbox.ToggleOpenState();
    tell();
    std::vector<std::string> played;
    for (int frame = 0; frame < 120; ++frame) {
        // Notes a clip only when it differs from the last one, which turns 120 frames into the
        // sequence of clips.
        if (played.empty() || played.back() != rig->PlayingClip()) played.push_back(rig->PlayingClip());
        stage.Step();
    }
    // The resting clip 6 is missing because the first change replaces it before the loop begins;
    // each later clip starts with the number at which the one before it ended.
    EXPECT_EQ(played, (std::vector<std::string>{"6_5", "5_3", "3_4", "4"}));
}
