/*
 * Holds the state of a running win streak event and connects it with the menu, the level popups,
 * the board and analytics. The data name a look, the look supplies the steps, and the stored wins
 * select one of them. The event listeners at the end then bring that step onto the hooks and into
 * new levels.
 */
#pragma once

#include "board/mechanics/GameplayInitializer.h"
#include "board/view/screen/RewardLossWarning.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/common/RunOfWins.h"
#include "liveops/events/winstreak/WinStreakAnalytics.h"
#include "liveops/events/winstreak/WinStreakLook.h"
#include "liveops/events/winstreak/WinStreakProfiler.h"
#include "ui/level/Popup_LevelInfo.h"
#include "ui/level/Popup_WinBase.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace WinStreak {

// The more levels the player wins in a row, the more special pieces the next one begins with.
class WinStreakEventController : public Living {
    using Streak = WinStreakEventController;

  public:
    explicit WinStreakEventController(const WinStreakEventMetaData& data);
    static Standing StandingOf(const WinStreakEventMetaData&) { return Standing::Playing; }

    const WinStreakEventMetaData& Data() const { return data; }
    const WinStreakProfiler& Stored() const { return stored; }
    const WinStreakLook& Look() const { return look; }
    const std::vector<WinStreakStep>& Steps() const { return steps; }
    // Turns an index into a number: before the first step -1 becomes 0, so nothing is at stake,
    // and index 1 means two steps. Once the event is over, nothing is at stake either.
    int StepsAtStake() const { return data.IsOver() ? 0 : StepReachedWith(run.AtStake()) + 1; }
    int WinsCount() const { return run.Get(); }
    int CurrentStepIndex() const { return StepReachedWith(run.Get()); }  // -1 before the first

    void OpenWinStreakPopup() { Show(AfterConfirm::Close, {}); }

  private:
    enum class AfterConfirm { Close, OpenLevelInfo };

    int StepReachedWith(int wins) const;
    void ShowStepAtStake(Node& sign, int atStake);
    // An introduction leads on to the level's information when confirmed, while a popup opened
    // from a hook just closes.
    void Introduce(MenuTurn turn) { Show(AfterConfirm::OpenLevelInfo, std::move(turn)); }
    void Show(AfterConfirm afterConfirm, MenuTurn turn);
    void HangOn(HookContainer& hooks);
    void OnLevelInfoOpened(const PopupLevelInfoOpenedEvent& opened) {
        HangOn(opened.levelInfoPopup.GetHookContainer());
    }
    void OnWinOpened(const PopupWinOpenedEvent& opened) { HangOn(opened.winPopup.GetHookContainer()); }
    void PlaceTiles();

    // The order of these members matters, since they are initialised from top to bottom: the look
    // needs the data, the steps need the look, and the run needs the stored wins. The data are
    // held by reference and must outlive the controller.
    const WinStreakEventMetaData& data;
    const WinStreakLook& look{WinStreakLook::Find(data.winStreakFactoryType)};
    const std::vector<WinStreakStep> steps{look.ReadSteps()};
    const WinStreakProfiler stored{data};

    RunOfWins run;
    RewardLossWarning warning;
    // The key comes from the look and not from the event's id, so each look is introduced once.
    Intro intro{MainMenuTasksPriorities::WinStreakIntro,
                Often::Once(std::string("Win_Streak_").append(look.introShownKey)),
                {*this, &Streak::Introduce}};
    WinStreakGeneralAnalyticsHandler generalAnalytics{*this};
    WinStreakSpecificLevelEntriesAnalyticsHandler levelAnalytics;
    Hears<PopupLevelInfoOpenedEvent> levelInfoOpened{*this, &Streak::OnLevelInfoOpened};
    Hears<PopupWinOpenedEvent> winOpened{*this, &Streak::OnWinOpened};
    Hears<GameplayInitializationFinishedEvent> levelMade{*this, &Streak::PlaceTiles};
};

}  // namespace WinStreak
