#pragma once

#include <vector>

#include "liveops/events/swampquest/SwampQuestAvatarPresenter.h"
#include "liveops/events/swampquest/lobby/SwampQuestLobbyStepPoint.h"
#include "runtime/sound/SoundSource.h"

namespace SwampQuest {

struct AvatarViewData {
    static constexpr int Player = -1;

    int participantId;
    const UserAvatarData& avatar;
};

// The stones, and the participants on them: the player in front, the others in rows behind him. The view moves on with
// the player, so that everything happens in the middle.
class SwampQuestLobbyAvatarsView : public Base {
  public:
    void CreateStepPoints(int stepsCount);
    void CreateAvatarsOnStep(int step, const std::vector<AvatarViewData>& participants);

    // Some fall into the water, and then the others jump.
    Routine PlayStepWinAnimation(int fromStep, int toStep, std::vector<int> fallers);
    // The player is the first to fall, and the others go on without him.
    Routine PlayLoseAnimation(int currentStep, int targetStep, std::vector<int> fallers);

    void Describe(Fields& field) override;

  private:
    struct AvatarItem {
        int participantId;
        Vector2 jitter;
        Ref<SwampQuestAvatarPresenter> presenter;

        bool IsPlayer() const { return participantId == AvatarViewData::Player; }
    };
    SwampQuestLobbyStepPoint& GetStepPoint(int step) const;
    Vector2 GetBotOffset(Vector2 area, int botIndex, int botCount) const;
    Vector2 GetAvatarPosition(int step, const AvatarItem& item, int botIndex, int botCount) const;
    int CountBots() const;
    void FallAvatars(const std::vector<int>& participantIds, int step);
    void JumpAvatars(int step);
    void LookAt(int step, float seconds);

    std::vector<Ref<SwampQuestLobbyStepPoint>> stepPoints;  // including the one from which the run starts
    std::vector<AvatarItem> avatars;

    Ref<Node> avatarRoot;
    Ref<SwampQuestAvatarPresenter> avatarMolde;
    Ref<SwampQuestLobbyStepPoint> stepMolde;
    Ref<SwampQuestLobbyStepPoint> lastStepMolde;
    Ref<SoundSource> jumpSound;
    Ref<SoundSource> fallSound;
    float stepDistance = 430;
    float viewMoveDuration = 0.9f;

    // Fractions of the area on which the participants stand.
    float playerYPercent = -0.1f;
    float firstBotRowYPercent = 0.34f;
    float botRowSpacingPercent = 0.26f;
    float botRowUsableWidthPercent = 0.72f;
    int firstBotRowCount = 4;
    int additionalBotsPerRow = 2;
    float playerScale = 0.8f;
    float botScale = 0.6f;
    float singleBotXPosition = 60;
    float randomJitterX = 6;
    float randomJitterY = 4;
    float delayBetweenFallAndJump = 1.1f;
    float delayBetweenPlayerFallAndBotFall = 0.9f;
    float delayBetweenBotFallAndAliveJump = 1;
};

}  // namespace SwampQuest
