#pragma once

#include <string>
#include <string_view>

#include "kit/Signal.h"

class BasicEntity;

// What of a piece's state can be seen, under the names that drawings have for it:
//
//     {level} "2"   {color} "red"   {direction} "up-left"   {state} whatever else tells it from its like   {number}
//     "12"
//
// Throws where the piece has no such state.
std::string FillIn(std::string_view pattern, const BasicEntity& piece);

// Tells whenever that changes by itself; a hit is told otherwise.
Connection ListenToState(const BasicEntity& piece, const Delegate<>& changed);
