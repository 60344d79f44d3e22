/*
 * Adds a group of development options for trying out the event. Most of them pass a small function
 * to WithRunning, which hands it the event controller, and write straight into its stored values
 * or its mock server. This bypasses the handlers, so none of their checks or rewards take part.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "kit/Numbers.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "liveops/events/common/minigame/MiniGameInvitation.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace ChickenClicker {

namespace {

using Event = ChickenClickerEventController;

void SetMockBehaviour(bool enabled) {
    WithRunning<Event>([enabled](Event& event) { event.Debug_MockServer().SetMockBehaviour(enabled); });
}

void AddEggs(const std::string& eggs) {
    // The text is captured by reference, so the function has to run before AddEggs returns.
    WithRunning<Event>([&eggs](Event& event) {
        const PersistentDouble& owned = event.Main().Stored().eggs;
        // Text that is not a number adds 0.
        owned.Set(owned.Get() + ToNumber<double>(eggs).value_or(0));
    });
}

void AddWheats(int wheats) {
    WithRunning<Event>([wheats](Event& event) {
        const PersistentLong& owned = event.Main().Stored().wheats;
        // A negative number takes wheat away.
        owned.Set(owned.Get() + wheats);
    });
}

void SetWinStreak(int winStreak) {
    WithRunning<Event>([winStreak](Event& event) { event.Main().Stored().winStreak.Set(winStreak); });
}

void ResetEnergyTurn() {
    WithRunning<Event>([](Event& event) { event.Main().Stored().energyTurn.Set(0); });
}

void AddFriend() {
    WithRunning<Event>([](Event& event) { event.Debug_MockServer().AddFriend(); });
}

void AddTime(int change) {
    WithRunning<Event>([change](Event& event) {
        // The offset is in seconds and adds up: "Add 24h" adds 24 * 3600 = 86400, and using it
        // twice moves the clock two days ahead. A negative change turns it back.
        const PersistentLong& offset = event.Main().Clock().offset;
        offset.Set(offset.Get() + change);
    });
}

// Only shows what it looks like. Its button leads nowhere.
void OpenIntro() {
    // The popup is tied to the game manager instead of the event, so it can be opened without a
    // running event.
    OpenPopupAsync<Popup_MiniGameInvitation>("liveops/chickenclicker/Popup_ChickenClickerIntro",
                                             {*GameManager::Instance(), [](Popup_MiniGameInvitation&) {}});
}

class ChickenClickerDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Chicken Clicker", 22);
        option("Enable Mock Server", [] { SetMockBehaviour(true); });
        option("Disable Mock Server", [] { SetMockBehaviour(false); });
        option("Add Eggs", AddEggs, "eggs");
        option("Add Wheats", AddWheats, "wheats");
        option("Set WinStreak", SetWinStreak, "winStreak");
        option("Reset Energy Turn", ResetEnergyTurn);
        option("Add Friend", AddFriend);
        option("Add Time", AddTime, "change");
        option("Add 24h", [] { AddTime(24 * 3600); });
        option("Open Intro", OpenIntro);
    }
};

// Registers the options under their name. The class is local to this file, so this is what makes
// them reachable from elsewhere.
const Named<ChickenClickerDevOptions, DevelopmentOptionsDefinition> named("ChickenClickerDevOptions");

}  // namespace

}  // namespace ChickenClicker
