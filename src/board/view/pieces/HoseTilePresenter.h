#pragma once

#include <string>
#include <vector>

#include "board/view/TilePresenter.h"

// A piece of a hose. While the hose rolls up, its head is hidden, and the piece that the head has reached shows the
// rolling.
class HoseTilePresenter : public TilePresenter {
  public:
    void PlayHitAnimation();  // while the hose rolls up, for the pieces that its head has not reached yet
    // `direction` is the side from which the head comes, or None for the piece that is left at the end. If there is no
    // clip for it, this completes at once.
    void PlayDestroyAnimation(Direction direction, Delegate<> onComplete);

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;
    void PlayHitAnimation(Delegate<> onCompleted) override;

    Ref<Node> skeletonGraphic;

  private:
    struct DestroyRigboneAnimation {
        Direction direction = Direction::None;
        Vector2 scale{1, 1};
        std::string animation;
        void Describe(Fields& field);
    };
    struct AnimationEntry {
        std::string idle;
        std::string hit;
        std::vector<DestroyRigboneAnimation> destroy;
        void Describe(Fields& field);
    };

    void PlayAnimation(std::string_view clip, Delegate<> onComplete = {});

    AnimationEntry animationEntry;
    Vector2 initialScale;
};

class HoseHeadTilePresenter : public HoseTilePresenter {
  public:
    // Turns the head towards the next piece.
    void SetRigboneRotation(Direction direction);

    void Describe(Fields& field) override;

  protected:
    void InternalSetup() override;

  private:
    struct RigboneRotation {
        Direction direction = Direction::None;
        float angle = 0;
        void Describe(Fields& field);
    };

    std::vector<RigboneRotation> rigboneRotations;
};
