#pragma once

#include "board/engine/BoardShufflingSystem.h"
#include "foundation/platform/Base.h"
#include "ui/players/AnimationPlayer.h"

// Says that no move is left, and mixes the beads before the player's eyes.
class BoardShufflingPresentationHandlerImp : public Base, public BoardShufflingPresentationHandler {
  public:
    void Shuffle(std::span<const ShuffleData> shuffles, Delegate<> onCompleted) override;

    void Describe(Fields& field) override;

  private:
    Routine Play(std::span<const ShuffleData> shuffles, Delegate<> onCompleted);
    Routine Say(const AnimationPlayer& feedback);

    Ref<AnimationPlayer> noMovesFeedback;
    Ref<AnimationPlayer> shufflingFeedback;
    float movementSpeed = 0;  // units a second
    Ref<Node> targetTransform;
};
