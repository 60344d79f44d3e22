#include "board/mechanics/IceMakerSystem.h"

#include <algorithm>

#include "board/engine/DestructionSystem.h"
#include "board/model/factories/TileFactory.h"

IceMakerSystem::IceMakerSystem(GameplayController& gameplayController)
    : VolleySystem(gameplayController, PlayerWaits::ForTheThrow),
      tileFactory(ServiceLocator::Find<TileFactory>()),
      creationController(gameplayController.Shared<CreationController>()),
      presentationHandler(gameplayController.GetPresentationHandler<IceMakerPresentationHandler>()),
      iceMakers(QueryUtilities::ExtractTiles<IceMakerMainTile>(gameBoard.leftToRightTopDownCellStackArray)) {
    for (Ptr<IceMakerMainTile> iceMaker : iceMakers)
        iceMaker->onHit = Delegate<>(*this, [this, iceMaker] { QueueVolley(*iceMaker); });
}

void IceMakerSystem::Update(float dt) {
    UpdateVolleys();
    std::erase_if(iceMakers, [this](Ptr<IceMakerMainTile> iceMaker) {
        if (!CanIceMakerBeRemoved(*iceMaker)) return false;
        iceMaker->onHit = {};  // nothing is left to throw
        ForEachSquareOf(*iceMaker, ActionUtilites::FullyLock<IceMakerRemovingKeyType>);
        presentationHandler->StartRemoving(*iceMaker, Delegate<>(*this, [this, iceMaker] { Remove(*iceMaker); }));
        return true;
    });
    DeactivateIfDone();
}

int IceMakerSystem::PiecesOf(const IceMakerMainTile& iceMaker) const {
    return std::min(iceMaker.GetRemainedIceCount(), PopCountPerIceMakerHit);
}

void IceMakerSystem::Throw(IceMakerMainTile& iceMaker, const Targets& targets, Delegate<int> onTargetReached,
                           Delegate<> onCompleted) {
    iceMaker.PopIce(static_cast<int>(targets.size()));
    presentationHandler->StartPoping(iceMaker, targets, onTargetReached, onCompleted);
}

// A broom may have swept the bead away in the meantime. No match could ever reach ice without a bead, so the ice
// breaks. It does so in the next frame, because a stack that becomes empty while a bead is leaving it is destroyed
// together with that bead.
void IceMakerSystem::Land(IceMakerMainTile&, int, CellStack& target) {
    const bool isOnBead = QueryUtilities::HasAnyTile(target);
    Tile& ice = tileFactory.CreateIceTile(1);
    creationController.PlaceTileInBoard(ice, target);
    if (!isOnBead) gameplayController.GetSystem<DestructionSystem>()->DestroyOnNextUpdate(ice);
}

bool IceMakerSystem::CanIceMakerBeRemoved(const IceMakerMainTile& iceMaker) const {
    return iceMaker.IsEmpty() && !IsInVolley(iceMaker) &&
           QueryUtilities::HasTileOnTop<IceMakerMainTile>(iceMaker.Parent()) &&
           QueryUtilities::IsFullyFree(*iceMaker.Parent());
}

void IceMakerSystem::Remove(IceMakerMainTile& iceMaker) {
    ForEachSquareOf(iceMaker, ActionUtilites::FullyUnlock);
    iceMaker.SetAsDestroyed();
    UnlockAndDestroy(iceMaker, destructionData);
}
