#pragma once

#include <vector>

#include "board/engine/CreationController.h"
#include "board/engine/Keys.h"
#include "board/engine/PresentationHandler.h"
#include "board/mechanics/VolleySystem.h"
#include "board/model/kinds/LemonadeTray.h"

class TileFactory;

class LemonadeTrayPresentationHandlerPort : public virtual PresentationHandler {
  public:
    virtual void StartPoping(LemonadeTray& mainTile, CellStack& target, Delegate<> onTargetReached,
                             Delegate<> onComplete) = 0;
    virtual void LoseLemonade(LemonadeTray& mainTile) = 0;  // no bead was free for it
    virtual void StartRemoving(LemonadeTray& mainTile, Delegate<> onRemoveCompleted) = 0;
};

// Every third hit on a tray throws a lemonade onto a bead. All hits until the board rests again count as one. When the
// tray is empty, it is removed.
class LemonadeTraySystem : public VolleySystem<LemonadeTray, LemonadeTrayPopingKey> {
  public:
    explicit LemonadeTraySystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return IsOnBoard<LemonadeTray>(); }
    bool TryCountHit(LemonadeTray& tray);
    int PiecesOf(const LemonadeTray&) const override { return 1; }
    Targets ChooseTargets(const LemonadeTray& tray) override;
    void Throw(LemonadeTray& tray, const Targets& targets, Delegate<int> onTargetReached,
               Delegate<> onCompleted) override;
    void Land(LemonadeTray& tray, int index, CellStack& target) override;
    void OnNoTarget(LemonadeTray& tray) override { presentationHandler->LoseLemonade(tray); }
    void ProcessReadyToRemoveLemonadeTrays();
    void Remove(LemonadeTray& tray);

    TileFactory& tileFactory;
    CreationController& creationController;
    Ptr<LemonadeTrayPresentationHandlerPort> presentationHandler;
    std::vector<LemonadeTray*> hittedLemonadeTrays;  // since the board last rested
    std::vector<LemonadeTray*> readyToRemoveLemonadeTrays;
};
