#pragma once

#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/EventButton.h"
#include "liveops/events/common/Intro.h"
#include "liveops/events/joker/JokerProfiler.h"
#include "liveops/events/joker/JokerStageHandler.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/tutorial/ExternalTutorialManager.h"

namespace Joker {

class Popup_JokerMain;

enum class JokerPlay {
    NotStarted = 0,
    Picking = 1,        // the player may open a box, or leave with what he has found
    JokerRevealed = 2,  // all is lost unless he pays to go on
    GrandPrizeWon = 3,  // he has all rewards already; they only have to be shown
    Over = 4,
};

// What came out when a box was opened.
struct OpenedBoxes {
    Ref<const Reward> found;  // none: the joker
    std::vector<Ref<const Reward>> others;
};

// Three of the four boxes hold rewards, and one holds the joker, who takes everything that was found so far. Each
// reward leads one step up, and the final prize waits after the last step. The player may leave earlier with what he
// has found.
class JokerEventController : public Living {
    using Event = JokerEventController;

  public:
    explicit JokerEventController(const JokerEventMetaData& data);
    static Standing StandingOf(const JokerEventMetaData& data);

    const JokerEventMetaData& Data() const { return data; }
    const JokerStageHandler& Stages() const { return stages; }
    const Reward& FinalReward() const { return *finalReward; }
    JokerPlay State() const { return state; }
    bool HasFoundAnything() const { return !collected.empty(); }  // in this play
    int PlayCost() const;                                         // of the next play
    int TryCost() const;                                          // of going on after the joker

    void OpenMainPopup();
    bool TryStartJoker();    // false if the play does not start
    OpenedBoxes OpenABox();  // only while he is picking
    bool TryAgain();
    void Leave();  // asks first when something is at stake
    void GiveUp();
    void ClaimRewards();  // ends the play; only the first call does something

  private:
    void OpenIntro(MenuTurn turn);
    void SetUpMainPopup(Popup_JokerMain& popup);
    void OnMainPopupClosed();
    bool Pay(int cost, const std::function<void()>& change);
    const Reward& AddToCollected(std::unique_ptr<Reward> found);
    void ApplyAllCollectedRewards();
    bool WasInterrupted() const { return state == JokerPlay::Over && !stored.found.Get().empty(); }
    void GiveWhatWasFound(Delegate<> onShown);
    void Report(std::string_view what) const;

    const JokerEventMetaData& data;
    const JokerProfiler stored{data};
    const std::unique_ptr<Reward> finalReward = data.finalReward.GetReward();
    JokerStageHandler stages{data};
    ExternalTutorialManager tutorial;

    Ref<Popup_JokerMain> mainPopup;
    JokerPlay state = JokerPlay::Over;
    bool isFirstTimePassed = false;  // he has played before, or used the free second chance
    int encounteredJokersCount = 0;
    int paidTries = 0;               // how often he has paid for a second chance in this play
    bool isNextBoxSafe = false;      // after a second chance, also one that was bought in the play before
    RewardList offer;                // the rewards in the boxes, without the one that he has found
    RewardList collected;            // one of each kind
    std::unique_ptr<Reward> merged;  // the last reward that was added to another one; it can still be seen flying there

    MenuTask lastPlay{MainMenuTasksPriorities::JokerIntro,
                      {*this, &Event::WasInterrupted},
                      {*this, [this](MenuTurn turn) { GiveWhatWasFound({*this, [turn] { turn.GoOn(); }}); }}};
    Intro intro{
        MainMenuTasksPriorities::JokerIntro, Often::Once(stored.key + "_Is_Intro_Shown"), {*this, &Event::OpenIntro}};
    EventButton button{
        MainMenuButtonsSettings::Joker, "liveops/joker/MainMenuButton", data, {*this, &Event::OpenMainPopup}};
};

}  // namespace Joker
