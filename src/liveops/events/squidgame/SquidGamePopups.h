#pragma once

#include "liveops/events/squidgame/SquidGameEventController.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace SquidGame {

// What opens in place of the lobby until the first step begins.
class Popup_SquidGamePreStep : public GameState {
  public:
    void Setup(SquidGameEventController& newSurvival);
    void OnOpenClick();
    void Describe(Fields& field) override;

  private:
    Ptr<SquidGameEventController> survival;
    Ref<TextAdapter> text;
    Ref<Node> openButton;  // only if there is a page to open
    Ref<RemainedTimePresenter> remainedTime;
};

// The rules, and a page that says more.
class Popup_SquidGameInfo : public GameState {
  public:
    void Setup(const std::string& newUrl);
    void OnOpenClick();
    void Describe(Fields& field) override;

  private:
    std::string url;
    Ref<Node> openButton;
};

class Popup_SquidGameGrandPrize : public GameState {
  public:
    void Setup(int grandPrize, std::string_view lotteryReward);
    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> grandPrizeText;
    Ref<TextAdapter> lotteryRewardText;
};

class Popup_SquidGameParticipants : public GameState {
  public:
    void Setup(int participants);
    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> participantsText;
};

}  // namespace SquidGame
