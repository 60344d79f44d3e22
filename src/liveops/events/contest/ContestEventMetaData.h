#pragma once

#include "economy/SelectableReward.h"
#include "foundation/base/LanguageBasedValue.h"
#include "liveops/core/BrisquelEventMetaData.h"
#include "liveops/events/common/BadgeEarningFormula.h"
#include "liveops/events/common/EventScore.h"
#include "ui/menu/MainMenuButtonBoard.h"

namespace Contest {

// What tells the contests apart.
struct ContestRules {
    std::string_view name;    // "Archery": used in stored values, in menus, and in analytics
    std::string_view folder;  // of its templates, below assets/
    MainMenuButtonSetting buttonPlace;
    int introPriority;  // this and the next: among the main menu's tasks
    int endPriority;
    Rivals rivals;                   // with teams, a player who changes his team is out
    bool rewardsWinsInARow = false;  // its badges then also count for missions and analytics
    bool beginsWithALevel = false;   // a player without badges is led to a level, not to an empty board
};

// The server sends a single reward or a bundle.
struct Prize {
    RewardList GetRewards() const;
    void Describe(Fields& field);

    SelectableReward single;
    SelectableRewardBundle bundle;
};
struct RankPrize {
    int rank = 0;
    Prize reward;

    void Describe(Fields& field);
};
// Reached with `badgeCount` badges in all.
struct Milestone {
    int badgeCount = 0;
    SelectableRewardBundle rewards;

    void Describe(Fields& field);
};
struct ContestPrizes {
    RewardList At(int rank) const;  // at a place on the final board; most places get nothing
    void Describe(Fields& field);

    std::vector<RankPrize> rewards;
    std::vector<Milestone> milestoneRewards;  // by rising counts; most contests have none
};

struct ContestIntro {
    LanguageBasedString introDescription;
    ResourceScenarioConfig introScenario;
    SelectableRewardBundle introRewards;  // most contests have none

    void Describe(Fields& field);
};

struct ContestEventMetaData : BrisquelEventMetaData {
    virtual const ContestRules& Rules() const = 0;
    virtual int ServerUpdateRateInMinutes() const = 0;  // how far the boards may lag behind
    void Check() const;                                 // throws when it cannot be played
    void Describe(Fields& field) override;

    LanguageBasedString title;
    LanguageBasedString finishDescription;
    ContestIntro intro;
    BadgeEarningFormula badgeEarningFormula;
    ContestPrizes playersPrizes;
    ContestPrizes teamsPrizes;
};

}  // namespace Contest
