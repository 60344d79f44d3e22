#pragma once

#include "board/engine/Events.h"
#include "board/view/screen/GameplayState.h"
#include "foundation/base/Hears.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "shell/framework/GameManager.h"
#include "ui/transitions/GameTransitionManager.h"

// A level that a feature plays from its own lobby, on a board of its own choice. All ways out lead back there:
//
//     class KartingGameplayState : public EventLevel {
//       public:
//         bool Setup(Karting& newKarting, BoardConfig& board, int index);  // stores the first, and calls the base's
//         …
//     };
//     EventLevel::Open<KartingGameplayState>("liveops/karting/KartingGameplayState", {*this, &Karting::SetUpLevel});
//
// It costs a life, and offers no further try once it is lost, unless its kind says otherwise.
class EventLevel : public GameplayState {
  public:
    // Once its template is there. `setUp` answers what the level's Setup does; where it cannot be played, the player
    // comes to the map.
    template <class Level>
    static void Open(std::string_view look, Question<bool, Level&> setUp) {
        const auto show = [path = std::string(look), setUp] {
            const Ptr<Level> level = GameManager::Instance()->GoToStateByResourcesPath<Level>(path);
            return level && setUp(*level);
        };
        OpenOnceLoaded(look, show);
    }

    void HandleRewardDoubling(int addedScore) override;  // more coins

  protected:
    virtual void GoBack() = 0;  // to the lobby

    virtual void OnWinBegun() {}      // its goals are reached; the game may end while its coins are still counted
    virtual void OnWon(int score) {}  // they are; what it brings is the player's before a popup shows it
    virtual void OnLost() {}          // each time; he may still continue
    // Tells when the player has left the popup, and also when there is none.
    virtual void OpenWinPopup(int score, Delegate<> onLeft) = 0;
    void OpenPopupWin(std::string_view look, int score, Delegate<> onLeft);  // for that: a Popup_Win of a look
    virtual Ptr<Popup_GameOver> OpenGameOverPopup();
    virtual int TriesLeft() const { return 0; }  // offered with a lost level

    std::unique_ptr<LifeConsumer> CreateLifeConsumer() override;
    void PreSetup(BoardConfig&, int) override {}
    void PostSetup(GameplayController&, BoardConfig&, int) override {}
    void ReloadLevel() override { GoBack(); }
    void OnAborted() override { GoBack(); }

  private:
    static void OpenOnceLoaded(std::string_view look, std::function<bool()> show);
    void OnLevelEnded(const LevelEndedEvent& ended) {
        if (ended.result == LevelResult::Win) OnWinBegun();
    }
    void HandleInternalPreGameEnding(LevelResult result, Ptr<StopConditinon> losingCause, int score) final;

    Hears<LevelEndedEvent> levelEnded{*this, &EventLevel::OnLevelEnded};
};
