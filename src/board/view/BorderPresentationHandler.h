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
// "sand". Each corner between squares has its own piece of the outline. Which one depends on the squares around it.
class BorderPresentationHandler : public Base {
  public:
    void Setup(IGameplayController& gameplayController);

    // The name of the piece at a corner, such as "outer-nw". It is empty inside and outside of the region.
    std::string_view PieceAt(IntVector2 corner) const;

    void Describe(Fields& field) override;

  protected:
    void LateUpdate() override;  // runs only for regions that change during play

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
    std::uint32_t seenRevision = 0;  // of the board when it was last drawn
    std::vector<std::uint8_t> filled;
    std::vector<Corner> corners;
    int width = 0;         // in corners
    float fadingTime = 0;  // for pieces that come and go; 0 while the first outline is drawn
};
