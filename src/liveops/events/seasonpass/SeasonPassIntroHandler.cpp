#include "liveops/events/seasonpass/SeasonPassIntroHandler.h"

#include "liveops/events/seasonpass/Popup_SeasonPassIntro.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardScenarioPlayer.h"

namespace SeasonPass {

SeasonPassIntroHandler::SeasonPassIntroHandler(SeasonPassEventController& season)
    : season(season),
      task(MainMenuTasksPriorities::SeasonPassIntro, {*this, &SeasonPassIntroHandler::IsDue},
           {*this, &SeasonPassIntroHandler::Show}, "SeasonPass_Intro") {}

bool SeasonPassIntroHandler::IsDue() const { return !season.stored.isIntroShown.Get() && !season.data.IsOver(); }

void SeasonPassIntroHandler::Show(MenuTurn turn) {
    const ResourceScenarioConfig& story = season.data.introScenario;
    if (story.resourcePath.empty() || !ServiceLocator::Has<MapScenarios>()) return ShowPopup(turn);
    ServiceLocator::Find<MapScenarios>().PlayScenario(story, {*this, [this, turn] { ShowPopup(turn); }}, false);
}

void SeasonPassIntroHandler::ShowPopup(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_SeasonPassIntro& popup) {
        popup.Setup(season.data.seasonPassTitle, {season.lobby, &SeasonPassLobbyHandler::OpenLobby});
        season.stored.isIntroShown.Set(true);
        turn.End();
    };
    OpenPopupAsync<Popup_SeasonPassIntro>(season.Look("Popup_SeasonPassIntro"), {*this, setUp});
}

void SeasonPassIntroHandler::CloseIntro() const {
    if (const Ptr<Popup_SeasonPassIntro> popup = GameManager::Instance()->GetPopup<Popup_SeasonPassIntro>())
        popup->Close();
}

}  // namespace SeasonPass
