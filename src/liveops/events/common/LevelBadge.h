#pragma once

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "kit/Question.h"
#include "ui/level/Popup_LevelInfo.h"

// A badge that an event shows with each level: how much there is to win or to lose. `howMuch` is asked each time; there
// is no badge if it returns 0.
//
//     LevelBadge badge{LevelBadge::On::LevelInfo, Look("LevelInfoBadge"), {run, &RunOfWins::Get},
//                      {*this, &Race::ShowRun}};
class LevelBadge : public Living {
  public:
    enum class On { LevelInfo, Board };  // among the hooks of the popup, or beside the board

    // `show` fills in the template `look`, which must be a HookItem if it hangs on the popup.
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
