/*
 * Checks mechanics that send pieces to other squares after being hit: lemonade trays, ice makers,
 * gardens, chicken nests and ducks. A further test covers dirt that spreads through a match. The
 * stage answers the presentation calls of these systems, and the tests count letters in the
 * drawing to see how many pieces landed. Most tests hit one square at a time and wait for rest,
 * because hits in the same frame can count as one.
 */
#include <algorithm>

#include "board/engine/TileSourceSystem.h"
#include "board/mechanics/ChickenNestSystem.h"
#include "board/mechanics/ColoredBeadDirtyingSystem.h"
#include "board/mechanics/DuckDestructionSystem.h"
#include "board/mechanics/GardenGenerationSystem.h"
#include "board/mechanics/IceMakerSystem.h"
#include "board/mechanics/LemonadeTraySystem.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/board/FallRules.h"
#include "tests/support/board/MechanicStage.h"
#include "tests/support/board/WaterPorts.h"

namespace {

struct ThrowerStage : MechanicStage {
    explicit ThrowerStage(std::string_view drawing) : MechanicStage(drawing) {
        Answer<LemonadeTrayAnswers, IceMakerAnswers, GardenAnswers, ChickenNestAnswers, DuckAnswers>();
    }
    // Hits the square several times and lets the board come to rest after each hit.
    void HitOneByOne(IntVector2 position, int times) {
        // The rest between hits is what makes them count one by one; without it a tray could take
        // several as a single hit.
        for (int i = 0; i < times; ++i) {
            Hit({position});
            RunUntilRest();
        }
    }
    int Count(char letter) {
        const std::string drawing = Drawing();
        return static_cast<int>(std::ranges::count(drawing, letter));
    }
};

}  // namespace

TEST(ThrowersTest, TrayThrowsALemonadeToItsTargetAfterThreeHits) {
    ThrowerStage stage("..RG ..GR GRGR");
    const OrderedSet<IntVector2> targets{{3, 2}};
    stage.Put<LemonadeTray>({0, 0}, stage.factories.tiles.CreateLemonadeTrayTile(2, targets));
    stage.Start<LemonadeTraySystem>();
    // Three squares of the same tray are hit in one frame, which counts once. Two separate hits
    // then make three, and the first lemonade flies to the target at {3, 2}.
    stage.Hit({{0, 0}, {1, 0}, {1, 1}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Count('l'), 0) << "hits in the same frame count as one";
    stage.HitOneByOne({1, 1}, 2);
    EXPECT_EQ(stage.Drawing(), "??RG ??GR GRGl");
    // Hits four to six send the second lemonade. The square {3, 2} already holds one, so another
    // bead is taken, and the tray is empty.
    stage.HitOneByOne({0, 0}, 3);
    EXPECT_EQ(stage.Count('l'), 2) << "lemonade lands on any bead when its target is taken";
    EXPECT_EQ(stage.Count('?'), 0) << "empty tray is removed";
}

TEST(ThrowersTest, TrayLosesALemonadeThatFindsNoBead) {
    ThrowerStage stage("..xx ..xx");
    stage.Put<LemonadeTray>({0, 0}, stage.factories.tiles.CreateLemonadeTrayTile(2, {}));
    stage.Start<LemonadeTraySystem>();
    // Three hits release one of the two lemonades. The 'x' squares cannot take it, so it is
    // counted as lost.
    stage.HitOneByOne({0, 0}, 3);
    EXPECT_EQ(stage.Port<LemonadeTrayAnswers>().lost, 1);
}

TEST(ThrowersTest, IceMakerThrowsNinePiecesOfIceAndIsRemoved) {
    ThrowerStage stage("..RGRG ..GRGR GRGRGR");
    stage.Put<IceMakerMainTile>({0, 0}, stage.factories.tiles.CreateIceMakerTile());
    stage.Start<IceMakerSystem>();
    // A frame with hits throws three pieces, even if three squares of the ice maker are hit. Two
    // more separate hits bring 3 + 2 * 3 = 9 and use it up.
    stage.Hit({{0, 0}, {1, 0}, {1, 1}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Count('i'), 3);
    stage.HitOneByOne({0, 0}, 2);
    EXPECT_EQ(stage.Count('i'), 9);
    EXPECT_EQ(stage.Count('?'), 0);
    EXPECT_TRUE(stage.Controller().IsDeactive<IceMakerSystem>());
}

TEST(ThrowersTest, OneThatSomethingLiesOnThrowsButStaysUntilThatIsGone) {
    for (const bool isTray : {false, true}) {
        ThrowerStage stage("..RGRG ..GRGR GRGRGR");
        stage.Put<CompositeTile>({0, 0}, isTray ? stage.factories.tiles.CreateLemonadeTrayTile(1, {})
                                                : stage.factories.tiles.CreateIceMakerTile());
        stage.BoardStage::Put({0, 0}, BoardDrawing::MakeTile('c'));
        stage.Start<IceMakerSystem, LemonadeTraySystem>();
        // Hits on {1, 1} reach the machine but not the tile lying on {0, 0}. After three hits the
        // machine has thrown everything, a single lemonade or nine pieces of ice, yet it stays
        // under 'c'.
        stage.HitOneByOne({1, 1}, 3);
        EXPECT_EQ(stage.Count(isTray ? 'l' : 'i'), isTray ? 1 : 9);
        EXPECT_EQ(stage.Drawing().substr(0, 2), "c?");
        // Removes the covering tile, after which the used-up machine goes too.
        stage.HitOneByOne({0, 0}, 1);
        EXPECT_EQ(stage.Drawing().substr(0, 2), "..");
    }
}

TEST(ThrowersTest, InputIsUnlockedAfterTheIceMakerIsRemoved) {
    ThrowerStage stage("..RGRG ..GRGR GRGRGR");
    stage.Put<IceMakerMainTile>({0, 0}, stage.factories.tiles.CreateIceMakerTile());
    stage.Start<IceMakerSystem>();
    // The third hit is not followed by a rest. The loop keeps hitting until the square is empty,
    // so hits still arrive while the ice maker finishes, and they must not leave the input locked.
    stage.HitOneByOne({0, 0}, 2);
    while (stage.At({0, 0}).HasTileStack()) stage.Hit({{0, 0}});
    stage.RunUntilRest();
    EXPECT_FALSE(stage.Data<InputControlData>().IsLocked());
}

TEST(ThrowersTest, ThrownIceBreaksWhenItsTargetBeadIsGone) {
    for (int frames : {3, 28}) {  // in the second case the bead is destroyed in the frame in which the ice lands
        SCOPED_TRACE(frames);
        ThrowerStage stage("..R ..x");
        stage.Put<IceMakerMainTile>({0, 0}, stage.factories.tiles.CreateIceMakerTile());
        stage.Start<IceMakerSystem>();
        // The board has a single bead, so one piece of ice can be aimed at it. The expected count
        // of 2 is that bead and that piece.
        stage.Hit({{0, 0}});
        stage.Frame(frames);
        stage.Hit({{2, 0}});
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), "??. ??x");
        EXPECT_EQ(stage.Port<DestructionAnswers>().destroyed, 2) << "broken ice counts as destroyed, like the bead";
    }
}

TEST(ThrowersTest, FullGardenScattersPinkBeadsAndStartsAnew) {
    ThrowerStage stage(".xKxRxGxRxG");
    Garden& garden = stage.Put<Garden>({0, 0}, stage.factories.tiles.CreateGardenTile());
    stage.Start<GardenGenerationSystem>();
    // Three hits fill the garden, which turns the R and G beads on squares 4, 6, 8 and 10 into K.
    // The 'x' squares between them keep the new beads from forming a match, so they stay visible.
    stage.HitOneByOne({0, 0}, 3);
    EXPECT_EQ(stage.Drawing(), "?xKxKxKxKxK");
    // Every bead is K by now, so this second round finds nothing to change. The garden must still
    // empty itself and release the input.
    stage.HitOneByOne({0, 0}, 3);
    EXPECT_EQ(garden.FillLevel(), 0) << "garden starts anew even if no bead is left to change";
    EXPECT_FALSE(stage.Data<InputControlData>().IsLocked());
}

TEST(ThrowersTest, WornOutNestSendsItsChicksAndIsRemoved) {
    ThrowerStage stage(".RGRGx");
    stage.Put<ChickenNest>({0, 0}, stage.factories.tiles.CreateChickenNestTile());
    stage.Start<ChickenNestSystem>();
    stage.HitOneByOne({0, 0}, 3);
    // Square 0 is drawn as '.', so the three '?' are what the nest sent out and not the nest
    // itself.
    EXPECT_EQ(stage.Count('?'), 3);
    EXPECT_EQ(stage.Drawing()[0], '.');
    EXPECT_TRUE(stage.Controller().IsDeactive<ChickenNestSystem>());
}

TEST(ThrowersTest, DestroyedDuckDropsItsItemsOntoBeads) {
    struct Case {
        std::string_view before;
        std::vector<const Type*> items;
        std::string_view after;
    };
    // In the first case one bead meets two items, so the nut replaces it and the bomb finds no
    // place. In the second 'x' takes no item and stays as it is.
    const Case cases[] = {{".R", {&TypeOf<Nut>(), &TypeOf<Bomb>()}, ".n"}, {".x", {&TypeOf<Nut>()}, ".x"}};
    for (const Case& each : cases) {
        ThrowerStage stage(each.before);
        stage.Put<Duck>({0, 0}, stage.factories.tiles.CreateDuckTile(each.items));
        stage.Set<StabilizationDetectionSystem, HitGenerationSystem, HitApplyingSystem, DestructionSystem,
                  TileSourceSystem, DuckDestructionSystem, DuckGenerationSystem>();
        // Needs the source system to exist, so it comes after Set, and it is done before the board
        // starts.
        MakeBeadsOf({TileColor::Red}, stage.Get<TileSourceSystem>());
        stage.BoardStage::Start();
        stage.HitOneByOne({0, 0}, 3);
        EXPECT_EQ(stage.Drawing(), each.after);
    }
}

TEST(ThrowersTest, DirtyBeadMakesItsWholeMatchDirty) {
    ThrowerStage stage("RRRG");
    const auto beadAt = [&stage](int x) { return As<ColoredBead>(stage.At({x, 0}).CurrentTileStack()->Top()); };
    // Done before the callbacks are attached below, so this change does not show up in the
    // recorded splashes.
    beadAt(1)->SetDirtinessState(DirtinessState::Dirty);
    stage.BoardStage::Start<ColoredBeadDirtyingSystem>();
    std::string splashes;
    // Each callback keeps its own copy of x, as the loop variable is gone when it runs, but
    // appends to the shared string.
    for (int x = 0; x < 4; ++x)
        beadAt(x)->onDirtinessChanged.Add(
            {stage.Controller(), [&, x](DirtinessState) { splashes += std::to_string(x); }});
    // The match is written straight into the frame data, so the test needs no swap to create it.
    // It holds squares 0 to 2; bead 3 is outside and has to stay clean.
    Match match;
    for (int x = 0; x < 3; ++x) match.tileStacks.insert(stage.At({x, 0}).CurrentTileStack());
    stage.Data<CreatedMatchesData>().data.push_back(match);
    stage.Frame();
    for (int x = 0; x < 4; ++x) EXPECT_EQ(beadAt(x)->IsDirty(), x < 3) << x;
    EXPECT_EQ(splashes, "02") << "mud splashes only on beads that were clean";
}
