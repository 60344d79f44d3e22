#pragma once

#include "board/engine/GameplayController.h"

// What happens to a system at the end of a level. Roles can be combined.
enum GameplaySystemRole : unsigned {
    NoRole = 0,
    StopsWithLevel = 1,      // deactivated when the level stops
    RunsOnceLevelStops = 2,  // activated when the level stops
    RunsAfterWin = 4,        // activated again for the win sequence
};

// One line of the table of a level's systems. The order of the lines is the order in which the systems run.
//
//     constexpr GameplaySystemRule rules[] = {
//         Rule<InputSystem>(StopsWithLevel),
//         Rule<LevelEndingSystem>(RunsOnceLevelStops | RunsAfterWin, GameplaySystemTag::EndOnly), …
struct GameplaySystemRule {
    GameplaySystem& (*make)(GameplayController&);
    unsigned roles;
    GameplaySystemTag tag;
};

template <class System>
constexpr GameplaySystemRule Rule(unsigned roles = NoRole, GameplaySystemTag tag = GameplaySystemTag::General) {
    return {
        [](GameplayController& controller) -> GameplaySystem& { return controller.Memory().New<System>(controller); },
        roles, tag};
}
