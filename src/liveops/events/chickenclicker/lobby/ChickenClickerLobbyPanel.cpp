/*
 * Registers the lobby tab by name and binds its template fields and Select, which runs the
 * delegate that Setup stored.
 */
#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyPanel.h"

#include "kit/ValueType.h"

namespace ChickenClicker {

const Named<ChickenClickerLobbyPanelSelector, Base> namedSelector("ChickenClickerLobbyPanelSelector");

void ChickenClickerLobbyPanelSelector::Describe(Fields& field) {
    Base::Describe(field);
    field("selected", selected);
    field("panel", panel);
    field("needsServer", needsServer);
    field.Call("Select", &ChickenClickerLobbyPanelSelector::Select);
}

}  // namespace ChickenClicker
