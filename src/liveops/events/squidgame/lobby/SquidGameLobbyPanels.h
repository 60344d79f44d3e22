/*
 * Declares the panels of the lobby and the rule by which one is chosen. The lobby asks each panel
 * through IsFor, makes the matching one visible and calls Show, which stores the controller and
 * runs the panel's Fill. The conditions of the types here do not overlap, so a status matches at
 * most one of them; a new panel must keep to that, or two appear together.
 */
#pragma once

#include "liveops/events/squidgame/SquidGameEventController.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

namespace SquidGame {

// A panel below the pond. Which one is shown depends on the player's status.
class SquidGameLobbyPanel : public Base {
  public:
    // The second argument matters just for the status Through, where it tells the vote between
    // steps from the vote after the last one.
    virtual bool IsFor(PlayerStatus status, bool isLastStep) const = 0;
    // Has to come before a click or a call of StepNumber, as these use survival, which is unset
    // until then.
    void Show(SquidGameEventController& newSurvival);

  protected:
    // Does nothing by default, for a panel without changing content such as
    // Panel_SquidGamePostStepFailed.
    virtual void Fill() {}
    // Steps count from 0 in the code and from 1 on the screen, so step 0 reads "1".
    std::string StepNumber() const { return std::to_string(survival->CurrentStep() + 1); }

    Ptr<SquidGameEventController> survival;
};

class Panel_SquidGameStep : public SquidGameLobbyPanel {
  public:
    bool IsFor(PlayerStatus status, bool) const override {
        // A due reward keeps the panel of the running step in place, until the status moves on.
        return status == PlayerStatus::Playing || status == PlayerStatus::RewardDue;
    }
    void OnRewardClick();
    void Describe(Fields& field) override;

  protected:
    void Fill() override;

  private:
    Ref<TextAdapter> textTitle;
    Ref<TextAdapter> textInfo;
    Ref<TextAdapter> textCurrentBoard;
    Ref<Image> slider;
    Ref<Node> rewardButton;
};

class Panel_SquidGameStepFailed : public SquidGameLobbyPanel {
  public:
    bool IsFor(PlayerStatus status, bool) const override { return status == PlayerStatus::Out; }
    void OnReviveClick();
    void Describe(Fields& field) override;

  protected:
    void Fill() override;

  private:
    Ref<TextAdapter> textPrice;
    Ref<Button> reviveButton;
};

class Panel_SquidGameStepFinish : public SquidGameLobbyPanel {
  public:
    bool IsFor(PlayerStatus status, bool) const override { return status == PlayerStatus::CanGoOn; }
    void OnFinishClick() { survival->FinishStep(); }
    void Describe(Fields& field) override;

  protected:
    void Fill() override;

  private:
    Ref<TextAdapter> textTitle;
    Ref<TextAdapter> textVotes0;
    Ref<TextAdapter> textVotes1;
};

class Panel_SquidGameStepVote : public SquidGameLobbyPanel {
  public:
    bool IsFor(PlayerStatus status, bool isLastStep) const override {
        return status == PlayerStatus::Through && !isLastStep;
    }
    // Does not fill the panel again, unlike OnReviveClick; the new state appears with the lobby's
    // next update.
    void OnVoteClick(int option) { survival->Vote(option); }
    void Describe(Fields& field) override;

  protected:
    void Fill() override;

  private:
    Ref<TextAdapter> textTitle;
    Ref<Node> notVoted;
    Ref<Node> voted;
    // The position in this list is the number of the option, as Fill compares it with the stored
    // vote.
    std::vector<Ref<Node>> votedItems;
};

// For the vote after the last step, whose choices have texts of their own.
class Panel_SquidGamePostStepVote : public Panel_SquidGameStepVote {
  public:
    bool IsFor(PlayerStatus status, bool isLastStep) const override {
        return status == PlayerStatus::Through && isLastStep;
    }
    void Describe(Fields& field) override;

  protected:
    void Fill() override;

  private:
    std::vector<Ref<TextAdapter>> voteTexts;
};

class Panel_SquidGamePostStepFailed : public SquidGameLobbyPanel {
  public:
    bool IsFor(PlayerStatus status, bool) const override { return status == PlayerStatus::OutForGood; }
};

class Panel_SquidGamePostStepFinish : public SquidGameLobbyPanel {
  public:
    bool IsFor(PlayerStatus status, bool) const override { return status == PlayerStatus::Survivor; }
    void OnClaimClick() { survival->ClaimGrandPrize(); }
    void Describe(Fields& field) override;

  protected:
    void Fill() override;

  private:
    Ref<TextAdapter> lotteryCodeText;
    Ref<TextAdapter> lotteryText;
    Ref<TextAdapter> grandPrizeText;
    Ref<Button> claimGrandPrizeButton;
    // Takes the vote counts of the last step, while voteResultTexts takes the texts that the data
    // hold for the time after it.
    std::vector<Ref<TextAdapter>> voteTexts;
    std::vector<Ref<TextAdapter>> voteResultTexts;
};

}  // namespace SquidGame
