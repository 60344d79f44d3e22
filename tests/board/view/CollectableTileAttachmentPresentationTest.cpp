/*
 * Runs a minimal attachment kind through the generation and hit system of a played level, and
 * checks that the views on the board agree with the attachments that the generation handler
 * tracks. The factory dresses each view and creates its attachment, the generation handler picks
 * the tiles that may carry one, and the hit handler lets every attachment be hit. After the first
 * fill, several moves are played and the counts are compared each time the board has come to rest.
 */
#include <gtest/gtest.h>

#include "board/engine/TileSourceSystem.h"
#include "board/mechanics/CollectableTileAttachmentsGameplaySystem.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/view/CollectableTileAttachmentPresentation.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "foundation/platform/FetchableAssets.h"
#include "tests/board/view/PlayedLevel.h"

namespace {

struct Candy : CollectableTileAttachment {
    using CollectableTileAttachment::CollectableTileAttachment;
    void InternalHit() override {}
};
struct CandyFactory : AttachmentPresentationFactory<Candy> {
    Candy& CreateNewAttachment(CollectableTileAttachmentPresentation& view) override {
        view.GetNode().Get<Image>()->SetSprite("board/gem");
        // The attachment is created in the memory of the newest level, so the factory needs a
        // level to exist before it is used.
        return LevelMemory::Newest().New<Candy>(view);
    }
};
struct CandyGeneration : AttachmentGenerationHandler<Candy> {
    using AttachmentGenerationHandler::AttachmentGenerationHandler;
    // The cast gives nothing for other kinds of tile, so attachments go on coloured beads alone.
    bool IsTileTypeAppropriate(const Tile& tile) const override { return bool(As<ColoredBead>(tile)); }
    void SetupGeneratedAttachment(Candy&) override {}
};
struct CandyHits : AttachmentHitHandler<Candy> {
    bool CanAttachmentBeHit(const Candy&) const override { return true; }
    void HitAttachmentInternal(Candy&) override {}
};

}  // namespace

TEST(CollectableTileAttachmentPresentationTest, ShowsEachAttachmentUntilItIsCollected) {
    PlayedLevel game(Stage::Show::Pictures);
    MainMenuTaskChainService mainMenu;
    ServiceLocator::Register(mainMenu);
    ShippedAssets assets;
    BrisquelFetchableService fetchables(assets);
    ServiceLocator::Register(fetchables);
    game.Play("....... ....... ....... ....... .......");

    CandyFactory factory;
    factory.SetupAttachmentPresentationMolde("Moldes/board/CollectableTileAttachment");
    CandyGeneration generation(factory, game.level.memory.random);
    // The board has 35 squares, so the limit of 12 at a time is reached well before the squares
    // run out.
    generation.Setup({.InBoardAttachmentsCountLimit = 12, .InLevelAttachmentsCountLimit = 30});
    CandyHits hits;
    auto& system = game.level.memory.New<CollectableTileAttachmentsGameplaySystem<Candy>>(generation, hits,
                                                                                          *game.level.controller);
    game.level.controller->AddGeneralSystem<TileSourceSystem>(system);
    game.scheduler.AdvanceTime(0.1f);
    game.Step(20);
    const auto count = [&game] {
        return game.level.board->GetNode().FindAll<CollectableTileAttachmentPresentation>().size();
    };
    EXPECT_EQ(count(), 12u);

    for (int move = 0; move < 6; ++move) {
        game.PlayAnyMove();
        game.Step(20);
        game.SavePicture("collecting");
        ASSERT_TRUE(game.WaitForTurn());
        // Compared with the handler's own list and not with 12, since collected attachments need
        // not all be replaced under the level's limit of 30.
        EXPECT_EQ(count(), generation.GetCurrentGeneratedAttachments().size());
    }
    // Without a single collected attachment the comparisons above would prove little.
    EXPECT_GT(hits.GetTotalHittedAttachmentsCount(), 0);
    game.ExpectAllIsShown();
}
