#pragma once

#include <span>

#include "board/engine/GameplaySystemRule.h"

// Every system of a level, in the order in which they run: what the controller is made with.
std::span<const GameplaySystemRule> LevelRules();
