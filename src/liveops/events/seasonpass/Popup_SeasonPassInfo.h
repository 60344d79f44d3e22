#pragma once

#include "shell/framework/GameState.h"

namespace SeasonPass {

// Explains the season, and leads to its page if it has one.
class Popup_SeasonPassInfo : public GameState {
  public:
    void Setup(bool hasLink, Delegate<> newOnOpenSocial);
    void OnLinkClick() { onOpenSocial(); }

    void Describe(Fields& field) override;

  private:
    Delegate<> onOpenSocial;
    Ref<Node> linkButton;
};

}  // namespace SeasonPass
