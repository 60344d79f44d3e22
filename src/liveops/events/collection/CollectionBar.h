#pragma once

#include <optional>

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "liveops/core/BrisquelEventMetaData.h"
#include "ui/menu/EventProgressHudElement.h"
#include "ui/menu/MainMenu.h"

namespace Collection {

// A collection's progress below the counters of the main menu, which it leaves with its owner.
class CollectionBar : public Living {
  public:
    // `showSeen` fills it in with what the player knows already.
    CollectionBar(std::string look, const BrisquelEventMetaData& event, Delegate<EventProgressHudElement&> showSeen,
                  Delegate<> onClick);
    ~CollectionBar() override;
    CollectionBar(const CollectionBar&) = delete;

    // The call also comes when there is no bar. It is dropped with the menu.
    void Play(const StagedEventProgressData& progress, Delegate<> newOnPlayed);

  private:
    void OnMenuOpened(const MainMenuOpenEvent& opened);
    void Enter(const MainMenu& menu);
    void SetUp(Node& placed);
    void Fail();
    void OnPlayed() { std::exchange(onPlayed, {})(); }

    const std::string look;
    const BrisquelEventMetaData& event;
    const Delegate<EventProgressHudElement&> showSeen;
    const Delegate<> onClick;
    Ref<Node> place;  // taken at once, so that bars keep their order
    Ref<EventProgressHudElement> bar;
    std::optional<StagedEventProgressData> waiting;  // for the bar
    Delegate<> onPlayed;
    Hears<MainMenuOpenEvent> menuOpened{*this, &CollectionBar::OnMenuOpened};
};

}  // namespace Collection
