#pragma once

#include <span>
#include <string_view>

#include "board/view/ports/CurvedMovementInfo.h"
#include "kit/Delegate.h"
#include "kit/Ptr.h"
#include "runtime/motion/Tween.h"

class CellStack;
class Tile;
class TileStack;

// What nearly all ports are made of. Every call comes exactly once, also when the view that moves is gone before it has
// arrived, unless the level is closed by then; with nothing to wait for it comes at once.
namespace Movements {

using Squares = std::span<const Ptr<CellStack>>;

// Waits for several things as one: the last of `count` calls tells.
Delegate<> AfterAll(std::size_t count, Delegate<> onFinished);

Tween Fly(Node& view, Vector3 target, const CurvedMovementInfo& movement);

// Throws a copy of `item` from a place to each of the squares, and tells the number of each square that it reaches.
// `interval` seconds lie between one and the next. The copies live in `container` and vanish as they land.
void Throw(const Node& item, Node& container, Vector3 from, Squares targets, const CurvedMovementInfo& movement,
           Delegate<int> onEachLanded, Delegate<> onCompleted, float interval = 0);

// Takes a view out of the board and into a counter, or whatever else it is gathered by.
void Gather(Node& view, Node& container, Vector3 target, const CurvedMovementInfo& movement, Delegate<> onGathered);

// Moves what stands on a square to another one. Its view follows the model again when it has arrived, so that must
// stand there by the end of the call.
void Slide(TileStack& tileStack, const CellStack& destination, TweenTime time, Delegate<> onArrived,
           Ease ease = Ease::InOutSine);

// Hides, and comes out again where the model has gone in the call.
void Hop(const Tile& tile, Delegate<> onHidden, std::string_view outClip = "disappear",
         std::string_view inClip = "appear");

// Sweeps along a line of squares at a steady speed and tells each that it passes.
Tween Sweep(Node& view, Squares line, UnitsPerSecond speed, Delegate<CellStack&> onPassed, Delegate<> onCompleted = {});

// Plays a clip on the view's rig, if it has one.
void PlayClip(Node& view, std::string_view clip, Delegate<> onCompleted);

}  // namespace Movements
