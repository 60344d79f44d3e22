#pragma once

#include <memory>
#include <string>
#include <vector>

#include "economy/Rewards.h"
#include "foundation/base/ResourceAsset.h"

struct ScenarioConfig;
struct Sprite;
using ResourceSprite = ResourceAsset<Sprite>;
using ResourceScenarioConfig = ResourceAsset<ScenarioConfig>;

// A reward as it is authored and as the server sends it:
//
//     {"reward": "RainbowBoosterReward", "count": 2}
struct SelectableReward {
    struct MapItemRewardConfig {
        std::string mapId;
        int mapItemId = -1;
        int targetStateIndex = 0;

        void Describe(Fields& field);
    };
    struct CharacterSkinRewardConfig {
        std::string characterSkinId;

        void Describe(Fields& field);
    };
    struct UserAvatarRewardConfig {
        std::string userAvatarId;

        void Describe(Fields& field);
    };
    // Scenarios that play after the reward was claimed, or to preview it.
    struct RewardPresentationScenarioConfig {
        ResourceScenarioConfig rewardClaimPresentationScenario;
        ResourceScenarioConfig rewardPreviewPresentationScenario;

        void Describe(Fields& field);
    };

    // Never fails: for an unknown kind it logs an error and makes a key.
    std::unique_ptr<Reward> GetReward() const;
    void Describe(Fields& field);

    std::string reward;  // the name of the reward's kind
    int count = 0;       // seconds for rewards that last for a while
    ResourceSprite customIcon = {};
    std::vector<MapItemRewardConfig> mapItemRewardConfigs = {};
    CharacterSkinRewardConfig characterSkinRewardConfig = {};
    UserAvatarRewardConfig userAvatarRewardConfig = {};
    RewardPresentationScenarioConfig rewardPresentationScenarioConfig = {};
};

// Several rewards that are shown and granted as one.
struct SelectableRewardBundle {
    std::unique_ptr<ComplexReward> GetReward() const;
    void Describe(Fields& field);

    bool isAutoClaim = false;
    ResourceSprite bundleIcon;
    std::vector<SelectableReward> rewards;
};
