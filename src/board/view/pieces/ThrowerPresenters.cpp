/*
 * Keeps the ice cubes and glasses that are seen on a piece in step with what its model has left.
 * Setup builds each list anew from the model's count, and the pop methods take entries out and
 * hand them to the caller, so a list holds what can still be thrown. Hits that have nothing to
 * show complete at once, so that the caller is not left waiting.
 */
#include "board/view/pieces/ThrowerPresenters.h"

#include <algorithm>

#include "board/model/kinds/IceMaker.h"
#include "board/model/kinds/LemonadeTray.h"
#include "kit/Random.h"
#include "kit/ValueType.h"

// --- Ice maker

void IceMakerTilePresenter::InternalSetup() {
    const int left = As<IceMakerMainTile>(GetTile())->GetRemainedIceCount();
    iceCubes.clear();
    for (Node& cube : iceCubesContainer->Children()) {
        // The growing list is the counter. With 5 cubes in the container and 3 left, the first
        // three are shown and listed, and the other two are hidden.
        cube.SetActive(std::ssize(iceCubes) < left);
        if (cube.IsActive()) iceCubes.push_back(cube);
    }
}

void IceMakerTilePresenter::StartRemoving(Delegate<> onRemovingCompleted) {
    PlayHit(true, std::move(onRemovingCompleted));
}

std::vector<Ptr<Node>> IceMakerTilePresenter::PopRandomIceCubes(std::size_t count) {
    std::vector<Ptr<Node>> popped;
    // Stops early when the cubes run out, so the caller may get fewer than it asked for.
    while (popped.size() < count && !iceCubes.empty()) {
        const auto chosen = iceCubes.begin() + std::ptrdiff_t(Random::Shared().Index(iceCubes.size()));
        (*chosen)->SetActive(false);
        popped.push_back(*chosen);
        iceCubes.erase(chosen);
    }
    return popped;
}

void IceMakerTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("iceCubesContainer", iceCubesContainer);
}

// --- Lemonade tray

void LemonadeTrayTilePresenter::InternalSetup() {
    // Glasses that were popped are no longer in the list, so they are left to whoever took them.
    for (const auto& left : inTrayLemonades)
        if (left) left->GetNode().DestroyNow();
    inTrayLemonades.clear();
    const int count = As<LemonadeTray>(GetTile())->GetRemainingLemonadesToPop();
    // 7 glasses give 3 columns and (7 + 2) / 3 = 3 rows. At least two rows are reckoned with, so 2
    // glasses stand in the upper row, 20 above the middle.
    const int columns = count > 4 ? 3 : 2;
    const int rows = std::max((count + columns - 1) / columns, 2);
    const float distance = 80.f / float(columns);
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
    // The tray's own hit gets no callback. Completion comes from the front glass, or from the next
    // line when there is none, so it is reported once.
    PlayHit(false, {});
    if (inTrayLemonades.empty()) return onCompleted();
    inTrayLemonades.front()->PlayHitAnimation(std::move(onCompleted));
}

LemonadeTrayTileElementPresenter& LemonadeTrayTilePresenter::PopLemonade() {
    // Throws when the tray is empty, so the caller must know that a glass is left.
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

// --- Chicken nest

void ChickenNestTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    if (GetTile().IsDestroyed() || GetTile().CurrentLevel() < 1) return onCompleted();
    PlayHit(false, std::move(onCompleted));
}
