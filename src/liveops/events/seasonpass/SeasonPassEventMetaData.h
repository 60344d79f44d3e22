#pragma once

#include "economy/SelectableReward.h"
#include "economy/shop/HardCurrencyPackage.h"
#include "liveops/core/BrisquelEventMetaData.h"
#include "liveops/events/common/BadgeEarningFormula.h"

namespace SeasonPass {

enum class SeasonPassType { Normal = 0, Mini = 1 };

enum class StepScenarioType { Free = 0, Premium = 1 };

// --- Steps. The badges for each are counted from the beginning of the season.

struct SeasonPassStepRewardsData {
    SelectableRewardBundle freeRewardBundle;
    SelectableRewardBundle premiumRewardBundle;  // for those with the golden ticket

    void Describe(Fields& field);
};
struct SeasonPassStepData {
    int neededBadgeCount = 0;
    SeasonPassStepRewardsData rewards;

    void Describe(Fields& field);
};

// The steps after the normal ones, whose premium rewards together are the final prize.
struct SeasonPassFinalStepRewardsData {
    int neededBadgeCount = 0;
    SelectableRewardBundle rewardBundle;

    void Describe(Fields& field);
};
struct SeasonPassFinalPrizeData {
    std::vector<SeasonPassFinalStepRewardsData> steps;

    void Describe(Fields& field);
};

// A story that a step brings.
struct SeasonPassStepScenarioData {
    ResourceScenarioConfig rewardScenario;
    StepScenarioType type = StepScenarioType::Free;
    int stepIndex = 0;

    void Describe(Fields& field);
};

// --- What is sold. A package gives nothing by itself: the code that sells it says what it brings.

struct SeasonPassSimpleGoldenTicketShopPackage : HardCurrencyPackage {
    void Apply() override {}
};

// The ticket that also passes some steps. It is offered only between two given steps, and when few days are left.
struct SeasonPassExtraGoldenTicketShopPackage : HardCurrencyPackage {
    void Apply() override {}
    void Describe(Fields& field);

    int mininumStepForShowingToUser = 2;
    int maximumStepForShowingToUser = 28;
    int maximumRemainigDaysForShowingToUser = 10;
    int stepsCountAwarded = 10;
};

struct SeasonPassSpecialOfferShopPackage : HardCurrencyPackage {
    void Apply() override {}
    void Describe(Fields& field);

    int badgeCountAwarded = 0;
    ResourceSprite bundleIcon;
};
struct SeasonPassSpecialOfferPackages {
    std::vector<SeasonPassSpecialOfferShopPackage> packages;

    void Describe(Fields& field);
};
struct SeasonPassSpecialOffersData {
    int cycleDurationInDays = 0;
    int durationInHours = 0;
    std::vector<SeasonPassSpecialOfferPackages> offers;  // one group after another is on sale

    void Describe(Fields& field);
};

// Reminds players of the ticket once they have passed some steps.
struct SeasonPassGoldenTicketPurchasingOfferData {
    bool isActive = false;
    int minStepRequired = 0;

    void Describe(Fields& field);
};

// --- What the ticket changes elsewhere

struct SeasonPassGameplaySystemData {
    std::vector<std::string> bonusExplosiveTilesTypesToCreateWithEachRainbowCreation;  // full names of special pieces

    void Describe(Fields& field);
};
struct SeasonPassExtraLifeData {
    int targetLifeCapacity = 0;

    void Describe(Fields& field);
};

struct SeasonPassStatisticsConditionData {
    bool whenAllPremiumRewardsPassed = false;

    void Describe(Fields& field);
};

struct SeasonPassEventMetaData : BrisquelEventMetaData {
    void Describe(Fields& field) override;
    std::string Look(std::string_view name) const;  // the path of a template or record of this kind of season

    SeasonPassType seasonPassType = SeasonPassType::Normal;
    SeasonPassStatisticsConditionData statisticsCondition;
    LanguageBasedString socialLink;
    LanguageBasedString giftCode;
    LanguageBasedString seasonPassTitle;
    BadgeEarningFormula badgeEarningFormula;
    SeasonPassGoldenTicketPurchasingOfferData goldenTicketPurchasingOfferData;
    SeasonPassSpecialOffersData specialOffers;
    SeasonPassSimpleGoldenTicketShopPackage simpleGoldenTicketShopPackage;
    SeasonPassExtraGoldenTicketShopPackage extraGoldenTicketShopPackage;
    SeasonPassGameplaySystemData gameplaySystem;
    SeasonPassExtraLifeData extraLife;
    std::vector<SeasonPassStepData> steps;
    SeasonPassFinalPrizeData finalPrize;
    std::vector<SeasonPassStepScenarioData> stepScenarios;
    std::vector<int> firstStageShopPackagesToShow;  // the shop shows these first while it also offers the ticket
    ResourceScenarioConfig introScenario;
};

}  // namespace SeasonPass
