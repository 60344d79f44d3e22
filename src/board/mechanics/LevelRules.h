#pragma once

#include <span>

#include "board/engine/GameplaySystemRule.h"

// All systems of a level, in the order in which they run. The controller is created with this table.
std::span<const GameplaySystemRule> LevelRules();
