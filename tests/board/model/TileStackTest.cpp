/*
 * Checks that stacks, their tiles and their squares stay consistent while tiles are pushed,
 * removed, transferred and destroyed, and that a slave tile acts for its master. Stack takes tiles
 * from the bottom up while Layers lists them from the top down, so expected lists read in reverse
 * of how a stack was built.
 */
#include <gtest/gtest.h>
#include <stdexcept>

#include "board/model/CellStack.h"
#include "board/model/CompositeTile.h"
#include "board/model/LevelMemory.h"
#include "board/model/TileStack.h"

namespace {

class TileStackTest : public testing::Test {
  protected:
    // Makes a stack on its own square, with its tiles from the bottom up.
    TileStack& Stack(std::initializer_list<Tile*> tiles) {
        TileStack& stack = memory.New<TileStack>();
        memory.New<CellStack>(0, 0).SetCurrnetTileStack(stack);
        for (Tile* tile : tiles) stack.Push(*tile);
        return stack;
    }
    static std::vector<const Tile*> Layers(const TileStack& stack) {
        std::vector<const Tile*> layers;
        for (const Tile& tile : stack.Stack()) layers.push_back(&tile);
        return layers;
    }
    using TopDown = std::vector<const Tile*>;

    // Must stay above the tiles: members are initialized in this order, and the references below
    // are created from it.
    LevelMemory memory;
    Tile& a = memory.New<Tile>();
    Tile& b = memory.New<Tile>();
    Tile& c = memory.New<Tile>();
    Tile& d = memory.New<Tile>();
};

struct Listener : Living {
    // Keeps order and repeats, so a tile that is notified twice would show up twice.
    std::vector<const Tile*> notifiedTiles;
    void OnDestroyed(Tile& tile) { notifiedTiles.push_back(&tile); }
};

}  // namespace

TEST_F(TileStackTest, DestroyNotifiesEachUndetachedTileOnce) {
    Listener listener;
    TileStack& stack = Stack({&a, &b, &c, &d, &c});
    for (Tile* tile : {&a, &b, &c, &d}) tile->onParentTileStackDestroyed.Add({listener, &Listener::OnDestroyed});
    CellStack& square = *stack.Parent();

    // Removal alone does not end the tie to the stack. Tile a also detaches and hears nothing
    // later, b keeps its parent and is still notified, and d cannot detach while it lies in the
    // stack. Tile c lies there twice but is notified once.
    stack.RemoveTile(a);
    EXPECT_TRUE(a.TryDetachFromParentTileStack());
    stack.RemoveTile(b);
    EXPECT_EQ(b.Parent().Get(), &stack);
    EXPECT_FALSE(d.TryDetachFromParentTileStack());

    stack.Destroy();
    EXPECT_EQ(listener.notifiedTiles, (TopDown{&b, &c, &d}));
    EXPECT_TRUE(stack.IsDestroyed());
    EXPECT_FALSE(square.HasTileStack());
    EXPECT_THROW(stack.Destroy(), NullReference);
}

TEST_F(TileStackTest, DestroyedStackLeavesItsReplacementOnTheSquare) {
    TileStack& old = Stack({&a});
    CellStack& square = *old.Parent();
    TileStack& next = memory.New<TileStack>();
    square.SetCurrnetTileStack(next);
    // The old stack may clear the square only if it is still the current one there, otherwise the
    // replacement would vanish with it.
    old.Destroy();
    EXPECT_EQ(square.CurrentTileStack().Get(), &next);
}

TEST_F(TileStackTest, RemovesTheUpperOccurrenceOfARepeatedTile) {
    TileStack& stack = Stack({&a, &b, &a, &c});
    // From the bottom the stack is a, b, a, c. The search starts at the top and takes the third
    // tile, which leaves a, b, c.
    EXPECT_TRUE(stack.RemoveTile(a));
    EXPECT_EQ(Layers(stack), (TopDown{&c, &b, &a}));
    EXPECT_FALSE(stack.RemoveTile(d));
}

TEST_F(TileStackTest, TransfersATileBelowTheTopOrChangesNothing) {
    TileStack& source = Stack({&a, &b});
    TileStack& destination = Stack({&c});
    TileStack& depleted = Stack({});

    // Each refusal has its own reason: a destination without a top, the source itself, no
    // destination, a tile from elsewhere and, further down, a destroyed tile. The layers are
    // compared afterwards to show that no attempt moved anything.
    EXPECT_FALSE(source.TryTransferTileBelowTop(b, depleted));
    EXPECT_FALSE(source.TryTransferTileBelowTop(b, source));
    EXPECT_FALSE(source.TryTransferTileBelowTop(b, nullptr));
    EXPECT_FALSE(source.TryTransferTileBelowTop(c, destination));
    b.ForceDestroy();
    EXPECT_FALSE(source.TryTransferTileBelowTop(b, destination));
    // Brings b back to life, so that the transfer below can succeed with the same tile.
    b.SetLevel(1);
    EXPECT_EQ(Layers(source), (TopDown{&b, &a}));
    EXPECT_EQ(Layers(destination), (TopDown{&c}));

    EXPECT_TRUE(source.TryTransferTileBelowTop(b, destination));
    EXPECT_EQ(Layers(source), (TopDown{&a}));
    EXPECT_EQ(Layers(destination), (TopDown{&c, &b}));
    EXPECT_EQ(b.Parent().Get(), &destination);

    TileStack& twice = Stack({&d, &a, &d});  // the tile is in it twice, and one would stay behind
    EXPECT_FALSE(twice.TryTransferTileBelowTop(d, destination));
    EXPECT_EQ(Layers(twice), (TopDown{&d, &a, &d}));
    EXPECT_EQ(d.Parent().Get(), &twice);
}

TEST_F(TileStackTest, AnEmptyStackHasNoTop) {
    TileStack& stack = Stack({});
    EXPECT_THROW(stack.Top(), std::out_of_range);
    EXPECT_THROW(stack.Pop(), std::out_of_range);
    EXPECT_FALSE(stack.TryInsertTileBelowTop(a));
}

TEST_F(TileStackTest, SlaveTilePassesHitsToItsMaster) {
    struct Bale : CompositeTile {
        Bale() : CompositeTile(2, Size(2, 1)) {}
        bool InteralDoesAcceptSideHit(HitCause cause) const override { return cause.color == TileColor::Red; }
    };
    Bale& bale = memory.New<Bale>();
    // The constructor alone registers the slave with its master.
    SlaveTile& slave = memory.New<SlaveTile>(bale);
    EXPECT_TRUE(bale.Slaves().contains(slave));
    EXPECT_TRUE(slave.DoesAcceptHit(HitType::Side, MatchHitCause(TileColor::Red)));
    EXPECT_FALSE(slave.DoesAcceptHit(HitType::Side, ExplosionHitCause));
    // The bale starts at level 2, so two hits through the slave finish it. The slave reports its
    // master's state and is destroyed at the same moment.
    slave.Hit(HitType::Direct, ExplosionHitCause);
    EXPECT_FALSE(slave.IsDestroyed());
    slave.Hit(HitType::Direct, ExplosionHitCause);
    EXPECT_TRUE(slave.IsDestroyed());
    EXPECT_TRUE(bale.IsDestroyed());
}
