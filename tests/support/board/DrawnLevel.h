#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "board/model/config/BoardConfig.h"
#include "board/model/config/ItemCatalogue.h"
#include "kit/Random.h"

// A level as a text: each word is a row and each letter a square. New beads come in at the top of every column.
//
//     .          a bead of any colour, such that nothing matches at the start
//     i c g h    a bead under ice or a chain, a bead on grass, a hedge
//     x o s n    a box, a rock, sand, a nut
//     l v        a lemonade, a bead above an exit for lemonades
//     | _ -      a bead with a wall on its left, a wall below it, a rope below it
//     e          extra moves
//     # ~        a hole, and one through which tiles fall
//     1 A 2 B    a bead in a square from which a portal leads to the square of the letter
struct DrawnLevel : BoardConfig {
    DrawnLevel(const ItemCatalogue& items, std::string_view drawing, int colorCount = 5, std::uint64_t seed = 1);

  private:
    static std::vector<ItemReference> Find(const ItemCatalogue& items, std::string_view ids);

    struct Bead {
        TileColor color;
        std::string_view item;
    };
    static constexpr Bead beads[] = {{TileColor::Blue, "BeadBlue"},     {TileColor::Green, "BeadGreen"},
                                     {TileColor::Red, "BeadRed"},       {TileColor::Yellow, "BeadYellow"},
                                     {TileColor::Purple, "BeadPurple"}, {TileColor::Pink, "BeadPink"}};
};

inline DrawnLevel::DrawnLevel(const ItemCatalogue& items, std::string_view drawing, int colorCount,
                              std::uint64_t seed) {
    struct Square {
        char letter;
        std::string_view floor;
        std::string_view tiles;  // ? stands for a bead
    };
    static constexpr Square squares[] = {
        {'.', "Ground", "?"},
        {'i', "Ground", "? Ice1"},
        {'c', "Ground", "? Chain1"},
        {'g', "Ground Grass1", "?"},
        {'h', "Ground Hedge1", ""},
        {'x', "Ground", "Box1"},
        {'o', "Ground", "Rock1"},
        {'s', "Ground", "Sand1"},
        {'n', "Ground", "Nut1"},
        {'l', "Ground", "Lemonade"},
        {'v', "Ground LemonadeExit", "?"},
        {'|', "Ground WallLeft", "?"},
        {'_', "Ground WallDown", "?"},
        {'-', "Ground RopeDown1", "?"},
        {'e', "Ground", "ExtraMove1"},
        {'#', "Block", ""},
        {'~', "BlockCrossable", ""},
        {'1', "Ground PortalEnter", "?"},
        {'2', "Ground PortalEnter", "?"},
        {'A', "Ground PortalExit", "?"},
        {'B', "Ground PortalExit", "?"},
    };

    boardWidth = static_cast<int>(std::min(drawing.find(' '), drawing.size()));
    std::string letters;
    for (char letter : drawing)
        if (letter != ' ') letters += letter;
    levelConfig.rainbowAddValues = {0.1f, 0.15f, 0.2f, 0.25f};

    for (int color = colorCount; color < std::ssize(beads); ++color)
        levelConfig.colorChances.push_back({beads[color].color, 0});

    Random random(seed);
    std::vector<std::size_t> colors(letters.size(), std::size(beads));
    std::vector<bool> hasEntrance(boardWidth);
    for (std::size_t place = 0; place < letters.size(); ++place) {
        const auto square = std::ranges::find(squares, letters[place], &Square::letter);
        if (square == std::end(squares))
            throw std::invalid_argument(std::string("no square is drawn as ") + letters[place]);
        const std::size_t column = place % boardWidth;

        std::string tiles(square->tiles);
        if (tiles.starts_with('?')) {
            const auto isThird = [&](std::size_t step, std::size_t room) {
                return room >= 2 && colors[place] == colors[place - step] && colors[place] == colors[place - 2 * step];
            };
            do colors[place] = random.Index(colorCount);
            while (isThird(1, column) || isThird(boardWidth, place / boardWidth));
            tiles.replace(0, 1, beads[colors[place]].item);
        }
        CellConfig& cell = cells.emplace_back();
        cell.itemsArr = Find(items, tiles);
        cell.cItemsArr = Find(items, square->floor);
        if (!hasEntrance[column] && square->letter != '#' && square->letter != '~') {
            cell.cItemsArr.push_back(*items.Find("Entrance"));
            hasEntrance[column] = true;
        }
        if (square->letter == '1' || square->letter == '2')
            cell.portalExitIndex = static_cast<int>(letters.find(static_cast<char>(square->letter - '1' + 'A')));
    }
}

inline std::vector<ItemReference> DrawnLevel::Find(const ItemCatalogue& items, std::string_view ids) {
    std::vector<ItemReference> found;
    while (!ids.empty()) {
        const std::size_t end = std::min(ids.find(' '), ids.size());
        found.push_back(*items.Find(ids.substr(0, end)));
        ids.remove_prefix(std::min(end + 1, ids.size()));
    }
    return found;
}
