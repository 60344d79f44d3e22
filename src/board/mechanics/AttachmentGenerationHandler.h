/*
 * Puts attachments on tiles and maps each such tile to its attachment. Setup has to come first,
 * since the limits and the pauses are read from its data. TryFillBoardWithAttachments makes the
 * first ones, TryGenerateNewAttachmentsTo offers further tiles, and
 * RemoveAttachmentsOfTheseTilesFromList makes room again. A subclass decides which tiles are
 * suitable and sets up what the factory creates.
 */
#pragma once

#include <span>

#include "board/engine/QueryUtilities.h"
#include "board/engine/RandomCellStackChooser.h"
#include "board/mechanics/CollectableTileAttachment.h"
#include "kit/Ordered.h"
#include "kit/Random.h"
#include "kit/Signal.h"

// Decides which tiles carry an attachment, and keeps the attachments that are on the board.
template <class TAttachment>
class AttachmentGenerationHandler : public virtual Living {
  public:
    AttachmentGenerationHandler(AttachmentFactory<TAttachment>& factory, Random& random)
        : factory(factory), random(random) {}

    void Setup(const CollectableTileAttachmentsGenerationData& data) { generationData = data; }

    // Does so only once in a level, as soon as the factory is ready.
    void TryFillBoardWithAttachments(GameBoard& gameBoard);
    void TryGenerateNewAttachmentsTo(std::span<const Ptr<Tile>> tiles);
    void RemoveAttachmentsOfTheseTilesFromList(std::span<const Ptr<Tile>> tiles);
    const OrderedMap<Ptr<Tile>, Ptr<TAttachment>>& GetCurrentGeneratedAttachments() const { return currentAttachments; }

    Signal<Tile&> OnAttachmentGenerated;
    Signal<Tile&> OnAttachmentRemoved;

  protected:
    virtual bool IsTileTypeAppropriate(const Tile& tile) const = 0;
    virtual void SetupGeneratedAttachment(TAttachment& attachment) = 0;

  private:
    // The tile must be in a stack, as its parent is dereferenced. The map lookup keeps a tile from
    // getting a second attachment.
    bool IsTileValidToAddAttachmentTo(Tile& tile) const {
        return !currentAttachments.contains(Ptr(tile)) && QueryUtilities::IsFullyFree(*tile.Parent()) &&
               IsTileTypeAppropriate(tile);
    }
    // Removal makes room under the board limit, but the level total never falls. With limits of 3
    // and 10, and 2 attachments on the board after 10 were made, no more are wanted.
    bool IsAnyWanted() const {
        return static_cast<int>(currentAttachments.size()) < generationData.InBoardAttachmentsCountLimit &&
               totalGeneratedAttachmentsCount < generationData.InLevelAttachmentsCountLimit;
    }
    void GenerateNewAttachmentTo(Tile& tile);

    AttachmentFactory<TAttachment>& factory;
    Random& random;
    CollectableTileAttachmentsGenerationData generationData;
    OrderedMap<Ptr<Tile>, Ptr<TAttachment>> currentAttachments;
    int totalGeneratedAttachmentsCount = 0;
    // Counts suitable tiles still to be passed over, not moves of the player.
    int remainingTurnsBeforeNewAttachmentGeneration = 0;
    bool isBoardOnceFilled = false;
};

template <class TAttachment>
void AttachmentGenerationHandler<TAttachment>::TryFillBoardWithAttachments(GameBoard& gameBoard) {
    if (isBoardOnceFilled || !factory.IsReady()) return;
    // Set only once the factory is ready, so a call that came too early can be repeated.
    isBoardOnceFilled = true;
    RandomCellStackChooser chooser(gameBoard.GetCellStackBoard(), random);
    // HasAnyTile has to be asked first, because TopTile needs a tile to return.
    const auto chosen = chooser.Choose(generationData.InBoardAttachmentsCountLimit, [this](CellStack& cellStack) {
        return QueryUtilities::HasAnyTile(cellStack) &&
               IsTileValidToAddAttachmentTo(QueryUtilities::TopTile(cellStack));
    });
    for (Ptr<CellStack> cellStack : chosen) GenerateNewAttachmentTo(QueryUtilities::TopTile(*cellStack));
}

template <class TAttachment>
void AttachmentGenerationHandler<TAttachment>::TryGenerateNewAttachmentsTo(std::span<const Ptr<Tile>> tiles) {
    for (Ptr<Tile> tile : tiles) {
        // Checked anew for each tile, since every attachment made changes the counts. Tiles
        // rejected here do not shorten the pause.
        if (!IsAnyWanted() || !factory.IsReady() || !IsTileValidToAddAttachmentTo(*tile)) continue;
        // With 2 remaining, the next two suitable tiles go without and the third gets an
        // attachment. The count starts at 0, so the first suitable tile does not wait.
        if (remainingTurnsBeforeNewAttachmentGeneration > 0) {
            --remainingTurnsBeforeNewAttachmentGeneration;
            continue;
        }
        GenerateNewAttachmentTo(*tile);
        remainingTurnsBeforeNewAttachmentGeneration =
            random.Range(generationData.RequiredPassedGenerationTurnsCountMin,
                         generationData.RequiredPassedGenerationTurnsCountMax + 1);
    }
}

template <class TAttachment>
void AttachmentGenerationHandler<TAttachment>::GenerateNewAttachmentTo(Tile& tile) {
    TAttachment& attachment = factory.CreateNewAttachmentTo(tile);
    SetupGeneratedAttachment(attachment);
    currentAttachments[Ptr(tile)] = attachment;
    ++totalGeneratedAttachmentsCount;
    // Raised after the map and the total are updated, so listeners already find the new
    // attachment.
    OnAttachmentGenerated.Raise(tile);
}

template <class TAttachment>
void AttachmentGenerationHandler<TAttachment>::RemoveAttachmentsOfTheseTilesFromList(std::span<const Ptr<Tile>> tiles) {
    // Only the map entry goes; the level total stays. Tiles without an entry raise no signal, and
    // the entry is already gone when listeners run.
    for (Ptr<Tile> tile : tiles)
        if (currentAttachments.erase(tile) > 0) OnAttachmentRemoved.Raise(*tile);
}
