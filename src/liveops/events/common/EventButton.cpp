#include "liveops/events/common/EventButton.h"

#include <fmt/format.h>

#include "foundation/base/SequentialSortedTaskChain.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "kit/ValueType.h"
#include "liveops/core/LiveOpsLogTag.h"

const Named<EventMainMenuButton, Base> named("EventMainMenuButton");

void EventMainMenuButton::Setup(Delegate<> newOnClick, Question<TimeSpan> timeLeft, Question<bool> newHasNews) {
    onClick = std::move(newOnClick);
    hasNews = std::move(newHasNews);
    remainedTimePresenter->StartTimer(std::move(timeLeft));
    // Tells the menu that the time is up. A menu that has been open for a while would not notice by itself.
    remainedTimePresenter->OnTimerFinished = {*this, [this] { Events().Propagate(LiveOpsAnsweredEvent(), this); }};
}

void EventMainMenuButton::Update() { news->SetActive(hasNews()); }

void EventMainMenuButton::Describe(Fields& field) {
    Base::Describe(field);
    field("remainedTimePresenter", remainedTimePresenter);
    field("news", news);
    field.Call("OnClick", &EventMainMenuButton::OnClick);
}

EventButton::EventButton(MainMenuButtonSetting place, std::string_view look, const BrisquelEventMetaData& event,
                         Delegate<> onClick, Question<bool> hasNews)
    : EventButton(place, look, {event, &BrisquelEventMetaData::GetRemainedTime}, std::move(onClick),
                  std::move(hasNews)) {}

EventButton::EventButton(MainMenuButtonSetting place, std::string_view look, Question<TimeSpan> timeLeft,
                         Delegate<> onClick, Question<bool> hasNews)
    : id(fmt::format("{}", fmt::ptr(this))),
      look(look),
      timeLeft(std::move(timeLeft)),
      onClick(std::move(onClick)),
      hasNews(std::move(hasNews)),
      board(ServiceLocator::Find<MainMenuButtonBoard>()) {
    board->RegisterButton(id, place, {*this, &EventButton::Create});
}

EventButton::~EventButton() {
    if (board) board->UnregisterButton(id);
    if (shown) shown->Destroy();
}

// Takes the button's place in the column at once, so that the order does not depend on which template arrives first.
void EventButton::Create(Node& column) {
    if (shown) shown->Destroy();
    shown = column.AddChild("eventButton");
    const auto setUp = [this](Node& button) { button.Find<EventMainMenuButton>()->Setup(onClick, timeLeft, hasNews); };
    const auto remove = [this, place = shown] {
        if (!place) return;  // the menu has closed meanwhile
        DebugPro::LogError<LiveOpsLogTag>(fmt::format("Couldn't load the main menu button {}", look));
        place->Destroy();
    };
    ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync(look, *shown, {*this, setUp}, {*this, remove});
}
