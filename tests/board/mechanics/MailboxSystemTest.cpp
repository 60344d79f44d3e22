/*
 * Checks that hits on a mailbox first wear down its lock and then take its letters, and that
 * unlocked mailboxes switch between open and closed after a move. The switch waits until the board
 * rests and no other mechanic locks the input. The tests steer this by locking a tile and the
 * input by hand, and read the outcome from the mailboxes and from MailboxAnswers.
 */
#include <gmock/gmock.h>

#include "board/engine/Keys.h"
#include "board/mechanics/MailboxOpenCloseSystem.h"
#include "board/mechanics/MailboxSystem.h"
#include "tests/support/board/MechanicStage.h"
#include "tests/support/board/ObstaclePorts.h"

using testing::ElementsAre;

namespace {

struct MailboxStage : MechanicStage {
    MailboxStage() : MechanicStage("..R") { Answer<MailboxAnswers>(); }

    Mailbox& PutMailbox(IntVector2 position, int lockLevel, int letters, bool isOpen = true) {
        return Put<Mailbox>(position, factories.tiles.CreateMailboxTile(lockLevel, letters, isOpen));
    }
    void Start() { MechanicStage::Start<MailboxSystem, MailboxOpenCloseSystem>(); }
};

}  // namespace

TEST(MailboxSystemTest, HitsBreakTheLockAndThenTakeTheLetters) {
    MailboxStage stage;
    const Mailbox& mailbox = stage.PutMailbox({0, 0}, 2, 2);
    stage.Start();
    stage.Hit({{0, 0}, {0, 0}});
    EXPECT_EQ(mailbox.LockLevel(), 1) << "lock takes one hit per frame";
    // Two lock levels and two letters need four frames with hits: one was spent above, one more
    // opens the lock and the last two take the letters.
    for (int hit = 0; hit < 3; ++hit) stage.Hit({{0, 0}});
    stage.RunUntilRest();
    EXPECT_THAT(stage.Port<MailboxAnswers>().lockLevels, ElementsAre(1, 0));
    EXPECT_EQ(stage.Port<MailboxAnswers>().letters, 2);
    EXPECT_EQ(stage.Drawing(), "..R");
}

TEST(MailboxSystemTest, UnlockedMailboxesOpenOrCloseAfterEachMove) {
    MailboxStage stage;
    const Mailbox& open = stage.PutMailbox({0, 0}, 0, 3);
    const Mailbox& locked = stage.PutMailbox({1, 0}, 1, 3);
    stage.Start();
    stage.Frame();
    LockState& falling = *stage.At({2, 0}).CurrentTileStack()->componentCache.lockState;
    InputControlData& input = stage.Data<InputControlData>();

    // A locked tile makes the board count as moving, which holds back the switch until Release().
    falling.LockBy<PhysicsKeyType>();
    stage.CountMove();
    // This breaks the lock after the move was counted. The mailbox still sits out this switch and
    // takes part only in the next one.
    stage.Hit({{1, 0}});
    EXPECT_TRUE(open.IsOpen()) << "mailbox stays open while the board still moves";
    EXPECT_TRUE(input.IsLocked());
    // The second lock must be in place before the next frame, or the mailbox would close as soon
    // as the tile is free.
    input.AddLockedBy<GardenGenerationKeyType>();
    falling.Release();
    stage.Frame(3);
    EXPECT_TRUE(open.IsOpen()) << "mailbox stays open while another mechanic locks the input";
    input.RemoveLockedBy<GardenGenerationKeyType>();
    stage.Frame(3);
    EXPECT_FALSE(open.IsOpen());
    EXPECT_TRUE(locked.IsOpen()) << "mailbox that was locked during the move does not close";
    EXPECT_FALSE(input.IsLocked());

    stage.Hit({{0, 0}});
    EXPECT_EQ(open.RemainingLetters(), 3) << "closed mailbox takes no hits";
    stage.CountMove();
    stage.Frame(3);
    EXPECT_TRUE(open.IsOpen());
    EXPECT_FALSE(locked.IsOpen());
    // One mailbox switched after the first move and both after the second, which makes 3.
    EXPECT_EQ(stage.Port<MailboxAnswers>().toggles, 3);
}
