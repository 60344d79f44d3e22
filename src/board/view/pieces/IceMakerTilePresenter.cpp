/*
 * Keeps the list of ice cubes that are still visible in an ice maker. Setup fills the list from
 * the model's count, and popping takes random cubes out of it, so a cube is handed out at most
 * once between two setups.
 */
#include "board/view/pieces/IceMakerTilePresenter.h"

#include "board/model/kinds/IceMaker.h"
#include "kit/Random.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<IceMakerTilePresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.IceMakerTilePresenter");

void IceMakerTilePresenter::InternalSetup() {
    const int remaining = As<IceMakerMainTile>(GetTile())->GetRemainedIceCount();
    iceCubes.clear();
    for (Node& cube : iceCubesContainer->Children()) {
        // The list grows with each shown cube, so its size tells how many are shown: with 3
        // remaining and 5 children, the first 3 are shown and 2 are hidden.
        cube.SetActive(std::ssize(iceCubes) < remaining);
        if (cube.IsActive()) iceCubes.push_back(cube);
    }
}

void IceMakerTilePresenter::StartRemoving(Delegate<> onRemovingCompleted) {
    PlayHit(true, std::move(onRemovingCompleted));
}

std::vector<Ptr<Node>> IceMakerTilePresenter::PopRandomIceCubes(std::size_t count) {
    std::vector<Ptr<Node>> popped;
    // Asking for more cubes than are left returns fewer.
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
