/*
 * Fills a tray with small copies of a glass and gives them away one by one. Setup builds the list
 * from the model's count and lays the glasses out in a grid. A hit animates the front glass, and
 * popping takes the front glass out of the list.
 */
#include "board/view/pieces/LemonadeTrayTilePresenter.h"

#include <algorithm>

#include "board/model/kinds/LemonadeTray.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<LemonadeTrayTilePresenter, TilePresenter> named(
    "Zoror3.Presentation.Gameplay.Tiles.LemonadeTrayTilePresenter");

void LemonadeTrayTilePresenter::InternalSetup() {
    // Popped glasses are no longer listed, so they outlive a new setup.
    for (const auto& old : inTrayLemonades)
        if (old) old->GetNode().DestroyNow();
    inTrayLemonades.clear();
    const int count = As<LemonadeTray>(GetTile())->GetRemainingLemonadesToPop();
    const int columns = count > 4 ? 3 : 2;
    // Counts as at least two rows, so 1 or 2 glasses sit in the first row and not in the middle.
    // With 5 glasses there are 3 columns and 2 rows, about 26.7 apart: the first glass lies at
    // (-26.7, 13.3), the fifth at (0, -13.3).
    const int rows = std::max((count + columns - 1) / columns, 2);
    constexpr float TrayWidth = 80;
    const float distance = TrayWidth / float(columns);
    for (int i = 0; i < count; ++i) {
        Node& glass = trayLemonadeMolde->GetNode().Copy(*inTrayLemonadesParent);
        glass.SetPosition(
            Vector2(float(i % columns) - float(columns - 1) / 2, float(rows - 1) / 2 - float(i / columns)) * distance);
        glass.SetScale(columns > 2 ? 0.42f : 0.55f);
        glass.SetActive(true);
        inTrayLemonades.emplace_back(*glass.Get<LemonadeTrayTileElementPresenter>());
    }
}

void LemonadeTrayTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    if (GetTile().IsDestroyed() || !As<LemonadeTray>(GetTile())->IsHitted()) return onCompleted();
    PlayHit(false, {});
    // onCompleted waits for the glass, not for the tray's own hit clip.
    if (inTrayLemonades.empty()) return onCompleted();
    inTrayLemonades.front()->PlayHitAnimation(std::move(onCompleted));
}

// The tray must not be empty, as at() throws then. The glass leaves the list but not the scene.
LemonadeTrayTileElementPresenter& LemonadeTrayTilePresenter::PopLemonade() {
    LemonadeTrayTileElementPresenter& first = *inTrayLemonades.at(0);
    inTrayLemonades.erase(inTrayLemonades.begin());
    return first;
}

void LemonadeTrayTilePresenter::StartRemoving(Delegate<> onRemovingCompleted) {
    PlayHit(true, std::move(onRemovingCompleted));
}

void LemonadeTrayTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("inTrayLemonadesParent", inTrayLemonadesParent);
    field("trayLemonadeMolde", trayLemonadeMolde);
}
