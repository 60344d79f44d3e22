#pragma once

#include <vector>

#include "board/view/TilePresenter.h"
#include "board/view/pieces/ThrownElementPresenters.h"

// Pieces that throw what is seen in them.

class IceMakerTilePresenter : public TilePresenter {
  public:
    void StartPoping() { Play("charge"); }
    void StartRemoving(Delegate<> onRemovingCompleted);
    // Any of those left. They are no longer seen, but tell where their copies start.
    std::vector<Ptr<Node>> PopRandomIceCubes(std::size_t count);

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;

  private:
    Ref<Node> iceCubesContainer;
    std::vector<Ptr<Node>> iceCubes;
};

class LemonadeTrayTilePresenter : public TilePresenter {
  public:
    // The first glass; whoever takes it throws it.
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

// The last hit leaves it as it is: it falls apart when its chicks come out.
class ChickenNestTilePresenter : public TilePresenter {
  public:
    void PlayDestroyingAnimation() { PlayHit(true, {}); }

  protected:
    void PlayHitAnimation(Delegate<> onCompleted) override;
};
