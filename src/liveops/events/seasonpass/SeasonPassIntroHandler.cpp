/*
 * Runs the season's introduction as a main menu task: first the story on the map, then the popup.
 * The menu's turn is handed from Show() through the story's callback to ShowPopup(), and ends only
 * when the popup is set up. The stored `isIntroShown` keeps the task from becoming due again.
 */
#include "liveops/events/seasonpass/SeasonPassIntroHandler.h"

#include "liveops/events/common/Intro.h"
#include "liveops/events/seasonpass/Popup_SeasonPassIntro.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/RewardScenarioPlayer.h"

namespace SeasonPass {

SeasonPassIntroHandler::SeasonPassIntroHandler(const SeasonPassEventMetaData& data, const SeasonPassProfiler& stored,
                                               SeasonPassLobbyHandler& lobby)
    : data(data),
      stored(stored),
      lobby(lobby),
      task(MainMenuTasksPriorities::SeasonPassIntro, {*this, &SeasonPassIntroHandler::IsDue},
           {*this, &SeasonPassIntroHandler::Show}, "SeasonPass_Intro") {}

bool SeasonPassIntroHandler::IsDue() const {
    return !stored.isIntroShown.Get() && !data.IsOver() && !Intro::AreDisabled();
}

void SeasonPassIntroHandler::Show(MenuTurn turn) {
    MapScenarios::PlayOrGoOn(data.introScenario, {*this, [this, turn] { ShowPopup(turn); }});
}

void SeasonPassIntroHandler::ShowPopup(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_SeasonPassIntro& popup) {
        popup.Setup(data.seasonPassTitle, {lobby, &SeasonPassLobbyHandler::OpenLobby});
        // Set only here, not when the story starts, so an introduction that stops before the popup
        // stays due. The lobby sets the same flag when the player sees it.
        stored.isIntroShown.Set(true);
        turn.End();
    };
    OpenPopupAsync<Popup_SeasonPassIntro>(data.Look("Popup_SeasonPassIntro"), {*this, setUp});
}

void SeasonPassIntroHandler::CloseIntro() const {
    if (const Ptr<Popup_SeasonPassIntro> popup = GameManager::Instance()->GetPopup<Popup_SeasonPassIntro>())
        popup->Close();
}

}  // namespace SeasonPass
