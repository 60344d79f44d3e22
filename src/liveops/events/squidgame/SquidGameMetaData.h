#pragma once

#include <vector>

#include "board/model/config/LevelCatalogue.h"
#include "economy/SelectableReward.h"
#include "economy/shop/HardCurrencyPackage.h"
#include "liveops/core/BrisquelEventMetaData.h"

namespace SquidGame {

// Brings a player who is out back into the step that runs.
struct SquidGameRevivePackage : HardCurrencyPackage {
    void Apply() override {}  // the event uses it up, perhaps in a later step than the one in which the player tapped
};

// All lengths are in seconds.
struct SquidGamePreStep {
    void Describe(Fields& field);

    std::int64_t eventLength = 0;
    std::string popupUrl;
    std::string popupDescription;
};
struct SquidGameStep {
    void Describe(Fields& field);

    std::int64_t eventLength = 0;
    int grandPrize = 0;                                  // coins; survivors share that of the last step
    std::vector<int> votes;                              // for each choice; shown once the step is over
    std::vector<SquidGameRevivePackage> reviveOverStep;  // for players who failed an earlier step: one for each
    std::vector<SelectableReward> rewards;
    std::vector<ResourceBoardConfigAsset> boards;  // to be won in a row
};
struct SquidGamePostStep {
    void Describe(Fields& field);

    std::int64_t eventLength = 0;
    std::vector<std::string> voteTexts;        // what players choose between after the last step
    std::vector<std::string> voteResultTexts;  // beside the results
};

// Where the event stands for everybody.
struct SquidGameState {
    enum class Phase { PreStep, Step, PostStep };

    Phase phase = Phase::PreStep;
    int step = -1;  // -1 while none runs
    std::int64_t passed = 0;
    std::int64_t left = 0;  // of the phase; negative once the last one is over

    bool IsStep() const { return phase == Phase::Step; }
    bool IsSamePhase(const SquidGameState& other) const { return phase == other.phase && step == other.step; }
};

struct SquidGameMetaData : BrisquelEventMetaData {
    void Describe(Fields& field) override;
    bool InternalCanJoin() const override;
    void Check() const;  // throws, and says why, when it cannot be played

    SquidGameState StateAt(std::int64_t time) const;

    std::int64_t originTime = 0;  // in Unix seconds: the pre-step begins
    std::int64_t maxCoin = 0;     // players with more coins cannot join
    std::string lotteryText;
    std::string lotteryRewardText;
    std::string infoUrl;
    SquidGamePreStep preStep;
    SquidGamePostStep postStep;
    std::vector<SquidGameStep> steps;
};

}  // namespace SquidGame
