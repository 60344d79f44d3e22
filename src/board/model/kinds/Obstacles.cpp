/*
 * Ties each obstacle type to its name string and to the bases it is known by. Types that take part
 * in goals name a goal base as well, which is hit-based for FireflyJar and destruction-based for
 * the others.
 */
#include "board/model/kinds/Obstacles.h"

#include "kit/Type.h"

const Named<Sand, Tile> namedSand("Zoror3.Game.Gameplay.Tiles.Sand");
const Named<Box, Tile> namedBox("Zoror3.Game.Gameplay.Tiles.Box");
const Named<Chain, Tile> namedChain("Zoror3.Game.Gameplay.Tiles.Chain");
const Named<ColoredBox, Tile, DestructionBasedGoalObject> namedColoredBox("Zoror3.Game.Gameplay.Tiles.ColoredBox");
const Named<FireflyJar, Tile, HitBasedGoalObject> namedFireflyJar("Zoror3.Game.Gameplay.Tiles.FireflyJar");
const Named<FishStatue, Tile, DestructionBasedGoalObject> namedFishStatue("Zoror3.Game.Gameplay.Tiles.FishStatue");
const Named<Ice, Tile, DestructionBasedGoalObject> namedIce("Zoror3.Game.Gameplay.Tiles.Ice");
const Named<IvyBush, Tile> namedIvyBush("Zoror3.Game.Gameplay.Tiles.IvyBush");
const Named<IvySackTile, Tile> namedIvySackTile("Zoror3.Game.Gameplay.Tiles.IvySackTile");
const Named<Rock, Tile> namedRock("Zoror3.Game.Gameplay.Tiles.Rock");
// EmptySand and SandWithGem name Sand as their base, not Tile, so they follow the class hierarchy.
const Named<EmptySand, Sand> namedEmptySand("Zoror3.Game.Gameplay.Tiles.EmptySand");
const Named<SandWithGem, Sand, DestructionBasedGoalObject> namedSandWithGem("Zoror3.Game.Gameplay.Tiles.SandWithGem");
