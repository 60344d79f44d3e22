#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "board/model/CellStack.h"
#include "board/model/Grid.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"

class GameBoard;
class IGameplayController;

// Draws the outline of a part of the board: "board", "river", "cat-path", "honey", "hardened-honey", "blanket" or
// "sand". Each corner between squares has a piece of its own, which says how the squares around it lie.
class BorderPresentationHandler : public Base {
  public:
    void Setup(IGameplayController& gameplayController);

    // The piece of a corner as its drawing is called, "outer-nw"; empty inside and outside of the region.
    std::string_view PieceAt(IntVector2 corner) const;

    void Describe(Fields& field) override;

  protected:
    void LateUpdate() override;  // only where the region changes during play

  private:
    struct Corner {
        std::uint8_t filled = 0;  // which of the four squares around it are in the region
        Ref<Image> image;
    };
    using IsInRegion = bool (*)(const CellStack& cellStack);

    void Redraw();
    void Draw(IntVector2 place, Corner& corner);

    std::string region;
    IsInRegion isInRegion = nullptr;
    Ptr<const GameBoard> gameBoard;
    std::uint32_t seenRevision = 0;  // of the board as it is drawn
    std::vector<std::uint8_t> filled;
    std::vector<Corner> corners;
    int width = 0;         // in corners
    float fadingTime = 0;  // of what comes and goes; at first it is there at once
};
