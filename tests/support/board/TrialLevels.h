#pragma once

#include <string>
#include <string_view>

#include "board/model/config/ItemCatalogue.h"
#include "board/model/config/LevelFile.h"
#include "foundation/base/AssetReader.h"
#include "tests/support/board/Bot.h"

// A level from tests/data/levels.
inline BoardConfig ReadTrialLevel(std::string_view name, const ItemCatalogue& items) {
    BoardConfig level;
    level.name = name;
    const auto text = ServiceLocator::Find<AssetReader>().ReadText("../tests/data/levels/" + level.name);
    ReadLevel(text.value(), items, level);
    return level;
}

// Whether the bot wins the level at least once in so many games. A level that gets stuck is not won.
inline bool CanWin(const BoardConfig& level, int games = 10) {
    int wins = 0;
    for (int seed = 0; seed < games; ++seed) {
        HeadlessGame game(level, seed);
        if (!Bot(Bot::Manner::TakesBestMoves, seed).PlayToEnd(game)) return false;
        wins += game.result == LevelResult::Win;
    }
    return wins > 0;
}
