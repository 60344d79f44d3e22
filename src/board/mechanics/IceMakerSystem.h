#pragma once

#include <vector>

#include "board/engine/CreationController.h"
#include "board/engine/Keys.h"
#include "board/engine/PresentationHandler.h"
#include "board/mechanics/VolleySystem.h"
#include "board/model/kinds/IceMaker.h"

class TileFactory;

class IceMakerPresentationHandler : public virtual PresentationHandler {
  public:
    virtual void StartPoping(IceMakerMainTile& mainTile, const std::vector<Ptr<CellStack>>& targets,
                             Delegate<int> onTargetReached, Delegate<> onCompleted) = 0;
    virtual void StartRemoving(IceMakerMainTile& mainTile, Delegate<> onRemoveCompleted) = 0;
};

// An ice maker that was hit throws up to three pieces of ice onto beads, however many hits there were. When it is
// empty, it is removed.
class IceMakerSystem : public VolleySystem<IceMakerMainTile, IceMakerPopingKeyType> {
  public:
    static constexpr int PopCountPerIceMakerHit = 3;

    explicit IceMakerSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return !iceMakers.empty(); }
    int PiecesOf(const IceMakerMainTile& iceMaker) const override;
    void Throw(IceMakerMainTile& iceMaker, const Targets& targets, Delegate<int> onTargetReached,
               Delegate<> onCompleted) override;
    void Land(IceMakerMainTile& iceMaker, int index, CellStack& target) override;
    bool CanIceMakerBeRemoved(const IceMakerMainTile& iceMaker) const;
    void Remove(IceMakerMainTile& iceMaker);

    TileFactory& tileFactory;
    CreationController& creationController;
    Ptr<IceMakerPresentationHandler> presentationHandler;
    std::vector<Ptr<IceMakerMainTile>> iceMakers;  // those whose removal has not started
};
