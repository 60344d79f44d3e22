#pragma once

#include <vector>

#include "foundation/base/EventManager.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"
#include "shell/framework/LocalText.h"

struct MoreGameIconClickedEvent : GameEvent {
    explicit MoreGameIconClickedEvent(std::string title) : GameTitle(std::move(title)) {}
    const std::string GameTitle;  // as analytics call it
};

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
    MoreGamesGameItemData game;
};

// The settings' page with the maker's other games. Without any its tab is hidden.
class MoreGamesTab : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    Ref<Node> tabButton;
    Ref<Node> contentParent;
};
