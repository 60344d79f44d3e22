#pragma once

#include <algorithm>

#include "economy/shop/ShopPackages.h"
#include "liveops/core/BrisquelEventMetaData.h"

namespace Rambo {

// A package that is for sale once the player has won `score` levels in a row.
struct ObjectiveOfferStep {
    void Describe(Fields& field);

    int score = 0;
    std::string text;             // beside it on the ladder
    bool loseForceShow = false;   // the lobby opens by itself when the player falls from this step
    bool reachForceShow = false;  // and when he climbs up to it
    MultiRewardHardCurrencyPackageV2 package;
};

// A ladder of packages. Buying one of them leads to the next ladder.
struct ObjectiveOfferLevel {
    // The last step that the score has reached, or the first one if it has reached none.
    int GetCurrentStepIndex(float score) const;
    int ClampScore(int score) const { return std::clamp(score, minScore, maxScore); }
    float FractionAt(float score) const;  // from 0 to 1 along the ladder
    void Check() const;                   // throws if it has no steps or no range of scores
    void Describe(Fields& field);

    int minScore = 0;
    int maxScore = 10;
    std::vector<ObjectiveOfferStep> steps;  // by rising score
};

struct RamboEventMetaData : BrisquelEventMetaData {
    bool InternalCanJoin() const override;
    const std::vector<ObjectiveOfferLevel>& LevelsFor(bool isConverted) const {
        return isConverted ? convertedLevels : notConvertedLevels;
    }
    void Describe(Fields& field) override;

    bool activateForConverted = false;
    bool activateForNotConverted = false;
    std::vector<ObjectiveOfferLevel> convertedLevels;  // for players who have ever bought something
    std::vector<ObjectiveOfferLevel> notConvertedLevels;
    int coinsPerTab = 1;  // that a thief drops
    int maxCoins = 10;    // that all of them drop
};

}  // namespace Rambo
