/*
 * Runs the attachment system with a small attachment type of its own, whose factory can be held
 * unready and whose view finishes its hit effect at once. The stage connects the generation and
 * hit handlers with the engine's hit and destruction systems. The tests set the limits, let frames
 * pass, hit or replace tiles, and then compare the number of attachments that the generation
 * handler still holds.
 */
#include "board/mechanics/CollectableTileAttachmentsGameplaySystem.h"
#include "board/model/kinds/ColoredBead.h"
#include "tests/support/board/MechanicStage.h"

namespace {

struct CandyView : CollectableTileAttachmentPresentationPort {
    // The effect ends within the call, so whatever waits for onComplete goes on in the same frame.
    void PlayHitEffect(Delegate<> onComplete) override { onComplete(); }
    void Destroy() override { isGone = true; }
    bool isGone = false;
};
struct Candy : CollectableTileAttachment {
    using CollectableTileAttachment::CollectableTileAttachment;
    void InternalHit() override {}
};
struct CandyFactory : AttachmentFactory<Candy> {
    bool IsReady() const override { return isReady; }
    Candy& CreateNewAttachmentTo(Tile&) override {
        return LevelMemory::Newest().New<Candy>(LevelMemory::Newest().New<CandyView>());
    }
    bool isReady = false;
};
struct CandyGeneration : AttachmentGenerationHandler<Candy> {
    using AttachmentGenerationHandler::AttachmentGenerationHandler;
    bool IsTileTypeAppropriate(const Tile& tile) const override { return bool(As<ColoredBead>(tile)); }
    void SetupGeneratedAttachment(Candy&) override {}
};
struct CandyHits : AttachmentHitHandler<Candy> {
    bool CanAttachmentBeHit(const Candy&) const override { return true; }
    void HitAttachmentInternal(Candy&) override {}
};

struct CandyStage : MechanicStage {
    explicit CandyStage(std::string_view drawing) : MechanicStage(drawing) {
        BoardStage::Start<HitGenerationSystem, HitApplyingSystem, DestructionSystem>();
        // The system needs the stage's own handlers as arguments, so it is made and added by hand,
        // while Start takes only types.
        system =
            Controller().Memory().New<CollectableTileAttachmentsGameplaySystem<Candy>>(generation, hits, Controller());
        Controller().AddGeneralSystem<DestructionSystem>(*system);
    }
    std::size_t CountOnBoard() const { return generation.GetCurrentGeneratedAttachments().size(); }
    void Generate(int count) {
        for (int i = 0; i < count; ++i) {
            TileStack& tileStack = factories.tiles.CreateTileStack();
            tileStack.Push(factories.tiles.CreateCleanColoredBeadTile(TileColor::Red));
            At({0, 1}).SetCurrnetTileStack(tileStack);
            // A new stack is announced as generated only by this entry. Putting it on the square
            // is not enough.
            Data<GeneratedTileStacksData>().tileStacks.push_back(tileStack);
        }
        Frame();
    }

    // Members are built in this order and generation takes the factory, so the factory must stay
    // above it.
    CandyFactory factory;
    CandyGeneration generation{factory, memory.random};
    CandyHits hits;
    Ptr<CollectableTileAttachmentsGameplaySystem<Candy>> system;
};

}  // namespace

TEST(CollectableTileAttachmentsTest, AppearOnceReadyAndAreCollectedOnce) {
    CandyStage stage("RGxB ....");
    stage.generation.Setup({.InBoardAttachmentsCountLimit = 5, .InLevelAttachmentsCountLimit = 5});
    stage.Frame(2);
    EXPECT_EQ(stage.CountOnBoard(), 0u) << "attachments wait until their factory is ready";
    stage.factory.isReady = true;
    stage.Frame();
    EXPECT_EQ(stage.CountOnBoard(), 3u) << "attachments appear on beads only";
    // Attachments sit on (0,0), (1,0) and (3,0). The double hit on the first counts once, the
    // destroyed stack at (1,0) counts too, and (2,0) has none to give: 2 collected, 1 left.
    stage.Hit({{0, 0}, {0, 0}, {2, 0}});
    stage.At({1, 0}).CurrentTileStack()->Destroy();
    stage.RunUntilRest();
    EXPECT_EQ(stage.CountOnBoard(), 1u);
    EXPECT_EQ(stage.hits.GetTotalHittedAttachmentsCount(), 2);
}

TEST(CollectableTileAttachmentsTest, EveryThirdNewTileGetsOneWithinTheLimit) {
    CandyStage stage("xxxx ....");
    stage.generation.Setup({.InBoardAttachmentsCountLimit = 10,
                            .InLevelAttachmentsCountLimit = 3,
                            .RequiredPassedGenerationTurnsCountMin = 2,
                            .RequiredPassedGenerationTurnsCountMax = 2});
    stage.factory.isReady = true;
    stage.Frame(2);
    // Equal minimum and maximum fix the gap at two tiles, so tiles 1, 4 and 7 get an attachment.
    // Tile 10 would be next, but the level's limit of 3 is used up.
    const std::size_t expected[] = {1, 1, 1, 2, 2, 2, 3, 3, 3, 3};
    for (std::size_t count : expected) {
        stage.Generate(1);
        EXPECT_EQ(stage.CountOnBoard(), count);
    }
}
