#pragma once

#include "liveops/events/squidgame/SquidGameEventController.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

namespace SquidGame {

// A panel below the pond. Each one is for some of the places in which a player can be.
class SquidGameLobbyPanel : public Base {
  public:
    virtual bool IsFor(Place place, bool isLastStep) const = 0;
    void Show(SquidGameEventController& newSurvival);

  protected:
    virtual void Fill() {}
    std::string StepNumber() const { return std::to_string(survival->CurrentStep() + 1); }

    Ptr<SquidGameEventController> survival;
};

class Panel_SquidGameStep : public SquidGameLobbyPanel {
  public:
    bool IsFor(Place place, bool) const override { return place == Place::Playing || place == Place::RewardDue; }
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
    bool IsFor(Place place, bool) const override { return place == Place::Out; }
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
    bool IsFor(Place place, bool) const override { return place == Place::CanGoOn; }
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
    bool IsFor(Place place, bool isLastStep) const override { return place == Place::Through && !isLastStep; }
    void OnVoteClick(int option) { survival->Vote(option); }
    void Describe(Fields& field) override;

  protected:
    void Fill() override;

  private:
    Ref<TextAdapter> textTitle;
    Ref<Node> notVoted;
    Ref<Node> voted;
    std::vector<Ref<Node>> votedItems;
};

// For the vote after the last step, whose choices have texts of their own.
class Panel_SquidGamePostStepVote : public Panel_SquidGameStepVote {
  public:
    bool IsFor(Place place, bool isLastStep) const override { return place == Place::Through && isLastStep; }
    void Describe(Fields& field) override;

  protected:
    void Fill() override;

  private:
    std::vector<Ref<TextAdapter>> voteTexts;
};

class Panel_SquidGamePostStepFailed : public SquidGameLobbyPanel {
  public:
    bool IsFor(Place place, bool) const override { return place == Place::OutForGood; }
};

class Panel_SquidGamePostStepFinish : public SquidGameLobbyPanel {
  public:
    bool IsFor(Place place, bool) const override { return place == Place::Survivor; }
    void OnClaimClick() { survival->ClaimGrandPrize(); }
    void Describe(Fields& field) override;

  protected:
    void Fill() override;

  private:
    Ref<TextAdapter> lotteryCodeText;
    Ref<TextAdapter> lotteryText;
    Ref<TextAdapter> grandPrizeText;
    Ref<Button> claimGrandPrizeButton;
    std::vector<Ref<TextAdapter>> voteTexts;
    std::vector<Ref<TextAdapter>> voteResultTexts;
};

}  // namespace SquidGame
