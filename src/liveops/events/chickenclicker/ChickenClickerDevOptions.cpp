#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "kit/Numbers.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "liveops/events/common/minigame/MiniGameInvitation.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace ChickenClicker {

namespace {

using Farm = ChickenClickerEventController;

void SetMockBehaviour(bool enabled) {
    WithRunning<Farm>([enabled](Farm& farm) { farm.Debug_MockServer().SetMockBehaviour(enabled); });
}

void AddEggs(const std::string& eggs) {
    WithRunning<Farm>([&eggs](Farm& farm) {
        const PersistentDouble& owned = farm.Main().Stored().eggs;
        owned.Set(owned.Get() + ToNumber<double>(eggs).value_or(0));
    });
}

void AddWheats(int wheats) {
    WithRunning<Farm>([wheats](Farm& farm) {
        const PersistentLong& owned = farm.Main().Stored().wheats;
        owned.Set(owned.Get() + wheats);
    });
}

void SetWinStreak(int winStreak) {
    WithRunning<Farm>([winStreak](Farm& farm) { farm.Main().Stored().winStreak.Set(winStreak); });
}

void ResetEnergyTurn() {
    WithRunning<Farm>([](Farm& farm) { farm.Main().Stored().energyTurn.Set(0); });
}

void AddFriend() {
    WithRunning<Farm>([](Farm& farm) { farm.Debug_MockServer().AddFriend(); });
}

void AddTime(int change) {
    WithRunning<Farm>([change](Farm& farm) {
        const PersistentLong& offset = farm.Main().Clock().offset;
        offset.Set(offset.Get() + change);
    });
}

// Only shows what it looks like. Its button leads nowhere.
void OpenIntro() {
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

const Named<ChickenClickerDevOptions, DevelopmentOptionsDefinition> named("ChickenClickerDevOptions");

}  // namespace

}  // namespace ChickenClicker
