#pragma once

#include <array>

#include "kit/EnumNames.h"

enum class DifficultyLevel { Normal = 0, Hard = 1, VeryHard = 2 };
constexpr auto NamesOf(DifficultyLevel) {
    return std::to_array<EnumName<DifficultyLevel>>({{DifficultyLevel::Normal, "Normal"},
                                                     {DifficultyLevel::Hard, "Hard"},
                                                     {DifficultyLevel::VeryHard, "VeryHard"}});
}
