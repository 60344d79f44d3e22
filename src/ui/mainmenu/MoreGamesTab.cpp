/*
 * Builds a settings page from a configured list of games. When the tab is created it reads the
 * list, hides its button if the list is empty, and otherwise places one item per game under
 * contentParent. Each item keeps its own data and, when tapped, reports the tap and opens the
 * game's link.
 */
#include <vector>

#include "analytics/AnalyticsManager.h"
#include "analytics/PlayerEvents.h"
#include "foundation/base/Authored.h"
#include "foundation/base/EventManager.h"
#include "foundation/platform/Base.h"
#include "foundation/platform/DeviceService.h"
#include "kit/ValueType.h"
#include "runtime/interface/Image.h"
#include "runtime/templates/Template.h"
#include "shell/framework/LocalText.h"

namespace {

struct MoreGameIconClickedEvent : GameEvent {
    explicit MoreGameIconClickedEvent(std::string title) : GameTitle(std::move(title)) {}
    const std::string GameTitle;  // its name in analytics
};

// The title is what the player reads, while gameAnalyticsTitle goes only into the event and the
// analytics, so either can change without the other.
struct MoreGamesGameItemData {
    std::string icon;  // a sprite
    std::string title;
    std::string gameAnalyticsTitle;
    std::string link;

    void Describe(Fields& field);
};

// One of the other games: a tap leads to it.
class MoreGamesGameItemPresenter : public Base {
  public:
    void Setup(const MoreGamesGameItemData& newGame);
    void OnClick();

    void Describe(Fields& field) override;

  private:
    Ref<Image> gameIcon;
    Ref<LocalText> gameTitle;
    // A copy, because the settings it comes from are local to MoreGamesTab::OnCreated and end with
    // it, while a tap comes later.
    MoreGamesGameItemData game;
};

// The page of the settings with the maker's other games. If there are none, its tab is hidden.
class MoreGamesTab : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    Ref<Node> tabButton;
    Ref<Node> contentParent;
};

struct MoreGamesSettings {
    std::vector<MoreGamesGameItemData> games;  // in the order in which they stand

    void Describe(Fields& field) { field("games", games); }
};

const Named<SettingsConfigurer<MoreGamesSettings>, AuthoredConfiguration> namedSettings(
    "Zoror3.MoreGames.MoreGamesConfigurer");
const Named<MoreGamesTab, Base> namedTab("Zoror3.MoreGames.MoreGamesTab");
const Named<MoreGamesGameItemPresenter, Base> namedItem("Zoror3.MoreGames.MoreGamesGameItemPresenter");

}  // namespace

void MoreGamesTab::OnCreated() {
    const MoreGamesSettings settings = Authored<MoreGamesSettings>();
    tabButton->SetActive(!settings.games.empty());
    // The template is looked up only if there is a game to place.
    const Ptr<const Template> molde =
        settings.games.empty() ? nullptr : Template::Find("Moldes/parts/MoreGamesGameItem");
    // Covers the empty list, for which the lookup was skipped, as well as a lookup without a
    // result.
    if (!molde) return;
    // Items are placed in list order, each filled right after it is placed.
    for (const MoreGamesGameItemData& game : settings.games)
        molde->Place<MoreGamesGameItemPresenter>(*contentParent)->Setup(game);
}

void MoreGamesTab::Describe(Fields& field) {
    Base::Describe(field);
    field("tabButton", tabButton);
    field("contentParent", contentParent);
}

// Needs gameIcon and gameTitle to be set, as it writes to both without a check.
void MoreGamesGameItemPresenter::Setup(const MoreGamesGameItemData& newGame) {
    game = newGame;
    gameIcon->SetSprite(game.icon);
    gameTitle->SetText(game.title);
}

void MoreGamesGameItemPresenter::OnClick() {
    // Both reports go out before the link is opened, since that may take the player out of the
    // game. A game called "Puzzle" in analytics is sent as "MoreGames:Puzzle".
    Events().Propagate(MoreGameIconClickedEvent(game.gameAnalyticsTitle), this);
    AnalyticsManager::SendEvent(Fact("MoreGames:" + game.gameAnalyticsTitle));
    ServiceLocator::Find<Device>().OpenLink(game.link);
}

void MoreGamesGameItemPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("gameIcon", gameIcon);
    field("gameTitle", gameTitle);
    // Nothing in this class calls OnClick. It is offered under this name, so a new name has to be
    // changed wherever the old one is used.
    field.Call("OnClick", &MoreGamesGameItemPresenter::OnClick);
}

void MoreGamesGameItemData::Describe(Fields& field) {
    field("icon", icon);
    field("title", title);
    field("gameAnalyticsTitle", gameAnalyticsTitle);
    field("link", link);
}
