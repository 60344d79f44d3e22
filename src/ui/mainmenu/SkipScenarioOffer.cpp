#include "ui/mainmenu/SkipScenarioOffer.h"

#include "kit/ValueType.h"
#include "map/SkipScenarioController.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/popups/Popup_ConfirmBox.h"

const Named<Popup_SkipScenario, GameState> named("Popup_SkipScenario");

namespace {
SkipScenarioController& Controller() { return ServiceLocator::Find<SkipScenarioController>(); }
}  // namespace

void Popup_SkipScenario::Setup(Delegate<Answer> newOnAnswer) { onAnswer = std::move(newOnAnswer); }

void Popup_SkipScenario::Tell(Answer answer) {
    GameState::Back();
    onAnswer(answer);
}

void Popup_SkipScenario::Describe(Fields& field) {
    GameState::Describe(field);
    field.Call("SkipScenarios", &Popup_SkipScenario::SkipScenarios);
    field.Call("RejectSkipOffer", &Popup_SkipScenario::RejectSkipOffer);
}

SkipScenarioOffer::SkipScenarioOffer()
    : offer(MainMenuTasksPriorities::SkipScenarioTask, {*this, &SkipScenarioOffer::IsDue},
            {*this, &SkipScenarioOffer::Show}, "SkipScenarioTask"),
      finished(MainMenuTasksPriorities::SkipScenarioFinishedTask, {*this, [this] { return hasSkipped; }},
               {*this, &SkipScenarioOffer::TellOfSuccess}, "SkipScenarioFinishedTask") {}

bool SkipScenarioOffer::IsDue() const {
    return ServiceLocator::Has<SkipScenarioController>() && Controller().IsProperTimeToSkipScenario();
}

void SkipScenarioOffer::Show(MenuTurn turn) {
    const auto onAnswer = [this, turn](Popup_SkipScenario::Answer answer) { OnAnswer(turn, answer); };
    GameManager::Instance()->OpenPopup<Popup_SkipScenario>(Delegate<Popup_SkipScenario::Answer>(*this, onAnswer));
}

void SkipScenarioOffer::OnAnswer(MenuTurn turn, Popup_SkipScenario::Answer answer) {
    if (answer == Popup_SkipScenario::Answer::Reject) {
        Controller().RejectSkipOffer();
        return turn.GoOn();
    }
    turn.End();
    if (answer == Popup_SkipScenario::Answer::Skip) Skip();
}

// Restoring much of the town takes a moment, so the wait box is drawn first.
void SkipScenarioOffer::Skip() {
    GameManager::Instance()->ClosePopup(true);
    waiting.BegingWaiting();
    const auto skip = [this] {
        waiting.CloseWaiting();
        Controller().SkipScenarioWithStackedStars({*this, [this] { hasSkipped = true; }});
    };
    ServiceLocator::Find<TimeScheduler>().Schedule(0.01f, {*this, skip});
}

void SkipScenarioOffer::TellOfSuccess(MenuTurn turn) {
    hasSkipped = false;
    const Popup_ConfirmBox::ConfirmPopupTexts texts{Localized("Message/SkipScenario/Success"),
                                                    Localized("UI/General/Nice")};
    GameManager::Instance()->OpenPopup<Popup_ConfirmBox>(texts, true,
                                                         Delegate<bool>(*this, [turn](bool) { turn.GoOn(); }));
}
