#pragma once

#include <optional>
#include <vector>

#include "board/engine/Events.h"
#include "board/engine/IGameplayController.h"
#include "board/view/BoardDimensions.h"
#include "board/view/CellStackPresenter.h"
#include "board/view/TilePresenterFactory.h"
#include "board/view/TileStackPresenter.h"
#include "foundation/base/Hears.h"
#include "foundation/platform/ObjectPool.h"

// Draws the board of one level, and whatever the rules put on it later. Its template is assets/Moldes/board/Board.json.
// The board is centred on its node. It must not run any more when the memory of the level is freed.
class BoardPresenterNew : public Base {
  public:
    BoardPresenterNew& Setup(IGameplayController& newGameplayController);

    IGameplayController& GameplayController() const { return *gameplayController; }
    template <class T>
    Ptr<T> GetGameplaySystem() const {
        return gameplayController->GetSystem<T>();
    }
    const ::BoardDimensions& BoardDimensions() const { return boardDimensions; }
    const Grid<Ptr<CellStackPresenter>>& CellPresentersGrid() const { return *cellPresentersGrid; }

    void CreateTileStackPresenterFor(TileStack& tileStack);
    void CreateTilePresenterFor(Tile& tile, TileStack& tileStack);
    void CreateCellPresenterFor(Cell& cell, CellStack& cellStack);

    void UpdatePositions();  // moves all views to their pieces; called after each step of the rules

    Node& ContainerForCellLevel(int level) const;
    Node& ContainerForCellAttachment(const CellAttachment& attachment) const;
    Node& PostTileAttachmentContainer() const { return *postTileAttachmentContainer; }  // lies above all pieces

    void Describe(Fields& field) override;

  protected:
    void LateUpdate() override { UpdatePositions(); }  // after all motion, so that nothing snaps back

  private:
    void OnTileStackGenerated(const TileStackGeneratedEvent& made) { CreateTileStackPresenterFor(made.tileStack); }
    void OnTileGenerated(const TileGeneratedEvent& made) { CreateTilePresenterFor(made.tile, made.tileStack); }
    void OnCellGenerated(const CellGeneratedEvent& made) { CreateCellPresenterFor(made.cell, made.cellStack); }
    void OnCellReordered(const CellReorderedEvent& reordered);
    void CreateCellStackPresenterFor(CellStack& cellStack);
    void Release(TileStackPresenter& view);

    Ref<TileStackPresenter> tileStackPresenterMolde;
    Ref<CellStackPresenter> cellStackPresenterMolde;
    std::vector<Ref<Node>> cellCotainers;  // the lowest layer first
    Ref<Node> preTileAttachmentContainer;
    Ref<Node> postTileAttachmentContainer;
    Ref<Node> cellStackContainer;
    Ref<Node> tileStackContainer;
    Ref<Node> poolingContainer;
    Ref<TilePresenterFactory> tilePresenterFactory;

    Ptr<IGameplayController> gameplayController;
    ::BoardDimensions boardDimensions;
    std::optional<Grid<Ptr<CellStackPresenter>>> cellPresentersGrid;
    std::optional<VornhalComponentObjectPool<TileStackPresenter>> tileStackPresenterPool;
    std::vector<TileStackPresenter*> tileStackPresenters;  // those on the board

    // These listen only after Setup(), which draws everything that exists by then.
    std::optional<Hears<TileStackGeneratedEvent>> tileStackGenerated;
    std::optional<Hears<TileGeneratedEvent>> tileGenerated;
    std::optional<Hears<CellGeneratedEvent>> cellGenerated;
    std::optional<Hears<CellReorderedEvent>> cellReordered;
};
