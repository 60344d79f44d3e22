/*
 * Checks how tiles from the factories answer hits, give out their contents, carry traits and count
 * towards goals. The Hit helpers ask DoesAcceptHit before they call Tile::Hit, so a refused hit
 * never reaches the tile and the helper returns false. Many tests hit the same tile several times,
 * and there each expectation depends on the hits before it.
 */
#include "board/model/kinds/GoalTypes.h"
#include "board/model/kinds/Growths.h"
#include "tests/support/board/LevelTest.h"

namespace {

constexpr HitCause Blue = MatchHitCause(TileColor::Blue);
constexpr HitCause Red = MatchHitCause(TileColor::Red);
constexpr HitCause AnyRainbow = RainbowHitCause(TileColor::None);

class TileKindsTest : public LevelTest {
  protected:
    // Hits the tile if it accepts the hit, as the rules do.
    static bool Hit(Tile& tile, HitType type, HitCause cause = ExplosionHitCause) {
        if (!tile.DoesAcceptHit(type, cause)) return false;
        tile.Hit(type, cause);
        return true;
    }
    static bool HitDirectly(Tile& tile, HitCause cause = ExplosionHitCause) {
        return Hit(tile, HitType::Direct, cause);
    }
    static bool HitBeside(Tile& tile, HitCause cause) { return Hit(tile, HitType::Side, cause); }
};

}  // namespace

TEST_F(TileKindsTest, TilesAcceptOnlyTheirKindsOfHits) {
    // Each row is checked in two steps: the side hit is only asked about, then a direct explosion
    // is really carried out if the tile accepts it.
    struct Case {
        const char* name;
        Tile& tile;
        bool takesDirect;
        bool takesBlueMatchBeside;
        // For a tile that refuses the direct hit, this is the level it was created with. Level 0
        // alone does not mean destroyed: the box and the worn sack both end at 0, but only the box
        // is gone.
        int levelAfterDirectHit;
        bool isDestroyed;
    };
    const Case cases[] = {
        {"box", tileFactory.CreateBoxTile(1), true, true, 0, true},
        {"nest", tileFactory.CreateChickenNestTile(), true, true, 2, false},
        {"worn sack", tileFactory.CreateIvySackTile(0), true, true, 0, false},
        {"coconut", tileFactory.CreateCoconutTile(2), true, false, 1, false},
        {"red box", tileFactory.CreateColoredBoxTile(1, TileColor::Red), true, false, 0, true},
        {"ladybug", tileFactory.CreateLadyBugTile(), true, true, 1, false},
        {"rainbow", tileFactory.CreateRainbowTile(), false, false, 1, false},
        {"mole", tileFactory.CreateMoleTile(), false, false, 1, false},
        {"empty jar", tileFactory.CreateJamJarTile(), false, true, 2, false},
        {"hose", tileFactory.CreateHoseTailTile({}), true, true, 1, false},
        {"open padlock", tileFactory.CreatePadlock(PadlockStatus::Opened), false, false, 1, false},
        {"locked mailbox", tileFactory.CreateMailboxTile(1, 1, true), true, true, 1, false},
        {"closed mailbox", tileFactory.CreateMailboxTile(0, 1, false), false, false, 1, false},
        {"blue buoyant", tileFactory.CreateBuoyantTile(TileColor::Blue), true, true, 0, true},
        {"vase", tileFactory.CreateVaseTile({TileColor::Pink, TileColor::Blue}, Size(1, 2)), true, false, 1, false},
        {"eight ball", tileFactory.CreateEightBall(TileColor::Red, 3), true, true, 2, false},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.name);
        // This has to come before the direct hit, which can change the tile's level and with it
        // what the tile accepts.
        EXPECT_EQ(test.tile.DoesAcceptHit(HitType::Side, Blue), test.takesBlueMatchBeside);
        EXPECT_EQ(HitDirectly(test.tile), test.takesDirect);
        EXPECT_EQ(test.tile.CurrentLevel(), test.levelAfterDirectHit);
        EXPECT_EQ(test.tile.IsDestroyed(), test.isDestroyed);
    }
}

TEST_F(TileKindsTest, FilledJamJarAcceptsOnlyMatchesOfItsColor) {
    Tile& jar = tileFactory.CreateJamJarTile();
    EXPECT_FALSE(HitBeside(jar, ExplosionHitCause));
    // The empty jar has no color yet, so the blue match fills it and fixes blue, and red is
    // refused from then on. Filling also opens it to direct hits, which the empty jar in the table
    // above refuses.
    EXPECT_TRUE(HitBeside(jar, Blue));
    EXPECT_FALSE(HitBeside(jar, Red));
    EXPECT_TRUE(HitDirectly(jar));
    EXPECT_TRUE(jar.IsDestroyed());
}

TEST_F(TileKindsTest, CakesLoseTheColorThatHitsThem) {
    // Three colors need three accepted hits. Green is not among them and is refused, red removes
    // itself, and the explosion and the colorless rainbow each take one of the two that remain, so
    // the last hit destroys the cake.
    Cake& cake = As<Cake>(tileFactory.CreateCakeTile({TileColor::Red, TileColor::Blue, TileColor::Pink})).operator*();
    EXPECT_FALSE(HitBeside(cake, MatchHitCause(TileColor::Green)));
    EXPECT_TRUE(HitBeside(cake, Red));
    EXPECT_FALSE(cake.RemainingColors().contains(TileColor::Red));
    EXPECT_TRUE(HitDirectly(cake));
    EXPECT_TRUE(HitDirectly(cake, AnyRainbow));
    EXPECT_TRUE(cake.IsDestroyed());
}

// The cause decides the outcome for the same dirty red bead: an explosion leaves it clean at level
// 1, while a match of its color destroys it in one hit.
TEST_F(TileKindsTest, ExplosionCleansADirtyBeadAndAMatchDestroysIt) {
    Tile& exploded = tileFactory.CreateColoredBeadTile(TileColor::Red, DirtinessState::Dirty);
    HitDirectly(exploded);
    EXPECT_EQ(exploded.CurrentLevel(), 1);
    EXPECT_TRUE(As<ColoredBead>(exploded)->IsClean());
    Tile& matched = tileFactory.CreateColoredBeadTile(TileColor::Red, DirtinessState::Dirty);
    HitDirectly(matched, Red);
    EXPECT_TRUE(matched.IsDestroyed());
}

TEST_F(TileKindsTest, BlanketsAreHitAtTheirRopes) {
    Blanket& blanket =
        *As<Blanket>(tileFactory.CreateBlanketTile({{BlanketRopeDirection::Up, 0}, {BlanketRopeDirection::UpLeft, 2}}));
    // The Up rope starts at 0 and so counts as gone, which leaves UpLeft with 2. A hit from above
    // has to land on UpLeft, and two rounds use it up. Right touches no remaining rope and gives
    // None in both rounds.
    for (int hit = 0; hit < 2; ++hit) {
        EXPECT_FALSE(blanket.ShouldGetReadyForDestroy());
        EXPECT_EQ(blanket.GetActualHitDirection(Direction::None), BlanketRopeDirection::UpLeft);
        EXPECT_EQ(blanket.GetActualHitDirection(Direction::Right), BlanketRopeDirection::None);
        blanket.HitFromDirection(blanket.GetActualHitDirection(Direction::Up));
    }
    EXPECT_TRUE(blanket.ShouldGetReadyForDestroy());
    EXPECT_EQ(blanket.GetActualHitDirection(Direction::None), BlanketRopeDirection::None);
}

TEST_F(TileKindsTest, VaseMailboxAndTrayGiveTheirContents) {
    Vase& vase = *As<Vase>(tileFactory.CreateVaseTile({TileColor::Pink}, Size(1, 1)));
    // A rainbow without a color is accepted for whichever flower comes next. The vase in the table
    // above refuses a blue match although blue is in it, because pink comes first.
    EXPECT_TRUE(vase.DoesAcceptHit(HitType::Side, AnyRainbow));
    EXPECT_EQ(vase.TryConsumeCurrentFlower()->componentCache.colorComponent->color, TileColor::Pink);
    EXPECT_TRUE(vase.IsDestroyed());
    // With the last flower gone the result is an empty pointer, so callers must test it before
    // use.
    EXPECT_FALSE(vase.TryConsumeCurrentFlower());

    Mailbox& mailbox = *As<Mailbox>(tileFactory.CreateMailboxTile(2, 1, true));
    // The lock takes two hits. After the first one the mailbox can neither be toggled nor give its
    // letter, even though it was created as open. The second hit frees it, and taking its single
    // letter destroys it.
    mailbox.DamageLock();
    EXPECT_FALSE(mailbox.ToggleOpenState());
    EXPECT_FALSE(mailbox.TryConsumeLetter());
    mailbox.DamageLock();
    EXPECT_TRUE(mailbox.IsOpen());
    EXPECT_TRUE(mailbox.TryConsumeLetter());
    EXPECT_TRUE(mailbox.IsDestroyed());

    LemonadeTray& tray = *As<LemonadeTray>(tileFactory.CreateLemonadeTrayTile(1, {}));
    bool isReady = false;
    // The lambda holds isReady by reference, so the change made by the loop below reaches the tray
    // without setting canGetHit again.
    tray.canGetHit = {tray, [&isReady] { return isReady; }};
    // isReady turns true only after the first round, so that hit is refused and the next three are
    // accepted. The count is read before each hit and is still 1 in the fourth round: one lemonade
    // takes three accepted hits.
    for (int hit = 0; hit < 4; ++hit, isReady = true) {
        EXPECT_EQ(tray.GetRemainingLemonadesToPop(), 1);
        HitDirectly(tray);
        EXPECT_EQ(tray.IsHitted(), isReady);
    }
    EXPECT_TRUE(tray.IsEmpty());
}

TEST_F(TileKindsTest, FactorySetsTheTraitsOfTiles) {
    const Tile& bead = tileFactory.CreateCleanColoredBeadTile(TileColor::Green);
    EXPECT_EQ(bead.componentCache.colorComponent->color, TileColor::Green);
    EXPECT_TRUE(bead.componentCache.tilePhysicalProperties->isAffectedByGravity);
    EXPECT_TRUE(bead.GetComponent<TileUserInteractionProperties>()->isSwappable);
    EXPECT_TRUE(bead.GetValue<TileHoneyMechanicProperties>().canBeTakenOverByHoney);
    EXPECT_FALSE(bead.componentCache.tileHitProperties->AcceptsSideHit());
    // A buoyant tile is created with a color and reacts to it, but has no color component, so code
    // that reads the cache must allow for null.
    EXPECT_FALSE(tileFactory.CreateBuoyantTile(TileColor::Red).componentCache.colorComponent);

    Tile& rock = tileFactory.CreateRockTile(2);
    EXPECT_FALSE(rock.componentCache.tileHitProperties->AcceptsSideHit());
    // The hit properties change during play: a rock of level 2 refuses side hits until a direct
    // hit has brought it down.
    HitDirectly(rock);
    EXPECT_TRUE(rock.componentCache.tileHitProperties->AcceptsSideHit());

    // The requested level 5 is held down to 3.
    EXPECT_EQ(As<GrassCell>(cellFactory.CreateGrassCell(5))->CurrentLevel(), 3);
}

TEST_F(TileKindsTest, TilesCountTowardsGoalsOfTheirKind) {
    // The written return type keeps the reference. A deduced one would make the lambda return the
    // goal by value.
    const auto goalOf = [&](const char* kind, TileColor color = TileColor::None) -> GoalTargetType& {
        return ExtractGoalType(std::string("Zoror3.Game.Gameplay.") + kind, color);
    };
    const auto includes = [](const GoalTargetType& goal, const Tile& tile) {
        return goal.Includes(*As<GoalObject>(tile));
    };
    const GoalTargetType& redBeads = goalOf("Tiles.ColoredBead", TileColor::Red);
    EXPECT_TRUE(includes(redBeads, tileFactory.CreateCleanColoredBeadTile(TileColor::Red)));
    EXPECT_FALSE(includes(redBeads, tileFactory.CreateCleanColoredBeadTile(TileColor::Blue)));
    EXPECT_FALSE(includes(redBeads, tileFactory.CreateColoredBeadTile(TileColor::Red, DirtinessState::Dirty)));
    // Text after the comma in the type name has no effect, so both names give the same goal.
    EXPECT_TRUE(redBeads.Is(goalOf("Tiles.ColoredBead, Assembly", TileColor::Red)));
    EXPECT_FALSE(redBeads.Is(goalOf("Tiles.ColoredBead", TileColor::Blue)));

    const GoalTargetType& rainbows = goalOf("Tiles.Rainbow");
    const GoalTargetType& doubleRainbows = goalOf("Tiles.DoubleRainbowTile");
    EXPECT_TRUE(includes(rainbows, tileFactory.CreateRainbowTile()));
    EXPECT_FALSE(includes(doubleRainbows, tileFactory.CreateRainbowTile()));
    isDoubleRainbowActive = true;  // the game makes only double rainbows now, but the goal must stay reachable
    // With the flag set, a new rainbow counts towards both goals. Before that, the same factory
    // call served only the plain one.
    EXPECT_TRUE(includes(rainbows, tileFactory.CreateRainbowTile()));
    EXPECT_TRUE(includes(doubleRainbows, tileFactory.CreateRainbowTile()));
    EXPECT_FALSE(includes(goalOf("Tiles.Explosives.Bomb"), tileFactory.CreateRocketTile()));
}
