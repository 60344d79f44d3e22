#pragma once

#include <optional>

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "liveops/core/BrisquelEventMetaData.h"
#include "ui/menu/EventProgressHudElement.h"
#include "ui/menu/MainMenu.h"

namespace Collection {

// Shows a collection's progress below the counters of the main menu, for as long as its owner exists.
class CollectionBar : public Living {
  public:
    // `showSeen` fills the bar with the progress that the player has already seen.
    CollectionBar(std::string look, const BrisquelEventMetaData& event, Delegate<EventProgressHudElement&> showSeen,
                  Delegate<> onClick);
    ~CollectionBar() override;
    CollectionBar(const CollectionBar&) = delete;

    // `newOnPlayed` is called even if there is no bar, but not if another menu opens first.
    void Play(const StagedEventProgressData& progress, Delegate<> newOnPlayed);

  private:
    void OnMenuOpened(const MainMenuOpenEvent& opened);
    void AddTo(const MainMenu& menu);
    void SetUp(Node& placed);
    void Fail();
    void OnPlayed() { std::exchange(onPlayed, {})(); }

    const std::string look;
    const BrisquelEventMetaData& event;
    const Delegate<EventProgressHudElement&> showSeen;
    const Delegate<> onClick;
    Ref<Node> place;  // taken before the bar is loaded, so that several bars keep their order
    Ref<EventProgressHudElement> bar;
    std::optional<StagedEventProgressData> waiting;  // until the bar is loaded
    Delegate<> onPlayed;
    Hears<MainMenuOpenEvent> menuOpened{*this, &CollectionBar::OnMenuOpened};
};

}  // namespace Collection
