#include "board/view/pieces/RootsTilePresenter.h"

#include "board/view/PieceState.h"
#include "kit/ValueType.h"

void RootsTilePresenter::PlayGrowAnimation(Delegate<> onCompleted) {
    Play(FillIn(GrowAnimation, GetTile()), std::move(onCompleted));
    GoOnIdling();
}

void RootsTilePresenter::PlayDestroyAnimation(Delegate<> onCompleted) {
    Play(FillIn(DestroyAnimation, GetTile()), std::move(onCompleted));
}

void RootsTilePresenter::PlayIdleAnimation() {
    GetRig()->Clear();
    GoOnIdling();
}

void RootsTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("GrowAnimation", GrowAnimation);
    field("DestroyAnimation", DestroyAnimation);
}
