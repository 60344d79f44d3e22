#pragma once

#include "foundation/platform/Base.h"

namespace Clan {

// Leads from the main menu to the clan. It is not there while there is none.
class ClanMainMenuButton : public Base {
  public:
    void OnClick();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
};

}  // namespace Clan
