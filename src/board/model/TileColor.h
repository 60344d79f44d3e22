#pragma once

#include <array>

#include "kit/EnumNames.h"

enum class TileColor { None = 0, Blue = 1, Green = 2, Pink = 3, Purple = 4, Red = 5, Yellow = 6 };
constexpr auto NamesOf(TileColor) {
    return std::to_array<EnumName<TileColor>>({{TileColor::None, "None"},
                                               {TileColor::Blue, "Blue"},
                                               {TileColor::Green, "Green"},
                                               {TileColor::Pink, "Pink"},
                                               {TileColor::Purple, "Purple"},
                                               {TileColor::Red, "Red"},
                                               {TileColor::Yellow, "Yellow"}});
}
