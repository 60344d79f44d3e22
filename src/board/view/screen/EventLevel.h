#pragma once

#include "board/view/screen/GameplayState.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "shell/framework/GameManager.h"
#include "ui/transitions/GameTransitionManager.h"

// A level that a feature plays from its own lobby, on a board of its own choice. All ways out lead back there:
//
//     class KartingGameplayState : public EventLevel {
//       public:
//         bool Setup(Karting& newKarting, BoardConfig& board, int index);  // stores newKarting, calls the base's Setup
//         …
//     };
//     EventLevel::Open<KartingGameplayState>("liveops/karting/KartingGameplayState", {*this, &Karting::SetUpLevel});
//
// It costs a life, and a lost level offers no further try, unless a derived class says otherwise.
class EventLevel : public GameplayState {
  public:
    // Opens the level once its template is loaded. `setUp` returns what the level's Setup returns. If the level cannot
    // be played, the player goes to the map.
    template <class Level>
    static void Open(std::string_view look, Question<bool, Level&> setUp) {
        const auto show = [path = std::string(look), setUp] {
            const Ptr<Level> level = GameManager::Instance()->GoToStateByResourcesPath<Level>(path);
            return level && setUp(*level);
        };
        OpenOnceLoaded(look, show);
    }

    void HandleRewardDoubling(int addedScore) override;  // pays more coins

  protected:
    virtual void GoBack() = 0;  // to the lobby

    virtual void OnWon(int score) {}  // its coins are counted; give them here, before a popup shows them
    virtual void OnLost() {}          // after each loss; the player may still continue
    // Calls `onLeft` when the player has left the popup, and also if there is none.
    virtual void OpenWinPopup(int score, Delegate<> onLeft) = 0;
    void OpenPopupWin(std::string_view look, int score, Delegate<> onLeft);  // for OpenWinPopup; opens a Popup_Win
    virtual Ptr<Popup_GameOver> OpenGameOverPopup();
    virtual int TriesLeft() const { return 0; }  // offered with a lost level

    std::unique_ptr<LifeConsumer> CreateLifeConsumer() override;
    void PreSetup(BoardConfig&, int) override {}
    void PostSetup(GameplayController&, BoardConfig&, int) override {}
    void ReloadLevel() override { GoBack(); }
    void OnAborted() override { GoBack(); }

  private:
    static void OpenOnceLoaded(std::string_view look, std::function<bool()> show);
    void HandleInternalPreGameEnding(LevelResult result, Ptr<StopConditinon> losingCause, int score) final;
};
