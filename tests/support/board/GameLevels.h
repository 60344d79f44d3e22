/*
 * Turns a fixed table of text drawings into playable level configurations. Each table row becomes
 * a DrawnLevel, built from its squares and colour count with the caller's item catalogue, and then
 * receives a name and one goal. The caller owns the finished levels, which come in table order.
 */
#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "tests/support/board/DrawnLevel.h"

// Ten levels for games without a screen. They differ in their shapes and pieces.
inline std::vector<std::unique_ptr<BoardConfig>> MakeGameLevels(const ItemCatalogue& items) {
    struct Drawing {
        std::string_view name;
        std::string_view squares;
        int colorCount;
        // Holds the type name without its common prefix: "Tiles.Ice" becomes
        // "Zoror3.Game.Gameplay.Tiles.Ice" below.
        std::string_view goal;
        // Keep this in step with the drawing. In "nuts" the letter n stands on 1 + 1 + 2 + 2 = 6
        // squares, and the goal is 6.
        int goalAmount;
    };
    static constexpr Drawing drawings[] = {
        {"open", "......... ......... ......... ......... ......... ......... ......... ......... .........", 5,
         "Tiles.ColoredBead", 60},
        {"cross", "##.....## #.......# ......... ......... ..~...~.. ......... ......... #.......# ##.....##", 6,
         "Tiles.ColoredBead", 40},
        {"boxes", "........ ........ ..xxxx.. ..x..x.. ..xxxx.. ........ ........", 5, "Tiles.Explosives.Rocket", 6},
        {"ice", "........ ........ .iiiiii. .iccccci .iiiiii. ........ ........", 5, "Tiles.Ice", 19},
        {"walls", "........ .|.|.|.. ._.__.._ ........ .|...|.. .--..--. ........ ........", 5, "Tiles.ColoredBead",
         40},
        {"portals", "........ ........ ........ ...12... ...##... ...AB... ........ ........", 5, "Tiles.ColoredBead",
         30},
        {"nuts", "....n... .n...... ...n..n. ........ ........ n....n.. ........", 5, "Tiles.Nut", 6},
        {"sand", "........ ........ ss.oo.ss ss.oo.ss ........ ........ gggggggg", 5, "Tiles.ColoredBead", 40},
        {"lemonades", "..l..l.. ........ .e....e. ........ ........ ........ vvvvvvvv", 5, "Tiles.Lemonade", 2},
        {"hedges", "........ ........ .hh..hh. ........ ..hhhh.. ........ ........", 4, "Cells.HedgeCell", 8},
    };
    std::vector<std::unique_ptr<BoardConfig>> levels;
    for (const Drawing& drawing : drawings) {
        auto level = std::make_unique<DrawnLevel>(items, drawing.squares, drawing.colorCount);
        level->name = drawing.name;
        GoalInfo& goal = level->levelConfig.goals.emplace_back();
        goal.goalType = std::string("Zoror3.Game.Gameplay.") + std::string(drawing.goal);
        // Set for each goal, also for those that name no bead.
        goal.color = TileColor::Red;
        goal.goalAmount = drawing.goalAmount;
        // The move leaves the local pointer empty, so the goal has to be filled in before.
        levels.push_back(std::move(level));
    }
    return levels;
}
