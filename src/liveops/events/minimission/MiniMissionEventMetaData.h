#pragma once

#include "board/model/DifficultyLevel.h"
#include "board/model/TileColor.h"
#include "economy/SelectableReward.h"
#include "liveops/core/BrisquelEventMetaData.h"

namespace MiniMissions {

enum class MiniMissionType {
    WinLevel = 0,
    CollectCoin = 1,
    CollectColor = 2,
    WinMiniGame = 3,
    PassLiveOpsStep = 4,
    PassSeasonPassStep = 5,
    ArcheryBadge = 6,
    ConsumeStars = 7
};

struct MiniMissionDefinition {
    int missionType = 0;  // a MiniMissionType, or one that this game does not know yet
    int target = 0;
    int points = 0;
    TileColor collectColor = TileColor::None;                      // only for CollectColor
    DifficultyLevel winLevelDifficulty = DifficultyLevel::Normal;  // only for WinLevel

    void Describe(Fields& field);
};

struct MiniMissionStageMetaData {
    std::vector<MiniMissionDefinition> missions;

    void Describe(Fields& field);
};

struct MiniMissionRewardData {
    int requiredPoints = 0;
    std::vector<SelectableReward> rewards;

    void Describe(Fields& field);
};

struct MiniMissionEventMetaData : BrisquelEventMetaData {
    void Describe(Fields& field) override;

    std::vector<MiniMissionStageMetaData> stages;
    std::vector<MiniMissionRewardData> rewards;
    bool lockFutureStages = true;
};

// Each look has a class of its own, because servers name the look by it.
struct InspectorEventMetaData : MiniMissionEventMetaData {};
struct CapsuleEventMetaData : MiniMissionEventMetaData {};

}  // namespace MiniMissions
