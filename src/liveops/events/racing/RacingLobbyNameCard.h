#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

namespace Racing {

// Says at the start of a lane whose lane it is.
class RacingLobbyNameCard : public Base {
  public:
    void Setup(std::string_view name, std::string_view avatarSprite, bool isPlayer);

    void Describe(Fields& field) override;

  private:
    Ref<Image> card;
    std::string playerCardSprite;
    Ref<Image> avatar;
    Ref<TextAdapter> nameText;
};

}  // namespace Racing
