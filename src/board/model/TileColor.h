/*
 * Names the tile colours with fixed numbers, zero meaning no colour.
 */
#pragma once

enum class TileColor { None = 0, Blue = 1, Green = 2, Pink = 3, Purple = 4, Red = 5, Yellow = 6 };
