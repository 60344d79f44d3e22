/*
 * Lays a hose over four squares and checks that it rolls up piece by piece when hit, and that a
 * hose whose links go round in a circle is reported and left alone. The tiles are linked before
 * the system starts, and HoseAnswers records the directions of the rolls.
 */
#include <gmock/gmock.h>

#include "board/mechanics/HoseSystem.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/board/MechanicStage.h"
#include "tests/support/board/ObstaclePorts.h"

using enum Direction;
using testing::ElementsAre;

namespace {

// A hose from (0, 0) to the right, down, and back to the left.
struct HoseStage : MechanicStage {
    HoseStage() : MechanicStage("...R ...G") {
        Answer<HoseAnswers>();
        pieces = {&Put<Hose>({0, 0}, factories.tiles.CreateHoseHeadTile({})),
                  &Put<Hose>({1, 0}, factories.tiles.CreateHoseBodyTile({})),
                  &Put<Hose>({1, 1}, factories.tiles.CreateHoseBodyTile({})),
                  &Put<Hose>({0, 1}, factories.tiles.CreateHoseTailTile({}))};
        // The tail gets no next tile. Comparing i + 1 with the size also keeps the unsigned bound
        // from wrapping on an empty vector.
        for (std::size_t i = 0; i + 1 < pieces.size(); ++i) pieces[i]->SetNextTile(pieces[i + 1]);
    }

    std::vector<Hose*> pieces;
};

}  // namespace

TEST(HoseSystemTest, RollsUpOnePieceForEachFrameWithHits) {
    HoseStage stage;
    stage.Start<HoseSystem>();
    stage.Hit({{0, 0}, {1, 1}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), ".?.R ??.G") << "hose loses one piece, however many are hit";
    stage.Hit({{1, 1}});
    stage.Hit({{0, 1}});
    stage.Frame(3);
    EXPECT_EQ(stage.Drawing(), ".?.R ??.G") << "hose is still rolling up";
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "...R ...G") << "hits of both frames count";
    // The roll from (0, 0) to (1, 0) comes from the left and turns down; the one to (1, 1) comes
    // from above and turns left. The third frame with hits clears the last two squares and adds no
    // entry.
    EXPECT_THAT(stage.Port<HoseAnswers>().rolledFrom, ElementsAre(Left, Up));
    EXPECT_THAT(stage.Port<HoseAnswers>().turnedTo, ElementsAre(Down, Left));
    EXPECT_TRUE(stage.Controller().IsDeactive<HoseSystem>());
}

TEST(HoseSystemTest, HoseWithoutATailIsReportedAndStays) {
    HoseStage stage;
    // Pieces 1 and 2 now point at each other, so following the links never reaches the tail.
    stage.pieces[2]->SetNextTile(stage.pieces[1]);
    ExpectError("The hose at 0, 0 does not lead to a tail");
    stage.Start<HoseSystem>();
    stage.Hit({{0, 0}, {1, 0}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "??.R ??.G");
}
