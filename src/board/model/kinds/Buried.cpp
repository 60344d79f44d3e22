/*
 * Ties the buried cell classes to their bases and name strings. Each concrete cell names a shared
 * base, which in turn names CompositeCell and the goal type. BuriedCell, the C++ class between
 * them, has no entry and is passed over.
 */
#include "board/model/kinds/Buried.h"

#include "kit/Type.h"

const Named<AbstractArtifactMainCell, CompositeCell, DestructionBasedGoalObject> namedAbstractArtifactMainCell(
    "Zoror3.Game.Gameplay.Cells.AbstractArtifactMainCell");
const Named<ArtifactMainCell, AbstractArtifactMainCell> namedArtifactMainCell(
    "Zoror3.Game.Gameplay.Cells.ArtifactMainCell");
const Named<ArtifactWithRocketMainCell, AbstractArtifactMainCell> namedArtifactWithRocketMainCell(
    "Zoror3.Game.Gameplay.Cells.ArtifactWithRocketMainCell");
const Named<MushroomtMainCellBase, CompositeCell, DestructionBasedGoalObject> namedMushroomtMainCellBase(
    "Zoror3.Game.Gameplay.Cells.MushroomtMainCellBase");
const Named<MushroomMainCell, MushroomtMainCellBase> namedMushroomMainCell(
    "Zoror3.Game.Gameplay.Cells.MushroomMainCell");
