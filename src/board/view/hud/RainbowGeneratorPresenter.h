#pragma once

#include <string>
#include <vector>

#include "board/engine/GameplayController.h"
#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "runtime/interface/Image.h"

struct CurvedMovementInfo;
class RainbowGenerationSystem;
class Type;

// The rainbow meter. It stays full until the earned rainbow stands on the board.
class RainbowGeneratorPresenter : public Base {
  public:
    void Setup(GameplayController& gameplayController);
    void UpdateFillAmount();

    // Lets a new piece of this kind fly from the meter to a place on the board.
    void MoveTilePresentationTo(const Type& tileTypeToMove, Vector3 target, Node& movementContainer,
                                const CurvedMovementInfo& movementInfo, Delegate<> onPlaced);
    Vector3 Center() const { return center->WorldPosition(); }

    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    struct MovingTilePresentation {
        std::string tileType;
        Ref<Node> movingVisual;
        void Describe(Fields& field);
    };
    Node& NextVisualFor(const Type& tileType);

    Ref<Node> center;
    std::vector<Ref<Image>> imagesWithRainbowSprite;
    std::vector<Ref<Image>> fillerImages;
    std::vector<MovingTilePresentation> movingTilesPresentations;
    std::string doubleRainbowSprite;
    std::string regularRainbowSprite;
    Ptr<RainbowGenerationSystem> rainbowGenerationSystem;
    bool isDoubleRainbowActive = false;
};
