#include "board/model/kinds/ColorCollectors.h"

#include "board/model/LevelMemory.h"

BeachBallMainTile::BeachBallMainTile(const std::vector<TileColor>& initialColors)
    : CompositeTile(Size(2, 2)), remainingColors(initialColors.begin(), initialColors.end()) {}

void BeachBallMainTile::InternalHit(HitType, HitCause hitCause) {
    remainingColors.erase(hitCause.color);
    onColorRemoved.Raise(hitCause.color);
}

Cake::Cake(const std::vector<TileColor>& initialColors)
    : random(LevelMemory::Newest().random), remainingColors(initialColors.begin(), initialColors.end()) {}

void Cake::InternalHit(HitType, HitCause hitCause) {
    TileColor color = hitCause.color;
    if (color == TileColor::None && !remainingColors.empty())
        color = remainingColors[random.Index(remainingColors.size())];
    if (color == TileColor::None) return;
    remainingColors.erase(color);
    onColorRemoved.Raise(color);
}
