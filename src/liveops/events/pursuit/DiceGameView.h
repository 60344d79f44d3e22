#pragma once

#include "liveops/events/pursuit/ClaimOverlayView.h"
#include "liveops/events/pursuit/DiceGameViewable.h"
#include "liveops/events/pursuit/DiceRollerView.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "runtime/sound/SoundSource.h"

namespace MissionPursuit {

class MissionPursuitGameEvent;

// A die that the player has taken out of the tray to keep.
class DiceView : public Base {
  public:
    void Setup(const DiceRecord& dice, Delegate<> newOnClick);
    void OnClick() { onClick(); }

    void Describe(Fields& field) override;

  private:
    Ref<Image> face;
    Ref<Node> locked;  // it can no longer be put back
    Delegate<> onClick;
};

// The tray, the dice that are kept, and the buttons of the turn.
class DiceGameView : public Base {
  public:
    void Setup(DiceGameViewable& newGame, ClaimOverlayView& newOverlay);

    void OnMultiplierClick() { game->ToggleMultiplier(); }
    void OnRollClick();
    void OnReRollClick();
    void OnSubmitClick();

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    void Render();
    void ShowLocked(const DiceGameRecord& turn);
    void ShowTray(const DiceGameRecord& turn);
    void OnRolled(const DiceRollerBakedData& thrown);
    void OnDiceClicked(std::size_t place);

    Ptr<DiceGameViewable> game;
    Ref<ClaimOverlayView> overlay;
    Connection changed, rolled, diceClicked;
    bool isChanged = true;
    bool wasRolling = false;
    double countedAt = -1;                      // when the points of the last turn were counted
    int shownDices = -1;                        // how many dice the player had when this was last drawn
    int shownScore = 0;                         // without the points that are still flying
    Ptr<const MissionPursuitGameEvent> period;  // the one in which points count now

    Ref<DiceRollerView> roller;
    Ref<SoundSource> rollSound;
    Ref<SoundSource> keepSound;
    Ref<Node> playing;
    Ref<Node> notPlaying;
    Ref<TextAdapter> hint;  // says, while the tray is empty, whether points count now
    Ref<TextAdapter> multiplierText;
    Ref<TextAdapter> scoreText;  // in the running period
    Ref<Node> lockHint;          // says that dice can be kept
    Ref<Node> lockedDices;
    Ref<DiceView> lockedDiceMolde;  // inactive
    Ref<Button> rollButton;
    Ref<Button> reRollButton;
    Ref<Node> reRollPrice;
    Ref<TextAdapter> reRollPriceText;
    Ref<TextAdapter> reRollsText;
    Ref<Button> submitButton;
    Ref<TextAdapter> submitScoreText;
};

}  // namespace MissionPursuit
