/*
 * Shows suggested teams, one row each, and opens the team search on a click. The page holds no
 * teams itself: it gives its content container three callbacks, which fetch the suggestions, tell
 * whether there are some and build the rows. RefreshVisual then only has to ask the container for
 * a refresh.
 */
#include "clan/client/ClanController.h"
#include "clan/screens/ClanContentContainer.h"
#include "clan/screens/ClanTabPage.h"
#include "clan/screens/Popup_ClanSearch.h"
#include "clan/screens/TeamRow.h"
#include "kit/ValueType.h"

namespace Clan {

namespace {

// Teams that the server suggests to a player without one.
class JoinATeamTab : public ClanTabPage {
  public:
    void RefreshVisual() override { contentContainer->TryRefreshContent(); }
    void OnSearchClick() { GameManager::Instance()->OpenPopup<Popup_ClanSearch>(); }

    void Describe(Fields& field) override {
        ClanTabPage::Describe(field);
        field("contentContainer", contentContainer);
        field("suggestedTeamRow", suggestedTeamRow);
        field.Call("OnSearchClick", &JoinATeamTab::OnSearchClick);
    }

  protected:
    void OnCreated() override {
        // Set up on creation, so that the container has its callbacks before a refresh needs them.
        contentContainer->Setup({.refresh = {*this,
                                             [](OnSuccess onSuccess, OnFail onFail) {
                                                 // The outcome goes straight to the container's own
                                                 // callbacks. They carry no teams on success; the
                                                 // other two callbacks read these from the shared
                                                 // models each time they are called.
                                                 Clan().teams.RefreshTeamSuggestions(std::move(onSuccess),
                                                                                     std::move(onFail));
                                             }},
                                 .isAvailable = {*this, [] { return !Clan().models.suggestedTeams.empty(); }},
                                 .fill = {*this, [this](Node& parent) {
                                              for (const Team& team : Clan().models.suggestedTeams)
                                                  AddRow(suggestedTeamRow, parent).Setup(team);
                                          }}});
    }

  private:
    Ref<ClanContentContainer> contentContainer;
    Ref<TeamRow> suggestedTeamRow;  // inactive, to be copied
};

const Named<JoinATeamTab, ClanTabPage> named("JoinATeamTab");

}  // namespace

}  // namespace Clan
