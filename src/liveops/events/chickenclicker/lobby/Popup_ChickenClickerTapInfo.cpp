/*
 * Writes a table of wins in a row, one column after the other, with the values that two lookup
 * tables give for each number of wins.
 */
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerTapInfo.h"

#include "kit/ValueType.h"
#include "ui/TextAdapter.h"

namespace ChickenClicker {

const Named<Popup_ChickenClickerTapInfo, GameState> named("Popup_ChickenClickerTapInfo");

void Popup_ChickenClickerTapInfo::Setup(const Table& eggs, const Table& wheats) {
    // Columns count from 1, not 0: the third one asks both tables for At(3).
    for (std::int64_t wins = 1; const Ref<Node>& column : columns) {
        const auto show = [&column](std::string_view text, std::int64_t count) {
            column->FindNode(text)->Get<TextAdapter>()->SetText(std::to_string(count));
        };
        show("wins", wins);
        show("eggs", eggs.At(wins));
        show("wheats", wheats.At(wins));
        ++wins;
    }
}

void Popup_ChickenClickerTapInfo::Describe(Fields& field) {
    GameState::Describe(field);
    field("columns", columns);
}

}  // namespace ChickenClicker
