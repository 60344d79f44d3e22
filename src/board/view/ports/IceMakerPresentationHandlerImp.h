/*
 * Declares the port that lets an ice maker throw its cubes and shows its removal.
 */
#pragma once

#include "board/mechanics/IceMakerSystem.h"
#include "board/view/ports/ElementThrowingPort.h"

/* A forward declaration is enough here, as the class holds just a Ref to it. */
class IceMakerElementPresenter;

class IceMakerPresentationHandlerImp : public ElementThrowingPort, public IceMakerPresentationHandler {
  public:
    void StartPoping(IceMakerMainTile& mainTile, const std::vector<Ptr<CellStack>>& targets,
                     Delegate<int> onTargetReached, Delegate<> onCompleted) override;
    void StartRemoving(IceMakerMainTile& mainTile, Delegate<> onRemoveCompleted) override;
    void Describe(Fields& field) override;

  private:
    Ref<IceMakerElementPresenter> iceElementMolde;
};
