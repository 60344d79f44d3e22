/*
 * Creates all flowers of a vase up front and moves an index along them, so taken flowers stay in
 * the list.
 */
#include "board/model/kinds/Vase.h"

#include "board/model/LevelMemory.h"
#include "kit/Type.h"

const Named<Vase, CompositeTile> namedVase("Zoror3.Game.Gameplay.Tiles.Vase");
const Named<VaseFlower, Tile, DestructionBasedGoalObject> namedVaseFlower("Zoror3.Game.Gameplay.Tiles.VaseFlower");

Vase::Vase(Size size, const std::vector<TileColor>& flowerColors) : CompositeTile(size) {
    for (TileColor color : flowerColors) flowers.push_back(&LevelMemory::Newest().New<VaseFlower>(color));
}

std::vector<TileColor> Vase::GetFlowers() const {
    std::vector<TileColor> colors;
    // With four flowers and two taken, this copies the colours at indexes 2 and 3.
    for (std::size_t i = consumed; i < flowers.size(); ++i) colors.push_back(flowers[i]->Color);
    return colors;
}

Ptr<VaseFlower> Vase::TryConsumeCurrentFlower() {
    if (IsDestroyed() || IsEmpty()) return nullptr;
    // The index moves on before IsEmpty is asked again, so the last flower also triggers the
    // destruction.
    VaseFlower& flower = *flowers[consumed++];
    if (IsEmpty()) ForceDestroy();
    return flower;
}

bool Vase::InteralDoesAcceptSideHit(HitCause hitCause) const {
    // Without this test, the lookup below would read past the end of the list.
    if (IsEmpty()) return false;
    if (hitCause.kind == HitCause::Kind::Rainbow && hitCause.color == TileColor::None) return true;
    return hitCause.color != TileColor::None && hitCause.color == flowers[consumed]->Color;
}
