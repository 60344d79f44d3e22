/*
 * Fills in the quest's message and lets the player join while the quest can start; the click joins
 * and then closes the popup. Setup must come before a click, as it stores the quest.
 */
#include "liveops/events/swampquest/Popup_SwampIntro.h"

#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "liveops/events/swampquest/SwampQuestEventController.h"
#include "shell/framework/Localization.h"

namespace SwampQuest {

const Named<Popup_SwampIntro, GameState> named("Popup_SwampIntro");

void Popup_SwampIntro::Setup(SwampQuestEventController& newQuest) {
    quest = newQuest;
    const SwampQuestEventCompetitionConfig& config = quest->Data().swampQuestCompetitionCompetitionConfig;
    messageText->SetText(
        Localized("SwampQuest/Intro/Message", config.stepsCount, GroupedText(std::int64_t{config.totalPrize})));
    // Set before the timer starts, so that a call made at the start is not missed. The end of the
    // time can change the answer of CanStart, so it is asked again.
    remainedTimePresenter->OnTimerFinished = {*this, [this] { mainMenuButton->SetInteractable(quest->CanStart()); }};
    remainedTimePresenter->OnTimerResumed = remainedTimePresenter->OnTimerFinished;
    remainedTimePresenter->StartTimer({quest->Data(), &BrisquelEventMetaData::GetRemainedTime});
    // Sets the button's first state, without waiting for one of the timer's calls.
    mainMenuButton->SetInteractable(quest->CanStart());
}

void Popup_SwampIntro::EnterToMainMenuPopUp() {
    quest->Join();
    Close();
}

void Popup_SwampIntro::Describe(Fields& field) {
    GameState::Describe(field);
    field("remainedTimePresenter", remainedTimePresenter);
    field("messageText", messageText);
    field("mainMenuButton", mainMenuButton);
    field.Call("EnterToMainMenuPopUp", &Popup_SwampIntro::EnterToMainMenuPopUp);
}

}  // namespace SwampQuest
