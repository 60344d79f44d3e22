/*
 * Rolls up hoses from head to tail, one piece per action. The constructor accepts hoses whose
 * chain of adjacent pieces ends in a tail, and later steps rely on that. Hits add actions to a
 * hose, and Update starts the next one when the previous has finished. A roll moves the head onto
 * the next piece's square and removes that piece; once the tail is next, head and tail go
 * together. A hose of three pieces thus takes two actions.
 */
#include "board/mechanics/HoseSystem.h"

#include <algorithm>
#include <fmt/format.h>

#include "board/engine/ActionUtilites.h"
#include "board/engine/Keys.h"
#include "board/model/CoreGameplayLogTag.h"

namespace {

CellStack& SquareOf(const Tile& tile) { return *tile.Parent()->Parent(); }

Direction DirectionBetween(const Hose& from, const Hose& to) {
    return RelativeDirectionOf(SquareOf(from).Position(), SquareOf(to).Position());
}

// A hose that breaks off or runs in a circle could never be rolled up.
bool EndsInTail(const HoseHead& head, int longest) {
    Ptr<const Hose> piece = head;
    // The limit ends the walk when the pieces form a circle. For head, piece, tail, the first step
    // reaches the piece and the second the tail.
    for (int length = 1; length < longest; ++length) {
        const Ptr<const Hose> next = piece->NextTile();
        if (!next || !AreAdjacent(SquareOf(*piece).Position(), SquareOf(*next).Position())) return false;
        if (As<HoseTail>(*next)) return true;
        piece = next;
    }
    return false;
}

}  // namespace

bool HoseSystem::ManagedHose::Contains(const Hose& piece) const {
    // Follows the current links, so a piece that has been rolled up no longer belongs to the hose.
    for (Ptr<Hose> each = hoseHead; each; each = each->NextTile())
        if (each.Get() == &piece) return true;
    return false;
}

HoseSystem::HoseSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      presentationHandler(gameplayController.GetPresentationHandler<HosePresentationHandler>()) {
    // A rejected hose is not managed, so hits on it find no owner in CollectHits and have no
    // effect.
    for (Ptr<HoseHead> head : QueryUtilities::ExtractTiles<HoseHead>(gameBoard.leftToRightTopDownCellStackArray))
        if (EndsInTail(*head, gameBoard.size + 1))
            managedHoses.push_back(&gameplayController.Memory().New<ManagedHose>(ManagedHose{head.Get()}));
        else
            DebugPro::LogError<CoreGameplayLogTag>(fmt::format("The hose at {}, {} does not lead to a tail",
                                                               SquareOf(*head).Position().x,
                                                               SquareOf(*head).Position().y));
}

void HoseSystem::Update(float dt) {
    CollectHits();
    for (std::size_t i = 0; i < managedHoses.size();) {
        ManagedHose& hose = *managedHoses[i];
        if (hose.enqueuedActions > 0 && !hose.isAlreadyExecutingAnyActions) StartAction(hose);
        // A presentation that completes at once erases the hose inside StartAction. The next hose
        // then moves into index i, and advancing would skip it.
        if (i < managedHoses.size() && managedHoses[i] == &hose) ++i;  // else it is already gone
    }
    DeactivateIfDone();
}

void HoseSystem::CollectHits() {
    std::vector<ManagedHose*> hitHoses;  // each once, however many of its pieces were hit
    ForEachHitTile<Hose>(appliedHitsData, [&](const Hose& piece) {
        const auto hose = std::ranges::find_if(managedHoses, [&](const auto* each) { return each->Contains(piece); });
        if (hose != managedHoses.end() && std::ranges::find(hitHoses, *hose) == hitHoses.end())
            hitHoses.push_back(*hose);
    });
    // Three pieces hit in one update add one action; hits in two updates add two. Hits that come
    // during an action are kept for later.
    for (ManagedHose* hose : hitHoses) ++hose->enqueuedActions;
}

void HoseSystem::StartAction(ManagedHose& hose) {
    HoseHead& head = *hose.hoseHead;
    Hose& next = *head.NextTile();
    // Set before the presentation is called: a callback that runs at once clears it in
    // FinishRolling, and setting it afterwards would block the hose for good.
    hose.isAlreadyExecutingAnyActions = true;
    ActionUtilites::FullyLock<HoseKeyType>(SquareOf(head));
    if (As<HoseTail>(next)) {
        presentationHandler->Destroy(head, Delegate<>(*this, [this, &hose] { FinishDestruction(hose); }));
        return;
    }
    ActionUtilites::FullyLock<HoseKeyType>(SquareOf(next));
    presentationHandler->Roll(head, DirectionBetween(next, head),
                              Delegate<>(*this, [this, &hose] { FinishRolling(hose); }));
}

void HoseSystem::FinishRolling(ManagedHose& hose) {
    HoseHead& head = *hose.hoseHead;
    Hose& swallowed = *head.NextTile();
    ActionUtilites::FullyUnlock(SquareOf(head));
    ActionUtilites::FullyUnlock(SquareOf(swallowed));
    // The swallowed piece is not the tail, so there is a piece after it. The link must be taken
    // over before the swallowed piece is destroyed.
    head.SetNextTile(swallowed.NextTile());
    // Puts the head on the swallowed piece's square and that piece on the head's old one, where it
    // is then destroyed.
    ActionUtilites::SwapTileStacksOf(SquareOf(head), SquareOf(swallowed));
    // Needs the new link and the swapped positions, since the direction is worked out from the
    // squares of the head and its new neighbour.
    presentationHandler->SetHoseHeadVisual(head, DirectionBetween(head, *head.NextTile()));
    UnlockAndDestroy(swallowed, destructionData);
    hose.isAlreadyExecutingAnyActions = false;
    // Actions still left start in a later pass of Update, one at a time.
    --hose.enqueuedActions;
}

void HoseSystem::FinishDestruction(ManagedHose& hose) {
    // Fetched before the head is destroyed, because the head holds the link to the tail.
    Hose& tail = *hose.hoseHead->NextTile();
    UnlockAndDestroy(*hose.hoseHead, destructionData);
    UnlockAndDestroy(tail, destructionData);
    // Takes the hose off the list, and with it the actions it still had enqueued.
    std::erase(managedHoses, &hose);
}
