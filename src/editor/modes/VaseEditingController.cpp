/*
 * Offers six colours for the flowers of a vase and corrects its record: the size, the number of
 * flowers and missing colours.
 */
#include "editor/modes/VaseEditingController.h"

#include "kit/EnumNames.h"
#include "kit/Random.h"

namespace {

// Has the type of size(), as std::min needs two values of the same type.
constexpr std::size_t MostFlowers = 99;
constexpr TileColor levelColors[] = {TileColor::Blue,   TileColor::Green, TileColor::Pink,
                                     TileColor::Purple, TileColor::Red,   TileColor::Yellow};

}  // namespace

std::vector<std::string> VaseEditingController::OptionsOf(std::string_view field) const {
    std::vector<std::string> names;
    if (field == "Flowers")
        for (const TileColor color : levelColors) names.emplace_back(NameOf(color));
    return names;
}

void VaseEditingController::Correct() {
    record.Size = WithinBoard(Level(), *Selected(), record.Size);
    // Only ever shortens the list: 120 flowers become 99, and 5 stay 5.
    record.Flowers.resize(std::min(record.Flowers.size(), MostFlowers));
    // Just the flowers without a colour get one, so correcting the record again does not change
    // them.
    for (TileColor& flower : record.Flowers)
        if (flower == TileColor::None) flower = levelColors[Random::Shared().Index(std::size(levelColors))];
}
