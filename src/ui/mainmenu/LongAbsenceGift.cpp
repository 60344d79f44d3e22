/*
 * Decides at the main menu whether a player was away long enough for infinite lives, and hands
 * them out as a menu task. One stored server time carries the state: it stands still while a gift
 * is pending, moves on otherwise, and drops to 0 with the gift.
 */
#include "ui/mainmenu/LongAbsenceGift.h"

#include "economy/LifeManager.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"
#include "shell/framework/GameManager.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/popups/Popup_InfiniteLife.h"
#include "ui/tutorial/TutorialManager.h"

namespace {

struct LongAbsenceSettings {
    int after24hLogin = -1;  // seconds; below 1 there is no gift

    void Describe(Fields& field) { field("after24hLogin", after24hLogin); }
};

constexpr std::int64_t Day = 86400;
constexpr int LuckySpinnerTutorial = 27;  // whoever has not seen it is too new for the gift

std::int64_t ServerSeconds() { return ServiceLocator::Find<ServerConfigManager>().Data().serverTimeUtc; }
int Duration() { return ServerConfig::Block<LongAbsenceSettings>("infiniteLifeReward").after24hLogin; }

}  // namespace

LongAbsenceGift::LongAbsenceGift()
    : task(MainMenuTasksPriorities::DynamicDifficultyTask, {*this, &LongAbsenceGift::IsDue},
           {*this, &LongAbsenceGift::Give}) {
    // An absence must survive this line, because IsDue looks at the same stored time later.
    if (!WasAway()) lastSeen.Set(ServerSeconds());
}

bool LongAbsenceGift::WasAway() const {
    // Exactly 86400 seconds are not enough, 86401 are. A stored 0 means no known absence.
    return lastSeen.Get() > 0 && ServerSeconds() - lastSeen.Get() > Day && Duration() > 0;
}

// Not a pure check: each time it answers false, it also moves lastSeen to now.
bool LongAbsenceGift::IsDue() const {
    if (WasAway() && Tutorials().IsTutorialShowed(LuckySpinnerTutorial)) return true;
    lastSeen.Set(ServerSeconds());  // the game may stay open for days
    return false;
}

void LongAbsenceGift::Give(MenuTurn turn) {
    KeyValues().Together([this] {
        // With 0 stored, WasAway turns false and the gift cannot come twice. The next IsDue starts
        // a new count.
        lastSeen.Set(0);
        ServiceLocator::Find<LifeManager>().AddInfiniteLifeSecond(NowTimeUnix(), Duration());
    });
    // The turn goes on from the popup's callback, not from here.
    GameManager::Instance()->OpenPopup<Popup_InfiniteLife>(Delegate<>(*this, [turn] { turn.GoOn(); }));
}
