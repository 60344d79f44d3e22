/*
 * Checks which squares rockets aim at, how the rules of a level change that choice, and how hits
 * release their locks. TargetStage starts the systems in its constructor, so tests add rules,
 * goals and locks to a running stage. Rules are read from JSON as levels have them, handed to the
 * shared RocketTargetFinder with a priority and a condition, and judged by drawing the squares
 * found. The configured finders are also run on their own, without priorities or conditions.
 */
#include <algorithm>
#include <fmt/format.h>

#include "board/engine/ActionUtilites.h"
#include "board/engine/GameplayCondition.h"
#include "board/engine/GoalTracker.h"
#include "board/engine/Keys.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/RocketHitHandlingSystem.h"
#include "board/engine/RocketTargetFinder.h"
#include "board/engine/TargetFinder.h"
#include "board/model/config/LevelConfig.h"
#include "board/model/kinds/GoalTypes.h"
#include "board/model/kinds/TableCloth.h"
#include "kit/Json.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/HitPorts.h"

namespace {

// Draws the squares that were found.
std::string Draw(const GameBoard& board, const std::vector<Ptr<CellStack>>& found) {
    // Writes for each square how often it was found, so a duplicate shows up as 2 instead of
    // passing unnoticed. Rows are parted by spaces as in the board drawings, which lets both be
    // compared by eye.
    std::string drawing;
    for (CellStack& square : board.leftToRightTopDownCellStackArray) {
        if (square.Position().x == 0 && !drawing.empty()) drawing += ' ';
        drawing += std::to_string(std::ranges::count(found, Ptr(square)));
    }
    return drawing;
}

struct TargetStage : BoardStage {
    explicit TargetStage(std::string_view drawing, std::uint64_t seed = 0) : BoardStage(drawing, seed) {
        Answer<TouchAnswers>();
        Start<LevelStoppingSystem, RocketHitHandlingSystem>();
    }
    // The finder is shared by the controller, so rules added through one call still apply in later
    // ones.
    RocketTargetFinder& Finder() { return Controller().Shared<RocketTargetFinder>(); }
    std::string Find(int count) { return Draw(board, Finder().FindTargets(count)); }

    // Adds a rule in the form that levels have.
    void AddRule(int priority, std::string_view finder, const GameplayCondition& condition) {
        RocketBoxPriorityConfig rule;
        // The doubled braces are literal ones for fmt, and the finder's text is inserted as it is,
        // so it must be a whole JSON object.
        const JsonResult result = FromJson(fmt::format(R"({{"targetFinder": {}}})", finder), rule);
        // Leaves only this method when parsing fails; the test goes on without the rule.
        ASSERT_TRUE(result) << result.Text();
        Finder().AddTargetingData(priority, rule.targetFinder->CreateTargetFinder(), condition);
    }

    AlwaysTrueGamepleplayCondition always;
};

constexpr std::string_view nutFinder =
    R"({"$type": "SpecificTileTypeFinderConfig", "tileType": "Zoror3.Game.Gameplay.Tiles.Nut"})";

}  // namespace

// Red and green come first, and the blue bead is left out because it is locked. Asking for nine
// adds the two empty squares and then stops at four, since boxes, rockets and the hole are no
// targets. Too few targets, or none, is a valid result.
TEST(RocketTargetFinderTest, TargetsBeadsBeforeEmptySquares) {
    TargetStage stage("R.x G#. rBr");
    ActionUtilites::Lock<PhysicsKeyType>(*stage.At({1, 2}).CurrentTileStack());
    EXPECT_EQ(stage.Find(2), "100 100 000");
    EXPECT_EQ(stage.Find(9), "110 101 000");
    EXPECT_EQ(stage.Find(0), "000 000 000");
    EXPECT_EQ(TargetStage("x#x").Find(1), "000");
}

// Priority 10 puts the two nuts ahead of the beads; asking for more adds the four beads, each
// square once.
TEST(RocketTargetFinderTest, TargetsOfTheLevelsRulesComeFirst) {
    TargetStage stage("RnG nRG");
    stage.AddRule(10, nutFinder, stage.always);
    EXPECT_EQ(stage.Find(2), "010 100");
    EXPECT_EQ(stage.Find(9), "111 111");

    const SimpleGoalType nuts(TypeOf<Nut>());
    const GoalNotReachedGameplayCondition areNutsMissing(nuts);
    TargetStage other("RnG nRG");
    other.AddRule(10, nutFinder, areNutsMissing);
    // The condition holds while the goal is absent and while one nut is still missing. Only a
    // remaining amount of 0 switches the rule off, and then just the beads are found.
    EXPECT_EQ(other.Find(2), "010 100");  // the level has no such goal
    other.Get<LevelStoppingSystem>().AddGoal(nuts, 1);
    EXPECT_EQ(other.Find(2), "010 100");
    other.Get<LevelStoppingSystem>().AllGoals().front()->SetRemainingAmount(0);
    EXPECT_EQ(other.Find(9), "101 011");
}

// At priority 99 the nut rule ranks equal with the one for beads. The chance is split between
// rules, not squares: the single nut gets about 500 of 1000 picks, where one square in ten would
// get 100. The fixed seed keeps the count repeatable.
TEST(RocketTargetFinderTest, RulesOfEqualPriorityHaveEqualChances) {
    TargetStage stage("nRGRG RGRGR", 5);
    stage.AddRule(99, nutFinder, stage.always);
    int nuts = 0;
    for (int i = 0; i < 1'000; ++i) nuts += stage.Find(1).front() == '1';
    EXPECT_NEAR(nuts, 500, 60);
}

// The cloth's main tile and its slave tile cover the first two nuts, so only the third one is left
// to find.
TEST(RocketTargetFinderTest, DoesNotTargetTableCloths) {
    TargetStage stage("nnn");
    const SimpleGoalType nuts(TypeOf<Nut>());
    TableClothTargetHandler handler(false, nuts, 0);
    auto& cloth = stage.factories.tiles.CreateTableClothMainTile(Size(2, 1), handler, handler);
    stage.Put({0, 0}, cloth);
    stage.Put({1, 0}, stage.factories.tiles.CreateSlaveTile(*As<CompositeTile>(cloth)));
    stage.AddRule(1, nutFinder, stage.always);
    EXPECT_EQ(stage.Find(3), "001");
}

// Unknown names among the exclusions are tolerated. Below a lemonade only the nearest filled
// square counts, so the empty one is passed over. Below a ladybug the rest of the column counts,
// even past a hole. The square between the two butterflies borders both but is found once.
TEST(RocketTargetFinderTest, ConfiguredFindersFindTheirTargets) {
    const struct {
        const char* finder;
        const char* board;
        const char* found;
    } cases[] = {
        {R"("SpecificTileTypeFinderConfig", "tileType": "Zoror3.Game.Gameplay.Tiles.ExplosiveTile")", "rxb", "101"},
        {R"("SpecificColoredTileTypeFinderConfig", "tileType": "Zoror3.Game.Gameplay.Tiles.ColoredBead",
            "tileColor": "Red")",
         "RGR", "101"},
        {R"("SpecificCellTypeFinderConfig", "cellType": "Zoror3.Game.Gameplay.Cells.GroundCell",
            "excludedTopTiles": {"exclusions": ["Zoror3.Game.Gameplay.Tiles.Box", "Unknown"]})",
         "xn#.", "0101"},
        {R"("BelowLemonadeFinderConfig", "excludedTopTiles": {"exclusions": ["Zoror3.Game.Gameplay.Tiles.Lemonade"]})",
         "xxx xlx xxx xlx x.x xxx", "000 000 010 000 000 010"},
        {R"("BelowLadyBugFinderConfig")", "xxx xYx xxx x#x xYx xxx", "000 000 010 000 010 010"},
        {R"("BottomAndTopOfButterflyFinderConfig")", "xxx xKx xxx xKx", "010 000 010 000"},
    };
    for (const auto& [finder, drawing, found] : cases) {
        TargetStage stage(drawing);
        // A yellow bead stands for a ladybug here, a pink one for a butterfly.
        for (CellStack& square : stage.board.ArrbitrayCellStackArray()) {
            const char letter = BoardDrawing::LetterOf(square);
            if (letter == 'Y') stage.Put(square.Position(), stage.factories.tiles.CreateLadyBugTile());
            if (letter == 'K') stage.Put(square.Position(), stage.factories.tiles.CreateButterflyTile(TileColor::Pink));
        }
        RocketBoxPriorityConfig rule;
        // Each case starts with the value of $type and may go on with more fields, so the braces
        // around it are added here.
        const JsonResult result = FromJson(fmt::format(R"({{"targetFinder": {{"$type": {}}}}})", finder), rule);
        ASSERT_TRUE(result) << result.Text();
        std::vector<Ptr<CellStack>> targets;
        rule.targetFinder->CreateTargetFinder().Find(stage.board, targets);
        EXPECT_EQ(Draw(stage.board, targets), found) << finder;
    }
}

// Squares 0 and 2 carry locks of rockets and become free. Square 1 is hit in the same way but is
// locked by another key, which has to stay.
TEST(RocketHitHandlingTest, ReleasesOnlyTheLocksOfRockets) {
    TargetStage stage("RGB");
    const auto tiles = [&stage](int x) -> TileStack& { return *stage.At({x, 0}).CurrentTileStack(); };
    ActionUtilites::Lock<RocketBoxActivationKeyType>(tiles(0));
    ActionUtilites::Lock<HitApplyingKeyType>(tiles(1));
    ActionUtilites::Lock<ArtifactWithRocketActivationSystemKey>(tiles(2));
    auto& hits = stage.Get<RocketHitHandlingSystem>();
    hits.HandleRocketBoxHitTo(stage.At({0, 0}));
    hits.HandleRocketBoxHitTo(stage.At({1, 0}));
    hits.HandleArfiactWithRocketHitTo(stage.At({2, 0}));
    // Called directly with no time passing, so the recorded hits can be counted before later
    // frames clear them.
    hits.Update(0);
    EXPECT_TRUE(QueryUtilities::IsFree(tiles(0)));
    EXPECT_TRUE(QueryUtilities::IsLockedBy<HitApplyingKeyType>(tiles(1)));
    EXPECT_TRUE(QueryUtilities::IsFree(tiles(2)));
    EXPECT_EQ(stage.Data<RocketHitData>().cellStacks.size(), 3u);
    stage.Frame(2);
    EXPECT_TRUE(stage.Data<RocketHitData>().cellStacks.empty());
}
