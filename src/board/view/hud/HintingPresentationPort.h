#pragma once

#include <string>
#include <vector>

#include "board/engine/HintingSystem.h"
#include "board/model/Direction.h"
#include "foundation/platform/Base.h"
#include "runtime/motion/Rig.h"

// Shows a hint when the board has rested for a while: the tile to move nods towards its new place, and all tiles that
// take part glow.
class HintingPresentationPort : public Base, public HintingPresentationHandler {
  public:
    void Apply(const Hint& hint) override;
    void Stop() override;

    void Describe(Fields& field) override;

  private:
    Routine ShowLater(Hint hint);
    void Show(const Hint& hint);
    const std::string& ClipFor(const CellStack& origin, const CellStack& destination) const;
    void ShowOn(const CellStack& target, const std::string& clip);
    void Glow(const CellStack& cellStack);

    struct DirectionalAimationClipInfo {
        std::string animationClip;
        Direction direction = Direction::None;
        void Describe(Fields& field);
    };

    float hintShowingDelay = 0;  // seconds
    float repetitionDelay = 0;   // from one nod to the next
    std::vector<DirectionalAimationClipInfo> directionalAimationClips;
    std::string activationAnimationClip;
    std::string idlleAnimationClip;
    Ref<Node> glowMolde;
    Ref<Node> effectContainer;

    Ref<Rig> noddingTileStack;
    std::string noddingClip;
    std::vector<Ref<Node>> glows;
};
