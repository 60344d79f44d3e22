#pragma once

#include "foundation/base/PersistentTypes.h"
#include "liveops/core/BrisquelEventMetaData.h"

namespace Racing {

enum class StageState { StageIdle = 0, StageStarted = 1, StageWon = 2, StageLost = 3 };

// What is stored for a race. The progress of all racers, and so their places, follow from it and the server's time.
struct RacingProfiler {
    explicit RacingProfiler(const BrisquelEventMetaData& data) : key("Racing_" + data.GetId()), id(data.GetId()) {}

    const std::string key;
    const std::string id;
    const PersistentBool isEventFinished{key + "_Racing_Root_IsEventFinished"};  // and the player has seen that

    // The stage that runs or ran last. Its times are Unix seconds of the server, 0 for what has not happened.
    const PersistentInt currentStageIndex{key + "_Racing_StageHandler_CurrentStageIndex"};
    const PersistentInt currentStageState{key + "_Racing_StageHandler_CurrentStageState"};
    const PersistentLong currentStageStartTime{key + "_Racing_StageHandler_CurrentStageStartTime"};
    const PersistentLong currentStageFinishTime{key + "_Racing_StageHandler_CurrentStageFinishTime"};
    const PersistentLong firstStageStartTime{key + "_Racing_StageHandler_FirstStageStartTime"};

    // How far the player is in it, and when he reached the goal, in seconds from its start. The time may not have been
    // sure then, so the last value says how far the server was thought to be ahead of the device.
    const PersistentInt currentStageProgress{key + "_Racing_ProgressHandler_ProgressCurrentStageProgress"};
    const PersistentLong userStageFinishTime{key + "_Racing_ProgressHandler_UserStageFinishTime"};
    const PersistentLong serverAheadAtFinish{key + "_Racing_ProgressHandler_ServerAheadAtFinish"};

    // What the player has seen.
    const PersistentInt lastUserStageWinsCountPresented{
        key + "_Racing_LobbyHandler_LobbyLastUserStageWinsCountPresented"};  // his steps, when the lobby last opened

    // What the player is to see in the next main menu.
    const PersistentBool shouldShowLosePopup{key + "_Racing_StageHandler_ShouldShowLosePopup"};
    const PersistentBool shouldForceOpenLobby{"SpaceMission_" + id + "_ShouldForceOpenLobbyAfterStageWin"};

    // An opponent, by his lane from 1 on.
    static constexpr int Lanes = 4;
    struct Bot {
        PersistentString name;
        PersistentInt avatarIndex;
        PersistentInt planNumber;                    // -1 without one
        PersistentInt userWinsAtStrategySwitchTime;  // how far the player had come while this one followed him
        PersistentLong finishTime;                   // when he reached the goal by following the player
    };
    Bot GetBot(int lane) const {
        const std::string bot = key + "_Racing_BotsHandler_Bot" + std::to_string(lane);
        return {PersistentString(bot + "Name"), PersistentInt(bot + "_AvatarIndex"), PersistentInt(bot + "_PlanNumber"),
                PersistentInt(bot + "_UserWinsAtStrategySwitchTime"), PersistentLong(bot + "_FinishTime")};
    }

    // The prize for a place, from 1 on, in a stage, from 0 on.
    struct Prize {
        PersistentBool isClaimed;
        PersistentBool isClaimable;
    };
    Prize GetPrize(int stage, int place) const {
        const std::string prize =
            key + "_REWARD_BUNDLE_FREE_Stage" + std::to_string(stage) + "-Rate" + std::to_string(place);
        return {PersistentBool(prize + "_IS_CLAIMED"), PersistentBool(prize + "_IS_CLAIMABLE")};
    }
};

}  // namespace Racing
