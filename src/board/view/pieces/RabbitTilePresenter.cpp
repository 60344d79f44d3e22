/*
 * Switches a rabbit's picture on when its sorting order is 0 or more, or when it leaves. Update
 * compares this with the picture, so "appear" plays at the change and not in each frame.
 */
#include "board/view/pieces/RabbitTilePresenter.h"

#include "board/model/kinds/Animals.h"
#include "kit/Type.h"

const Named<RabbitTilePresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.RabbitTilePresenter");

namespace {

bool IsBehindHedge(const Tile& rabbit) { return As<const Rabbit>(rabbit)->SortingOrder < 0; }

}  // namespace

void RabbitTilePresenter::InternalSetup() {
    isLeaving = false;
    GetNode().Get<Image>()->SetEnabled(!IsBehindHedge(GetTile()));
}

void RabbitTilePresenter::PlayDestroyAnimation(Delegate<> onCompleted) {
    // Keeps Update from hiding the rabbit again. As the picture is switched on here, Update sees
    // no change and does not play "appear" over the leap.
    isLeaving = true;
    GetNode().Get<Image>()->SetEnabled(true);
    GetRig()->Rest();
    Play("leap", std::move(onCompleted));
}

void RabbitTilePresenter::Update() {
    Image& picture = *GetNode().Get<Image>();
    const bool isSeen = isLeaving || !IsBehindHedge(GetTile());
    if (isSeen == picture.IsEnabled()) return;
    picture.SetEnabled(isSeen);
    if (!isSeen) return;
    Play("appear");
    GoOnIdling();
}
