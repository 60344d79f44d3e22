/*
 * Fills the invitation to a stage with the title, banner, text and time of the race, and opens
 * matchmaking on a click. Two conditions act on the play button separately: CanStart() decides
 * whether it can be pressed, and the connection decides whether it is there at all. Both are
 * checked once in Setup() and again when the timer or the server reports a change.
 */
#include "liveops/events/racing/Popup_RacingStartNewStage.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "liveops/events/racing/RacingEventController.h"
#include "shell/framework/Localization.h"

namespace Racing {

const Named<Popup_RacingStartNewStage, GameState> named("Popup_RacingStartNewStage");

void Popup_RacingStartNewStage::Setup(RacingEventController& newRace, StageOffer newOffer) {
    race = newRace;
    offer = newOffer;
    title->SetText(race->data.racingTitle.GetValue());
    if (!stageBanners.empty())
        banner->SetSprite(stageBanners[std::min(std::size_t(race->stages.NextIndex()), stageBanners.size() - 1)]);
    const std::string& term = offer == StageOffer::AfterLose   ? loseTerm
                              : offer == StageOffer::NextStage ? newStageTerm
                                                               : introTerm;
    description->SetText(Localized(term, race->stages.NextGoal()));
    // The handlers are set before the timer starts, so that an end reported right at the start
    // would not be missed.
    timer->OnTimerFinished = {*this, [this] { playButton->SetInteractable(race->stages.CanStart()); }};
    timer->OnTimerResumed = timer->OnTimerFinished;
    timer->StartTimer({race->stages, &RacingStageHandler::GetRemainedTime});
    playButton->SetInteractable(race->stages.CanStart());
    connectionChanged = race->stages.server.OnConnectionChanged.Connect(*this, &Popup_RacingStartNewStage::Show);
    // The signal tells only of later changes, so the present state has to be shown by hand.
    Show(race->stages.server.IsConnected());
}

void Popup_RacingStartNewStage::Show(bool isConnected) {
    // The title and banner stay visible without a connection.
    for (Node* node : {&description->GetNode(), &timer->GetNode(), &playButton->GetNode()})
        node->SetActive(isConnected);
    connectionSceneNode->SetActive(!isConnected);
}

void Popup_RacingStartNewStage::OnPlayClick() { race->lobby.OpenMatchMaking(); }

void Popup_RacingStartNewStage::Describe(Fields& field) {
    GameState::Describe(field);
    field("introTerm", introTerm);
    field("newStageTerm", newStageTerm);
    field("loseTerm", loseTerm);
    field("banner", banner);
    field("stageBanners", stageBanners);
    field("title", title);
    field("description", description);
    field("timer", timer);
    field("playButton", playButton);
    field("connectionSceneNode", connectionSceneNode);
    field.Call("OnPlayClick", &Popup_RacingStartNewStage::OnPlayClick);
}

}  // namespace Racing
