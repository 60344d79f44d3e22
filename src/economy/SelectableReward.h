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
    // Stories that are played after the reward was claimed, and to preview it.
    struct RewardPresentationScenarioConfig {
        ResourceScenarioConfig rewardClaimPresentationScenario;
        ResourceScenarioConfig rewardPreviewPresentationScenario;

        void Describe(Fields& field);
    };

    // Never fails: for a kind that nobody knows the player gets a key, and the log an error.
    std::unique_ptr<Reward> GetReward() const;
    void Describe(Fields& field);

    std::string reward;  // the name of its kind
    int count = 0;       // seconds for those that last a while
    ResourceSprite customIcon = {};
    std::vector<MapItemRewardConfig> mapItemRewardConfigs = {};
    CharacterSkinRewardConfig characterSkinRewardConfig = {};
    UserAvatarRewardConfig userAvatarRewardConfig = {};
    RewardPresentationScenarioConfig rewardPresentationScenarioConfig = {};
};

// Several, shown and granted as one.
struct SelectableRewardBundle {
    std::unique_ptr<ComplexReward> GetReward() const;
    void Describe(Fields& field);

    bool isAutoClaim = false;
    ResourceSprite bundleIcon;
    std::vector<SelectableReward> rewards;
};
