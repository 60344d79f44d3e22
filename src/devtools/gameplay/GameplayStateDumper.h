#pragma once

#include <string>

class GameplayState;

// What a level waits for, for a report of one that stands still: its locks, its active systems and the latest log.
std::string DescribeGameplayState(const GameplayState& level);
