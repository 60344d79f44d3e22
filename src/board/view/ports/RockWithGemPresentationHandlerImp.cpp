/*
 * Sends a copy of the gem from a rock towards its goal, then refreshes the rock's view. The flight
 * needs both a gathering handler in the scene and a goal that expects such a gem; the refresh
 * happens either way.
 */
#include "board/mechanics/RockWithGemSystem.h"
#include "board/model/kinds/Obstacles.h"
#include "board/view/ViewOf.h"
#include "board/view/hud/GoalTargetGatheringPresentationHandlerImp.h"
#include "board/view/pieces/RockWithGemTilePresenter.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "runtime/scene/Scenes.h"

namespace {

class RockWithGemPresentationHandlerImp : public Base, public RockWithGemPresentationHandler {
  public:
    void OnGemExtracted(RockWithGem& rockWithGem) override;
};

const Named<RockWithGemPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.RockWithGemPresentationHandlerImp");

}  // namespace

void RockWithGemPresentationHandlerImp::OnGemExtracted(RockWithGem& rockWithGem) {
    constexpr Vector3 InitialArcOffset{0, 80, 0};
    // Serves only as the question put to Expect; it isn't placed on the board.
    const SandWithGem counted(1);  // goals count gems as sand with a gem in it
    auto& view = ViewOf<RockWithGemTilePresenter>(rockWithGem);
    if (const auto gathering = Scenes::Find<GoalTargetGatheringPresentationHandlerImp>())
        if (const Ptr<GoalPresenter> goal = gathering->Expect(counted))
            gathering->SendCopy(*goal, view.GetGemFlyerMolde(), InitialArcOffset);
    // Comes last, so that the flying copy is taken from the view before the view changes.
    view.Refresh();
}
