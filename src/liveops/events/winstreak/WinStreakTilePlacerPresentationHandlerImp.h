#pragma once

#include <vector>

#include "board/engine/TilePlacerPresentationHandler.h"
#include "board/view/ports/CurvedMovementInfo.h"
#include "foundation/platform/Base.h"
#include "liveops/events/winstreak/WinStreakTilesPack.h"
#include "runtime/motion/Rig.h"
#include "runtime/sound/SoundSource.h"

namespace WinStreak {

// Shows who brings the pieces of the run, and how they fly to their squares. Without a template for the pieces, they
// are placed at once.
class WinStreakTilePlacerPresentationHandlerImp : public Base, public TilePlacerPresentationHandler {
  public:
    void PlaceAll(std::span<const TileToPlace> tilesToPlace, Delegate<TileToPlace> onEachTilePlaced,
                  Delegate<> onCompleted) override;

    void Describe(Fields& field) override;

  private:
    struct Placement {
        std::vector<TileToPlace> tiles;
        Delegate<TileToPlace> onEachPlaced;
        Delegate<> onAllPlaced;
    };
    void ShowTiles(const Placement& placement);
    void MoveTilesToBoard(const Placement& placement);

    float delay = 0;  // seconds, while the level comes into view
    Ref<Rig> mainRigbone;
    std::string mainRigboneAnimation;
    Ref<WinStreakTilesPack> tilesPack;
    Ref<SoundSource> giftSound;  // as they appear
    float appearingDelay = 0;
    float appearingDuration = 0;
    CurvedMovementInfo movementInfo;
};

}  // namespace WinStreak
