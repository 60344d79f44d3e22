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

// The movements that nearly all ports consist of. Each callback is called exactly once, even if the moving view is
// destroyed before it arrives, but not after the level is closed. With nothing to wait for, it is called at once.
namespace Movements {

using Squares = std::span<const Ptr<CellStack>>;

// Waits for several things: returns a callback that calls `onFinished` the `count`th time.
Delegate<> AfterAll(std::size_t count, Delegate<> onFinished);

Tween Fly(Node& view, Vector3 target, const CurvedMovementInfo& movement);

// Throws a copy of `item` from a place to each of the squares, and reports the index of each square that is reached.
// The copies start `interval` seconds apart, live in `container`, and vanish when they land.
void Throw(const Node& item, Node& container, Vector3 from, Squares targets, const CurvedMovementInfo& movement,
           Delegate<int> onEachLanded, Delegate<> onCompleted, float interval = 0);

// Moves a view from the board into a counter, or whatever else gathers it.
void Gather(Node& view, Node& container, Vector3 target, const CurvedMovementInfo& movement, Delegate<> onGathered);

// Moves the view of a stack to another square. Once it has arrived, the view follows its model again, so the model must
// stand there by the end of `onArrived`.
void Slide(TileStack& tileStack, const CellStack& destination, TweenTime time, Delegate<> onArrived,
           Ease ease = Ease::InOutSine);

// Hides the piece, and shows it again at the place to which `onHidden` has moved the model.
void Hop(const Tile& tile, Delegate<> onHidden, std::string_view outClip = "disappear",
         std::string_view inClip = "appear");

// Sweeps along a line of squares at a steady speed, and reports each square that it passes.
Tween Sweep(Node& view, Squares line, UnitsPerSecond speed, Delegate<CellStack&> onPassed, Delegate<> onCompleted = {});

// Plays a clip on the view's rig, if it has one.
void PlayClip(Node& view, std::string_view clip, Delegate<> onCompleted);

}  // namespace Movements
