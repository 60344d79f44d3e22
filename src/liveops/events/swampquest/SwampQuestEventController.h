#pragma once

#include "board/view/screen/RewardLossWarning.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/EventScreen.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/common/LevelFate.h"
#include "liveops/events/swampquest/SwampQuestCompetitionHandler.h"
#include "liveops/events/swampquest/SwampQuestProfiler.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace SwampQuest {

class State_SwampQuestLobby;

// Each level won in a row takes the player one stone further across a swamp, while others fall into the water. If he
// gets across, he has a share of the prize, and the event is over for him. If he gives up a level, he has lost the run,
// but may begin another.
class SwampQuestEventController : public Living {
    using Quest = SwampQuestEventController;

  public:
    explicit SwampQuestEventController(const SwampQuestEventMetaData& data);
    static Standing StandingOf(const SwampQuestEventMetaData& data);

    const SwampQuestEventMetaData& Data() const { return data; }
    const SwampQuestCompetitionHandler& Competition() const { return competition; }

    bool CanStart() const { return !competition.HasCompetition() && !data.IsOver() && !stored.isPrizeGiven.Get(); }
    void Join();                 // shows how the others join, and then starts the run
    void StartCompetitionRun();  // and opens the lobby, even if the run has already started
    void EndLostRun();           // once the player has seen it
    void ClaimPrize(Delegate<> onShown);
    int StonesAtStake() const;  // in the running level

    // For developers: as if a level had been won, or given up.
    void Debug_WinStep();
    void Debug_LoseStep();

  private:
    void CountWin();
    void EndRunIfAcross();
    void LoseRun();

    void OpenEntryPoint();
    void OpenIntro(MenuTurn turn);
    void PlayStory(MenuTurn turn);
    bool IsNewRunDue() const { return isNewRunOffered && CanStart(); }

    bool HasNews() const { return stored.PendingState() != SwampQuestOpenLobbyState::None; }
    bool IsLobbyDue() const;
    void OpenLobby(MenuTurn turn);
    void SetUpLobby(State_SwampQuestLobby& opened);

    const SwampQuestEventMetaData& data;
    const SwampQuestProfiler stored{data};
    const SwampQuestCompetitionHandler competition{stored.key, data.swampQuestCompetitionCompetitionConfig};
    bool isNewRunOffered = false;  // after a loss, until the next start of the game
    bool wasNewsShown = false;     // the lobby opens by itself only once for each piece of news

    LevelFate level{{.won = {*this, &Quest::CountWin}, .givenUp = {*this, &Quest::LoseRun}}};
    RewardLossWarning warning{{.priority = RewardLossWarningsPriorities::SwampQuest,
                               .atStake = {*this, &Quest::StonesAtStake},
                               .look = "liveops/swampquest/RewardLoss"}};
    EventScreen<State_SwampQuestLobby> lobby{"liveops/swampquest/State_SwampQuestLobby", {*this, &Quest::SetUpLobby}};
    MenuTask lobbyTask{
        MainMenuTasksPriorities::SwampQuestLobbyTask, {*this, &Quest::IsLobbyDue}, {*this, &Quest::OpenLobby}};
    Intro intro{MainMenuTasksPriorities::SwampQuestIntroTask,
                Often::Once(stored.key + "_SwampQuest_Is_Intro_Shown"),
                {*this, &Quest::PlayStory}};
    MenuTask newRunTask{
        MainMenuTasksPriorities::SwampQuestIntroTask, {*this, &Quest::IsNewRunDue}, {*this, &Quest::OpenIntro}};
    EventButton button{MainMenuButtonsSettings::SwampQuest,
                       "liveops/swampquest/MainMenuButton",
                       data,
                       {*this, &Quest::OpenEntryPoint},
                       {*this, &Quest::HasNews}};
};

}  // namespace SwampQuest
