#pragma once

#include "shell/framework/GameState.h"

namespace SeasonPass {

// Explains the season. All of it stands in the template, but where its link leads.
class Popup_SeasonPassInfo : public GameState {
  public:
    void Setup(Delegate<> newOnOpenSocial) { onOpenSocial = std::move(newOnOpenSocial); }
    void OnLinkClick() { onOpenSocial(); }

    void Describe(Fields& field) override;

  private:
    Delegate<> onOpenSocial;
};

}  // namespace SeasonPass
