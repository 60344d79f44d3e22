#pragma once

#include "clan/screens/ClanContentContainer.h"
#include "clan/screens/ClanPopup.h"
#include "clan/screens/TeamRow.h"
#include "runtime/interface/InputField.h"

namespace Clan {

// Finds teams by their names.
class Popup_ClanSearch : public ClanPopup {
  public:
    void Search();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void Fetch(OnSuccess onSuccess, OnFail onFail);

    Ref<InputField> teamSearchInputField;
    Ref<ClanContentContainer> searchResultContentContainer;
    Ref<TeamRow> searchedTeamRow;  // inactive, to be copied
    bool isSearchWanted = false;   // begins once the current request is answered
};

}  // namespace Clan
