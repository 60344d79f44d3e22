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
    std::string_view name;    // "Archery": in what is stored, in menus, and for those who measure the game
    std::string_view folder;  // of its templates, below assets/
    MainMenuButtonSetting buttonPlace;
    int introPriority;  // among the main menu's tasks, as the next one
    int endPriority;
    Rivals rivals;                   // with teams, whoever changes his own is out of it
    bool rewardsWinsInARow = false;  // missions and those who measure the game then hear of its badges, too
    bool beginsWithALevel = false;   // who has no badges yet is led there, and not to an empty board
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
// Reached with so many badges in all.
struct Milestone {
    int badgeCount = 0;
    SelectableRewardBundle rewards;

    void Describe(Fields& field);
};
struct ContestPrizes {
    RewardList At(int rank) const;  // on the final board; nothing for most
    void Describe(Fields& field);

    std::vector<RankPrize> rewards;
    std::vector<Milestone> milestoneRewards;  // by rising counts; none in most
};

struct ContestIntro {
    LanguageBasedString introDescription;
    ResourceScenarioConfig introScenario;
    SelectableRewardBundle introRewards;  // nothing in most

    void Describe(Fields& field);
};

struct ContestEventMetaData : BrisquelEventMetaData {
    virtual const ContestRules& Rules() const = 0;
    virtual int ServerUpdateRateInMinutes() const = 0;  // by which boards lag behind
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
