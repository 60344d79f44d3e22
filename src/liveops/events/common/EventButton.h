#pragma once

#include <string>

#include "foundation/platform/Base.h"
#include "kit/Question.h"
#include "liveops/core/BrisquelEventMetaData.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/menu/MainMenuButtonBoard.h"

// The script on an EventButton's template.
class EventMainMenuButton : public Base {
  public:
    void Setup(Delegate<> newOnClick, Question<TimeSpan> timeLeft, Question<bool> newHasNews);
    void OnClick() { onClick(); }

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<Node> news;  // shown while there is something that the player has not seen
    Question<bool> hasNews;
    Delegate<> onClick;
};

// A live event's button in the main menu. It is removed when its owner is destroyed. Its template adds an icon to
// Moldes/parts/EventButton.
class EventButton : public Living {
  public:
    EventButton(MainMenuButtonSetting place, std::string_view look, const BrisquelEventMetaData& event,
                Delegate<> onClick, Question<bool> hasNews = {});
    // With its own countdown instead of the event's.
    EventButton(MainMenuButtonSetting place, std::string_view look, Question<TimeSpan> timeLeft, Delegate<> onClick,
                Question<bool> hasNews = {});
    ~EventButton() override;
    EventButton(const EventButton&) = delete;

  private:
    void Create(Node& column);

    const std::string id;  // this object's address, so that no other button has it
    const std::string look;
    const Question<TimeSpan> timeLeft;
    const Delegate<> onClick;
    const Question<bool> hasNews;
    Ref<MainMenuButtonBoard> board;
    Ref<Node> shown;
};
