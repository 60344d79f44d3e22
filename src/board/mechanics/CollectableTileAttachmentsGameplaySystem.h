/*
 * Each update fills the board with attachments, passes the tiles that started being hit to the hit
 * handler, takes the attachments that were hit off the generation handler's list, and then offers
 * freshly generated tiles for new ones. The generation handler keeps the list of current
 * attachments and the hit handler keeps those that were hit; this class carries the results from
 * one to the other. The destruction of a tile's parent stack reaches the hit handler through a
 * subscription instead.
 */
#pragma once

#include <vector>

#include "board/mechanics/AttachmentGenerationHandler.h"
#include "board/mechanics/AttachmentHitHandler.h"
#include "board/mechanics/MechanicSystem.h"

// Runs the attachments that a live event puts on the tiles of a level.
template <class TAttachment>
class CollectableTileAttachmentsGameplaySystem : public MechanicSystem {
  public:
    CollectableTileAttachmentsGameplaySystem(AttachmentGenerationHandler<TAttachment>& generationHandler,
                                             AttachmentHitHandler<TAttachment>& hitHandler,
                                             GameplayController& gameplayController)
        : MechanicSystem(gameplayController),
          HitHandler(hitHandler),
          generationHandler(generationHandler),
          generatedTileStacksData(GetFrameData<GeneratedTileStacksData>()) {
        // A tile is subscribed for as long as it has an attachment. Both handlers build a new
        // delegate through CollectDelegate(), so the removal relies on the two being equal.
        generationHandler.OnAttachmentGenerated.Add(
            {*this, [this](Tile& tile) { tile.onParentTileStackDestroyed.Add(CollectDelegate()); }});
        generationHandler.OnAttachmentRemoved.Add(
            {*this, [this](Tile& tile) { tile.onParentTileStackDestroyed.Remove(CollectDelegate()); }});
    }

    void OnActivated() override { generationHandler.TryFillBoardWithAttachments(gameBoard); }

    void Update(float dt) override {
        generationHandler.TryFillBoardWithAttachments(gameBoard);
        for (Ptr<Tile> tile : appliedHitsData.tilesStartedBeingHit) Collect(*tile);
        // Comes before the generation below, so that attachments just hit are off the list when
        // new ones are considered.
        RemoveHittedAttachments();

        std::vector<Ptr<Tile>> newlyGeneratedTiles;
        // A new stack offers its top tile only, and a depleted one has none to offer.
        for (Ptr<TileStack> tileStack : generatedTileStacksData.tileStacks)
            if (!tileStack->IsDepleted()) newlyGeneratedTiles.push_back(tileStack->Top());
        generationHandler.TryGenerateNewAttachmentsTo(newlyGeneratedTiles);
    }

    AttachmentHitHandler<TAttachment>& HitHandler;

  private:
    bool HasWork() const override { return true; }
    void Collect(Tile& tile) {
        HitHandler.HitAttachmentsOfThisTile(generationHandler.GetCurrentGeneratedAttachments(), tile);
    }
    Delegate<Tile&> CollectDelegate() { return {*this, &CollectableTileAttachmentsGameplaySystem::Collect}; }
    void RemoveHittedAttachments() {
        std::vector<Ptr<Tile>> tiles;
        for (const auto& [tile, attachment] : HitHandler.GetHittedAttachments()) tiles.push_back(tile);
        generationHandler.RemoveAttachmentsOfTheseTilesFromList(tiles);
        // Without this, the same tiles would be removed again in the next update.
        HitHandler.ClearHittedAttachments();
    }

    AttachmentGenerationHandler<TAttachment>& generationHandler;
    GeneratedTileStacksData& generatedTileStacksData;
};
