#pragma once

#include "clan/screens/ClanPopup.h"

namespace Clan {

// Says what a clan is and leads to it.
class Popup_ClanIntro : public ClanPopup {
  public:
    void OnConfirmClick();
    void Back() override {}

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    Ref<TextAdapter> coinRewardText;
};

}  // namespace Clan
