#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerTapInfo.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "shell/framework/LocalText.h"
#include "ui/TextAdapter.h"

namespace ChickenClicker {

const Named<Popup_ChickenClickerTapInfo, GameState> named("Popup_ChickenClickerTapInfo");

void Popup_ChickenClickerTapInfo::Setup(const Table& eggs, const Table& wheats) {
    if (LocalText::IsPersian()) LeadToTheLeft();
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

void Popup_ChickenClickerTapInfo::LeadToTheLeft() {
    for (const Ref<Node>& part : {legend, Ref<Node>(*columns.front()->Parent())})
        part->SetPosition({-part->Position().x, part->Position().y, 0});
    std::ranges::reverse(columns);
}

void Popup_ChickenClickerTapInfo::Describe(Fields& field) {
    GameState::Describe(field);
    field("legend", legend);
    field("columns", columns);
}

}  // namespace ChickenClicker
