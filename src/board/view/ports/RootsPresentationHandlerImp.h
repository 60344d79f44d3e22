/*
 * The view's answers to growing and to destroying roots, joined in one component; body growth and
 * destruction take a delegate for completion, while the two head calls take none and so report
 * nothing back.
 */
#pragma once

#include "board/mechanics/RootsDestructionSystem.h"
#include "board/mechanics/RootsGrowSystem.h"
#include "foundation/platform/Base.h"

class RootsPresentationHandlerImp : public Base,
                                    public RootsGrowPresentationHandler,
                                    public RootsDestructionPresentationHandler {
  public:
    void HandleHeadGrowth(Roots& head) override;
    void HandleGrowth(RootsBody& body, Delegate<> onCompleted) override;
    void HandleHeadAnimation(Roots& head) override;
    void Destroy(RootsBody& body, Delegate<> onCompleted) override;
};
