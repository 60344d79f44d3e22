/*
 * Shows the steps of a win streak with the wins made so far, and may lead on to the next level.
 * WinStreakPopup::Setup pairs the step presenters under the trail with the controller's steps by
 * index, and tells each pair whether the step is reached and whether it is the current one. The
 * choice made in Setup about the level's information is kept until the player confirms.
 */
#include "liveops/events/winstreak/WinStreakPopup.h"

#include <fmt/format.h>

#include "kit/ValueType.h"
#include "liveops/events/winstreak/WinStreakEventController.h"
#include "liveops/events/winstreak/WinStreakLiveOpsLogTag.h"
#include "shell/framework/Localization.h"
#include "ui/level/LevelInfoOpener.h"
#include "ui/menu/MainMenu.h"

namespace WinStreak {

const Named<WinStreakPopup, GameState> namedPopup("WinStreakPopup");
const Named<WinStreakPopupStepPresenter, Base> namedStep("WinStreakPopupStepPresenter");

void WinStreakPopupStepPresenter::Setup(const WinStreakStep& step, bool isReached, bool isCurrent) {
    openedVisuals->SetActive(isReached);
    notOpenedVisuals->SetActive(!isReached);
    currentVisuals->SetActive(isCurrent);
    // The pieces are hidden just for a step that is reached, no longer current and marked as empty
    // once passed. With steps at 1, 3 and 5 wins and 4 wins made, that can be the first one.
    tilesContainer->SetActive(isCurrent || !isReached || !isEmptyOncePassed);
    tilesPack->Setup(step.Tiles());
    neededWinsText->SetText(Localized("WinStreak/Popup/Wins", step.neededWinsCount));
}

void WinStreakPopupStepPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("openedVisuals", openedVisuals);
    field("notOpenedVisuals", notOpenedVisuals);
    field("currentVisuals", currentVisuals);
    field("tilesContainer", tilesContainer);
    field("tilesPack", tilesPack);
    field("neededWinsText", neededWinsText);
    field("isEmptyOncePassed", isEmptyOncePassed);
}

void WinStreakPopup::Setup(const WinStreakEventController& streak, bool newOpenLevelInfoOnConfirm) {
    openLevelInfoOnConfirm = newOpenLevelInfoOnConfirm;
    remainedTimePresenter->StartTimer({streak.Data(), &WinStreakEventMetaData::GetRemainedTime});
    const auto& steps = streak.Steps();
    const auto presenters = trail->FindAll<WinStreakPopupStepPresenter>();
    // A mismatch is logged, but the popup still opens: spare presenters are hidden below, and
    // spare steps aren't shown.
    if (presenters.size() != steps.size())
        DebugPro::LogError<WinStreakLiveOpsLogTag>(
            fmt::format("{} popup expect {} steps however received steps count is {}.", GetNode().Name(),
                        presenters.size(), steps.size()));
    const int current = streak.CurrentStepIndex();
    for (std::size_t i = 0; i < presenters.size(); ++i)
        if (i < steps.size())
            presenters[i]->Setup(steps[i], steps[i].neededWinsCount <= streak.WinsCount(), int(i) == current);
        else
            presenters[i]->SetVisible(false);
    // Three wins show the prints 0 to 2. A look may do without prints.
    if (footPrints)
        for (Node& print : footPrints->Children()) print.SetActive(int(print.Index()) < streak.WinsCount());
}

void WinStreakPopup::OnConfirmClick() {
    // Read before Close, so that nothing of the popup is needed once it is closed.
    const bool isLevelNext = openLevelInfoOnConfirm;
    Close();
    const Ptr<MainMenu> menu = MainMenu::Instance();
    if (isLevelNext && menu) LevelInfoOpener::TryToOpenLevelInfo({*menu, &MainMenu::UpdateGui});
}

void WinStreakPopup::Describe(Fields& field) {
    GameState::Describe(field);
    field("remainedTimePresenter", remainedTimePresenter);
    field("trail", trail);
    field("footPrints", footPrints, {.optional = true});
    field.Call("OnConfirmClick", &WinStreakPopup::OnConfirmClick);
}

}  // namespace WinStreak
