/*
 * Shows a duck and its row of items, which have clips of their own. InternalSetup rebuilds the row
 * from the model and then lets the duck appear. The row's clips go through PlayItemAnimation,
 * which remembers the last one. A hit sets isHitted, and until the next setup this keeps
 * PlayAppearAnimation from replacing the hit clip.
 */
#include "board/view/pieces/DuckTilePresenter.h"

#include "board/model/kinds/Duck.h"
#include "board/view/MoldeDatabases.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<DuckTilePresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.DuckTilePresenter");

void DuckTilePresenter::InternalSetup() {
    isHitted = false;
    // Without this, a view that is set up again could take "appear" for the clip already playing
    // and skip it.
    currentItemAnimation.clear();
    while (itemsGrid->ChildCount() > 0) itemsGrid->ChildAt(0).DestroyNow();
    const std::vector<DuckItem>& items = As<Duck>(GetTile())->GetChildItems();
    for (std::size_t i = 0; i < items.size(); ++i) {
        Node& item = sampleMolde->GetNode().Copy(*itemsGrid);
        // Centres the row on 0: at a distance of 10, three items lie at -10, 0 and 10, and two at
        // -5 and 5. Both operands become floats before the subtraction, because unsigned values
        // would wrap left of the middle.
        item.SetPosition({(float(i) - float(items.size() - 1) / 2) * itemDistance, 0, 0});
        item.SetActive(true);
        item.Get<Image>()->SetSprite(DrawingOf(*items[i].Item, items[i].Color));
    }
    PlayAppearAnimation({});
}

void DuckTilePresenter::PlayItemAnimation(std::string_view clip) {
    // Asking for the current clip again does not restart it.
    if (currentItemAnimation == clip) return;
    currentItemAnimation = clip;
    itemsGridAnimation->Play(clip);
}

void DuckTilePresenter::PlayAppearAnimation(Delegate<> onCompleted) {
    // Completes at once, so a caller that waits for the duck is not held up.
    if (isHitted || GetTile().IsDestroyed()) return onCompleted();
    PlayItemAnimation("appear");
    Play("appear", std::move(onCompleted));
    GoOnIdling();
}

void DuckTilePresenter::PlayDisapperAnimation(Delegate<> onCompleted) {
    PlayItemAnimation("disappear");
    Play("disappear", std::move(onCompleted));
}

void DuckTilePresenter::PlayDestroyingAnimation() { PlayDisapperAnimation({}); }

void DuckTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    if (GetTile().IsDestroyed()) return onCompleted();
    isHitted = true;
    ShowHitEffects();
    PlayItemAnimation("appear");  // it may have been diving
    Play("hit", std::move(onCompleted));
}

void DuckTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("itemsGrid", itemsGrid);
    field("itemsGridAnimation", itemsGridAnimation);
    field("sampleMolde", sampleMolde);
    field("itemDistance", itemDistance);
}
