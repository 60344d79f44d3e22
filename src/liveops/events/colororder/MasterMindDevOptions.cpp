/*
 * Adds developer options that give pins, solve the current level or jump to another one. Each
 * works on the running event. Solving goes through the same moves as the player's taps and lets
 * the open lobby play them, while the other two change the stored puzzle directly and then refresh
 * the lobby.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/colororder/MasterMindEventController.h"
#include "liveops/events/colororder/State_MasterMindLobby.h"

namespace ColorOrder {

namespace {

using Event = MasterMindEventController;

// The puzzle does not redraw anything by itself, so this follows each direct change. With the
// lobby closed there is nothing to refresh.
void UpdateLobby(const Event& event) {
    if (const Ptr<State_MasterMindLobby> lobby = event.Lobby()) lobby->UpdateView();
}

void GivePins(int pins) {
    WithRunning<Event>([pins](const Event& event) {
        event.puzzle.GivePins(pins);
        UpdateLobby(event);
    });
}

// Solves the level as the player would, so each pin costs one.
void PlayCurrentLevel() {
    WithRunning<Event>([](Event& event) {
        const Ptr<State_MasterMindLobby> lobby = event.Lobby();
        if (!lobby) return;
        // A copy from before the moves. The last pin completes the level and starts the next one,
        // which replaces the stored answer while the loop below still needs the old one.
        const MasterMindStorageData before = event.puzzle.Stored();
        // Clears the row down to its correct pins, and each removed pin is paid back. Even a pin
        // that lies in the right place is taken out and placed again.
        for (int slot = 0; slot < static_cast<int>(before.row.slots.size()); ++slot)
            if (before.row.slots[slot].state == MasterMindSlotState::Placed) lobby->Play(event.puzzle.RemovePin(slot));
        // `PlacePin` fills the first empty slot. Going through the slots in ascending order
        // therefore puts each colour where the answer has it.
        for (std::size_t slot = 0; slot < before.answer.size(); ++slot)
            if (before.row.slots[slot].state != MasterMindSlotState::Correct)
                lobby->Play(event.puzzle.PlacePin(before.answer[slot].color));
    });
}

void SetLevel(int level) {
    WithRunning<Event>([level](Event& event) {
        event.puzzle.Debug_SetLevel(level);
        UpdateLobby(event);
    });
}

class MasterMindDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Master Mind", 39);
        option("Give Pins", GivePins, "pins");
        option("Give 10 Pins", [] { GivePins(10); });
        option("Play current level", PlayCurrentLevel).Closes();
        option("Set Level", SetLevel, "level").Closes();
    }
};

const Named<MasterMindDevOptions, DevelopmentOptionsDefinition> named("MasterMindDevOptions");

}  // namespace

}  // namespace ColorOrder
