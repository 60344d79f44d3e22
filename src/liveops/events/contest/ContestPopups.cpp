/*
 * Fills a contest's popups from its data and passes the player's choice on through delegates. Each
 * Setup has to run before the player can tap anything, because the buttons call the delegates that
 * it stores. The popups decide nothing themselves: whoever opened them learns of a start, a
 * confirmation or a putting off, and acts on it.
 */
#include "liveops/events/contest/ContestPopups.h"

#include <fmt/format.h>

#include "kit/ValueType.h"
#include "liveops/events/contest/ContestEventController.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/rewards/Popup_RewardBubble.h"

namespace Contest {

const Named<Popup_ContestIntro, GameState> namedIntro("Popup_ContestIntro");
const Named<Popup_ContestInfo, GameState> namedInfo("Popup_ContestInfo");
const Named<Popup_ContestFinish, GameState> namedFinish("Popup_ContestFinish");
const Named<ContestTip, Base> namedTip("ContestTip");

void Popup_ContestIntro::Setup(const ContestEventController& contest, Delegate<> newOnStart) {
    onStart = std::move(newOnStart);
    // The timer gets the method itself and not a number of seconds, so the remaining time still
    // comes from the contest.
    remainedTimePresenter->StartTimer({contest, &ContestEventController::GetRemainedTime});
    titleText->SetText(contest.Data().title.GetValue());
    descriptionText->SetText(contest.Data().intro.introDescription.GetValue());
}

void Popup_ContestIntro::Describe(Fields& field) {
    GameState::Describe(field);
    field("remainedTimePresenter", remainedTimePresenter);
    field("titleText", titleText);
    field("descriptionText", descriptionText);
    field.Call("OnStartClick", &Popup_ContestIntro::OnStartClick);
}

void Popup_ContestInfo::Setup(const ContestEventController& contest) {
    const ContestEventMetaData& data = contest.Data();
    // The key begins with the contest's name, so each contest needs its own text: for "TeamBox" it
    // is "TeamBox/Message/ServerUpdateRate", filled with the minutes.
    serverUpdateRateText->SetText(
        Localized(fmt::format("{}/Message/ServerUpdateRate", data.Rules().name), data.ServerUpdateRateInMinutes()));
}

void Popup_ContestInfo::Describe(Fields& field) {
    GameState::Describe(field);
    field("serverUpdateRateText", serverUpdateRateText);
}

void Popup_ContestFinish::Setup(const ContestEventController& contest, Delegate<> newOnConfirm,
                                Delegate<> newOnPutOff) {
    onConfirm = std::move(newOnConfirm);
    onPutOff = std::move(newOnPutOff);
    titleText->SetText(contest.Data().title.GetValue());
    descriptionText->SetText(contest.Data().finishDescription.GetValue());
}

void Popup_ContestFinish::Back() {
    // The putting off is reported while the popup is still open. Confirming does not pass through
    // here, so it never counts as putting off.
    onPutOff();
    Close();
}

void Popup_ContestFinish::Describe(Fields& field) {
    GameState::Describe(field);
    field("titleText", titleText);
    field("descriptionText", descriptionText);
    field.Call("OnConfirmClick", &Popup_ContestFinish::OnConfirmClick);
}

void ContestTip::OnClick() {
    // If no bubble comes back, the tap has no further effect.
    if (const auto bubble = GameManager::Instance()->OpenPopup<Popup_RewardBubble>(GetNode(), Localized(term)))
        bubble->LetTouchesThrough(GetNode());
}

void ContestTip::Describe(Fields& field) {
    Base::Describe(field);
    field("term", term);
    field.Call("OnClick", &ContestTip::OnClick);
}

}  // namespace Contest
