#pragma once

#include <array>
#include <string>
#include <string_view>

#include "kit/EnumNames.h"
#include "kit/Signal.h"
#include "kit/Text.h"

class BasicEntity;

// What of a piece's state can be seen, under the names that drawings have for it:
//
//     {level} "2"   {color} "red"   {direction} "up-left"   {state} whatever else tells it from its like   {number}
//     "12"
//
// Throws where the piece has no such state.
std::string FillIn(std::string_view pattern, const BasicEntity& piece);

// Tell whenever that changes by itself; a hit is told otherwise.
std::array<Connection, 2> ListenToState(const BasicEntity& piece, const Delegate<>& changed);

// As drawings are called.
template <NamedEnum Enum>
std::string LowerNameOf(Enum value) {
    return Lowered(NameOf(value));
}
