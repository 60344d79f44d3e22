#pragma once

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "kit/Question.h"
#include "ui/level/Popup_LevelInfo.h"

// A badge that an event shows with each level: what there is to win or to lose. How much that is, is asked each time;
// for 0 there is none.
//
//     LevelBadge badge{LevelBadge::On::LevelInfo, Look("LevelInfoBadge"), {run, &RunOfWins::Get}, {*this, &ShowRun}};
class LevelBadge : public Living {
  public:
    enum class On { LevelInfo, Board };  // among the hooks of the popup, or beside the board

    // `show` fills in the look's template, which on a popup is a HookItem.
    LevelBadge(On place, std::string look, Question<int> howMuch, Delegate<Node&, int> show);

  private:
    void OnLevelInfoOpened(const PopupLevelInfoOpenedEvent& opened);
    void OnLevelStarted(const LevelStartedEvent& started);

    const On place;
    const std::string look;
    const Question<int> howMuch;
    const Delegate<Node&, int> show;
    Hears<PopupLevelInfoOpenedEvent> levelInfoOpened{*this, &LevelBadge::OnLevelInfoOpened};
    Hears<LevelStartedEvent> levelStarted{*this, &LevelBadge::OnLevelStarted};
};
