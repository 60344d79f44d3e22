#pragma once

#include <array>
#include <string>
#include <string_view>

#include "kit/EnumNames.h"
#include "kit/Signal.h"
#include "kit/Text.h"

class BasicEntity;

// Replaces each name in braces by the state of the piece:
//
//     {level} "2"   {color} "red"   {direction} "up-left"   {number} "12"
//     {state} whatever else tells the piece from others of its kind
//
// Throws if the piece has no such state.
std::string FillIn(std::string_view pattern, const BasicEntity& piece);

// Calls `changed` whenever that state changes without a hit. Hits refresh the view anyway.
std::array<Connection, 2> ListenToState(const BasicEntity& piece, const Delegate<>& changed);

// The name of a value as the names of drawings have it: in lower case.
template <NamedEnum Enum>
std::string LowerNameOf(Enum value) {
    return Lowered(NameOf(value));
}
