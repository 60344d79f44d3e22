#pragma once

#include <optional>

#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/EventScreen.h"
#include "liveops/events/common/EverPaid.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/common/LevelFate.h"
#include "liveops/events/common/PackageOnSale.h"
#include "liveops/events/common/Shown.h"
#include "liveops/events/orchardguard/RamboProfiler.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace Rambo {

class State_RamboLobby;

// Levels won in a row lead up a ladder of packages. The package on the step that is reached is for sale. Buying it
// leads to the next ladder. After the last ladder, the event is over for the player.
class RamboEventController : public Living {
    using Event = RamboEventController;

  public:
    using Package = std::shared_ptr<MultiRewardHardCurrencyPackageV2>;

    explicit RamboEventController(const RamboEventMetaData& data);
    static Standing StandingOf(const RamboEventMetaData& data);

    const RamboEventMetaData& Data() const { return data; }

    // --- The ladders

    int LadderIndex() const { return stored.currentLevel.Get(); }
    bool IsOpen() const;  // something is for sale
    bool IsCompleted() const { return LadderIndex() >= static_cast<int>(ladders.size()); }
    const ObjectiveOfferLevel& Ladder() const { return ladders.at(LadderIndex()); }  // throws once all are completed
    int Score() const { return stored.currentScore.Get(); }
    void SetScore(int score);                  // kept within the ladder's range
    const Package& PackageAt(int step) const;  // what is for sale there

    bool CanBuy(const Package& package) const;
    void Buy(const Package& package);

    // --- Thieves

    int CoinsOfNextThief() const;  // 0 once they have dropped all
    void TakeCoins();

    // --- For developers

    void Debug_ResetLadder();
    void Debug_Buy();  // as if it were paid
    void OpenLobby() { Open({}); }

  private:
    const std::vector<ObjectiveOfferLevel>& FindLadders() const;
    const Package& PackageForSale() const { return PackageAt(Ladder().GetCurrentStepIndex(float(Score()))); }
    StoredValue NextLadder() const { return stored.currentLevel.To(LadderIndex() + 1); }
    std::vector<StoredValue> ValuesForNewRun() const;
    void ShowNextLadder();
    void OnNotPaid();

    void OnLevelBegun();
    void OnLevelWon();

    void Open(MenuTurn turn);
    void SetUpLobby(State_RamboLobby& screen);
    bool HasNewStep() const;
    void ShowIntro(MenuTurn turn);
    bool IsFinishDue() const;
    void ShowFinish(MenuTurn turn);
    void UpdateButton();

    const RamboEventMetaData& data;
    const RamboProfiler stored{data};
    const EverPaid isConverted{stored.isConvertedKey, stored.startedKey};
    const std::vector<ObjectiveOfferLevel>& ladders{FindLadders()};
    const PackagesOnSale<MultiRewardHardCurrencyPackageV2> packages;  // of all ladders, one after the other

    // The run of wins before the running level. The stored run is lost with the level's first move, so that a player
    // who closes the game has lost it, too. Stored runs are kept within the ladder's range.
    int runBefore = 0;
    int ladderBefore = 0;  // the ladder that it belongs to
    LevelFate level{{.begun = {*this, &Event::OnLevelBegun}, .won = {*this, &Event::OnLevelWon}}};

    const Shown<int> score{stored.previousScoreKey, {*this, &Event::Score}};
    EventScreen<State_RamboLobby> lobby{"liveops/orchardguard/State_RamboLobby", {*this, &Event::SetUpLobby}};
    std::optional<EventButton> button;  // while something is for sale
    Intro intro{
        MainMenuTasksPriorities::RamboIntroTask, Often::Once(stored.isIntroShownKey), {*this, &Event::ShowIntro}};
    MenuTask finish{MainMenuTasksPriorities::RamboIntroTask, {*this, &Event::IsFinishDue}, {*this, &Event::ShowFinish}};
    MenuTask newStep{MainMenuTasksPriorities::RamboIntroTask, {*this, &Event::HasNewStep}, {*this, &Event::Open}};
    Hears<MainMenuInFrontEvent> menuInFront{*this, &Event::UpdateButton};
};

}  // namespace Rambo
