#pragma once

#include <string>

class GameplayState;

// Describes what a level is waiting for, to report one that hangs: its locks, its active systems and the latest log.
std::string DescribeGameplayState(const GameplayState& level);
