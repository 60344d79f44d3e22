#pragma once

#include <span>

#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "runtime/interface/Image.h"

namespace WinStreak {

// The pieces of a step in a row: where the steps are explained, and on their way to the board.
class WinStreakTilesPack : public Base {
  public:
    void Setup(std::span<const Type* const> tileTypes);
    std::vector<Ref<Node>> Pictures() const { return pictures; }  // in the same order

    void Describe(Fields& field) override;

  private:
    struct Look {
        std::string type;
        std::string sprite;

        void Describe(Fields& field);
    };
    std::vector<Look> looks;
    Ref<Image> pictureMolde;
    std::vector<Ref<Node>> pictures;
};

}  // namespace WinStreak
