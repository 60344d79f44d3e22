/*
 * Declares the ports for grass, honey, ivy and roots, which the rules call when something grows.
 * Grass and honey carry settings that Describe lists, while ivy and roots hold no state of their
 * own and work on the views they find.
 */
#pragma once

#include "board/mechanics/GrassSackOpeningSystem.h"
#include "board/mechanics/HoneyExpansionSystem.h"
#include "board/mechanics/IvyExpansionSystem.h"
#include "board/mechanics/RootsDestructionSystem.h"
#include "board/mechanics/RootsGrowSystem.h"
#include "foundation/platform/Base.h"

// What spreads over the board.

class GrassSackOpeningPresentationPort : public Base, public GrassSackOpeningPort {
  public:
    void ProcessGrassCreatingIn(CellStack& cellStack, int distanceFromOrigin,
                                Delegate<CellStack&> onCompleted) override;
    void ProcessArtifactOpening(ArtifactMainCell& artifact, Delegate<ArtifactMainCell&> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    float propagationRate = 0;  // seconds for each square further out
};

class HoneyExpansionPresentationHandlerImp : public Base, public HoneyExpansionPresentationHandler {
  public:
    void HandleGrowth(CellStack& cellStack, Delegate<> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    // Copied for each square that grows; the copy is destroyed after its fade.
    Ref<Node> honeyExpansionEffectMolde;
    // Parent of the copies; their place is set from the square.
    Ref<Node> targetTransform;
};

class IvyExpansionPresentationHandlerImp : public Base, public IvyExpansionPresentationHandler {
  public:
    void ShowBushGrowIn(CellStack& cellStack) override;
    void ShowRootGrowIn(CellStack& cellStack) override;
};

// Answers both the growing and the destroying rules. Growth of the head has no callback, growth of
// the body has one.
class RootsPresentationHandlerImp : public Base,
                                    public RootsGrowPresentationHandler,
                                    public RootsDestructionPresentationHandler {
  public:
    void HandleHeadGrowth(Roots& head) override;
    void HandleGrowth(RootsBody& body, Delegate<> onCompleted) override;
    void HandleHeadAnimation(Roots& head) override;
    void Destroy(RootsBody& body, Delegate<> onCompleted) override;
};
