/*
 * Connects the season's lobby screen with its menu button, tutorials and lottery message.
 * OpenLobby() is the common way in, also for the button, and gives way to the season's end when
 * that is due. The screen calls back SetUp() to receive the season and OnSeen() for what should
 * follow once the player sees it.
 */
#include "liveops/events/seasonpass/SeasonPassLobbyHandler.h"

#include "foundation/base/StoreFunctionalityManager.h"
#include "foundation/base/TimeScheduler.h"
#include "foundation/platform/DeviceService.h"
#include "liveops/events/seasonpass/Events.h"
#include "liveops/events/seasonpass/SeasonPassBadgeCountUtility.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "liveops/events/seasonpass/SeasonPassTutorial.h"
#include "liveops/events/seasonpass/lobby/State_SeasonPassLobby.h"

namespace SeasonPass {

SeasonPassLobbyHandler::SeasonPassLobbyHandler(SeasonPassEventController& season)
    : season(season),
      screen(season.data.Look("State_SeasonPassLobby"), {*this, &SeasonPassLobbyHandler::SetUp},
             {*this, &SeasonPassLobbyHandler::OnSeen}),
      tutorial(LoadTutorial(season.data.Look("LobbyTutorial"))) {
    PlaceMainMenuButton();
}

void SeasonPassLobbyHandler::PlaceMainMenuButton() {
    // An existing button is kept, so repeated calls are harmless; after RemoveMainMenuButton() a
    // new one is made.
    if (!button)
        button.emplace(MainMenuButtonsSettings::SeasonPass, season.data.Look("MainMenuButton"), season.data,
                       Delegate<>(*this, &SeasonPassLobbyHandler::OpenLobby),
                       Question<bool>(*this, &SeasonPassLobbyHandler::HasNews));
}

void SeasonPassLobbyHandler::OpenLobby() {
    if (season.finishing.IsDue()) return season.finishing.FinishEvent({});
    screen.Open();
    EventManager& events = Events();
    events.Propagate(OnSeasonPassLobbyOpenedEvent(), this);
    if (season.IsGoldenTicketPurchased() && season.steps.AreAllNormalStepsPassed())
        events.Propagate(SeasonPassAllNormalPremiumStepsPassedEvent(), this);
}

void SeasonPassLobbyHandler::OpenLobbyAndPointToStep(SeasonPassStepLocation location) {
    constexpr float PointingDelay = 1;  // seconds, while the lobby opens
    OpenLobby();
    // The lobby is looked up again after the delay, because it may be closed by then, or
    // OpenLobby() may have shown the season's end instead. In both cases nothing is pointed at.
    const auto point = [this, location] {
        if (const Ptr<State_SeasonPassLobby> shown = Shown()) shown->PointToReward(location);
    };
    ServiceLocator::Find<TimeScheduler>().Schedule(PointingDelay, {*this, point});
}

Ptr<State_SeasonPassLobby> SeasonPassLobbyHandler::Shown() const { return screen.Shown(); }

void SeasonPassLobbyHandler::SetUp(State_SeasonPassLobby& opened) { opened.Setup(season); }

void SeasonPassLobbyHandler::OnSeen() {
    // A player who found the lobby by himself needs no introduction, so this also stops the intro
    // task from becoming due.
    season.stored.isIntroShown.Set(true);
    ResetTutorialsOnce(tutorial);
    tutorial.TryStartTutorials();
    const Ptr<State_SeasonPassLobby> shown = Shown();
    // The lottery message waits until the statistics are sent and appears once. Its flag is set
    // only after the message was shown on an open lobby, so otherwise a later visit tries again.
    if (!shown || !season.stored.areStatisticsSent.Get() || season.stored.isLotteryShown.Get()) return;
    shown->ShowParticipatedInLottery();
    season.stored.isLotteryShown.Set(true);
}

// Whether the player has reached a step that he has not seen in the lobby yet.
bool SeasonPassLobbyHandler::HasNews() const {
    // Compares step indexes, not badges: last seen at step 3 and now at 5 is news, while more
    // badges within step 3 are not.
    return SeasonPassBadgeCountUtility::GetPresentationProgressDefinition(season.steps, season.stored).StepIndex <
           SeasonPassBadgeCountUtility::GetProgressDefinition(season.steps, season.badges.EarnedBadgesCount())
               .StepIndex;
}

void SeasonPassLobbyHandler::OpenSocials() const {
    // A season without a link opens nothing.
    if (const std::string link = season.data.socialLink.GetValue(); !link.empty())
        ServiceLocator::Find<Device>().OpenLink(link);
}

}  // namespace SeasonPass
