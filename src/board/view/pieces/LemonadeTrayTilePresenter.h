#pragma once

#include <vector>

#include "board/view/TilePresenter.h"
#include "board/view/pieces/ThrownElementPresenter.h"

// Throws the glasses that are visible on it.
class LemonadeTrayTilePresenter : public TilePresenter {
  public:
    // Takes the first glass off the tray. The caller throws it.
    LemonadeTrayTileElementPresenter& PopLemonade();
    void StartRemoving(Delegate<> onRemovingCompleted);

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

  private:
    Ref<Node> inTrayLemonadesParent;
    Ref<LemonadeTrayTileElementPresenter> trayLemonadeMolde;
    std::vector<Ref<LemonadeTrayTileElementPresenter>> inTrayLemonades;
};
