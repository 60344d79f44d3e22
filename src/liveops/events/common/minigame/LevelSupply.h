#pragma once

#include <memory>

#include "board/engine/Events.h"
#include "board/model/DifficultyLevel.h"
#include "economy/Reward.h"
#include "foundation/base/Hears.h"
#include "liveops/core/BrisquelEventMetaData.h"
#include "liveops/events/common/LevelFate.h"
#include "ui/level/Popup_WinBase.h"

// The pins or pickaxes that a won level brings. Each puzzle's data have their own names for these numbers.
struct SupplyByDifficulty {
    int Of(DifficultyLevel difficulty) const;

    int normal = 0;
    int hard = 0;
    int veryHard = 0;
    int challenge = 0;  // whatever the level's difficulty
};

// Gives a puzzle's pins or pickaxes for won levels of every mode, until its time is over. They are credited when the
// goals are reached; the win popup then shows them.
//
//     LevelSupply pins{data, data.pinRewards, std::make_unique<MasterMindPinReward>(), {*this, &Puzzle::GivePins}};
class LevelSupply : public Living {
  public:
    LevelSupply(const BrisquelEventMetaData& event, const SupplyByDifficulty& amounts, std::unique_ptr<Reward> shown,
                Delegate<int> credit);

  private:
    void OnLevelStarted(const LevelStartedEvent& started);
    void OnWon();
    void OnWinSetUp(const PopupWinSetupEvent& setUp);

    const BrisquelEventMetaData& event;
    const SupplyByDifficulty& amounts;
    const std::unique_ptr<Reward> shown;  // with the amount that the last win has brought
    const Delegate<int> credit;
    int worth = 0;  // of the current level
    Hears<LevelStartedEvent> levelStarted{*this, &LevelSupply::OnLevelStarted};
    LevelFate fate{{.won = {*this, &LevelSupply::OnWon}}};
    Hears<PopupWinSetupEvent> winSetUp{*this, &LevelSupply::OnWinSetUp};
};
