#pragma once

#include <algorithm>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "board/model/config/ItemCatalogue.h"
#include "board/model/config/LevelFile.h"
#include "foundation/base/AssetReader.h"
#include "tests/support/board/Bot.h"

// Reads a level from tests/data/levels.
inline BoardConfig ReadTrialLevel(std::string_view name, const ItemCatalogue& items) {
    BoardConfig level;
    level.name = name;
    const auto text = ServiceLocator::Find<AssetReader>().ReadText("../tests/data/levels/" + level.name);
    ReadLevel(text.value(), items, level);
    return level;
}

inline std::vector<std::string> TrialLevelNames() {
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator("tests/data/levels"))
        names.push_back(file.path().stem());
    std::ranges::sort(names);
    return names;
}

// Whether the bot wins at least one of so many games. If any game gets stuck before that, the answer is no.
inline bool CanWin(const BoardConfig& level, int games = 10) {
    int wins = 0;
    for (int seed = 0; seed < games; ++seed) {
        HeadlessGame game(level, seed);
        if (!Bot(Bot::Manner::TakesBestMoves, seed).PlayToEnd(game)) return false;
        wins += game.result == LevelResult::Win;
    }
    return wins > 0;
}
