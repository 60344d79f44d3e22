/*
 * Fills the panels below the pond from the event controller. Show stores the controller and then
 * calls the panel's own Fill, which writes texts, buttons and marks from the state of that moment.
 * The lobby calls Show again at each view update while a panel is shown, so a Fill must be able to
 * run over and over on the same widgets. Clicks go back to the controller, and the panels keep no
 * copy of the game state.
 */
#include "liveops/events/squidgame/lobby/SquidGameLobbyPanels.h"

#include <algorithm>
#include <fmt/format.h>

#include "economy/RewardConversionUtility.h"
#include "kit/Numbers.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"
#include "ui/MoneyStringFormatting.h"
#include "ui/rewards/Popup_RewardBubble.h"

namespace SquidGame {

const Named<Panel_SquidGameStep, Base> namedStep("Panel_SquidGameStep");
const Named<Panel_SquidGameStepFailed, Base> namedFailed("Panel_SquidGameStepFailed");
const Named<Panel_SquidGameStepFinish, Base> namedFinish("Panel_SquidGameStepFinish");
const Named<Panel_SquidGameStepVote, Base> namedVote("Panel_SquidGameStepVote");
const Named<Panel_SquidGamePostStepVote, Base> namedLastVote("Panel_SquidGamePostStepVote");
const Named<Panel_SquidGamePostStepFailed, Base> namedLastFailed("Panel_SquidGamePostStepFailed");
const Named<Panel_SquidGamePostStepFinish, Base> namedLastFinish("Panel_SquidGamePostStepFinish");

namespace {

// The server's list may be shorter than the panel's.
template <class Value>
void Write(const std::vector<Ref<TextAdapter>>& texts, const std::vector<Value>& values) {
    // Texts past the end of the values are emptied, so nothing stays from an earlier fill, and
    // values past the last text are dropped. Three texts with the values 5 and 7 read "5", "7" and
    // "".
    for (std::size_t i = 0; i < texts.size(); ++i)
        texts[i]->SetText(i < values.size() ? fmt::format("{}", values[i]) : "");
}

}  // namespace

// The controller has to be stored before Fill runs, because each Fill reads it through survival.
void SquidGameLobbyPanel::Show(SquidGameEventController& newSurvival) {
    survival = newSurvival;
    Fill();
}

// --- While a step runs

void Panel_SquidGameStep::Fill() {
    const int boards = static_cast<int>(survival->GetCurrentStep().boards.size());
    // The stored count is held within the step's boards, so text and bar agree: with 5 boards, a
    // stored 7 gives "5/5" and a full bar.
    const int won = std::clamp(survival->Stored().currentBoard.Get(), 0, boards);
    textTitle->SetFormatedText({StepNumber()});
    textInfo->SetFormatedText({std::to_string(boards)});
    textCurrentBoard->SetText(fmt::format("{}/{}", won, boards));
    // Both numbers become floats first, as an integer division would give 0 until the last board
    // is won. Two of 5 boards fill 0.4 of the bar.
    slider->SetFillAmount(float(won) / float(boards));
}

// The rewards are read at the click, so the bubble shows those of the step that is current then.
// It is given the button as well as the rewards.
void Panel_SquidGameStep::OnRewardClick() {
    GameManager::Instance()->OpenPopup<Popup_RewardBubble>(
        *rewardButton, RewardConversionUtility::GetRewards(survival->GetCurrentStep().rewards));
}

void Panel_SquidGameStep::Describe(Fields& field) {
    SquidGameLobbyPanel::Describe(field);
    field("textTitle", textTitle);
    field("textInfo", textInfo);
    field("textCurrentBoard", textCurrentBoard);
    field("slider", slider);
    field("rewardButton", rewardButton);
    field.Call("OnRewardClick", &Panel_SquidGameStep::OnRewardClick);
}

void Panel_SquidGameStepFailed::Fill() {
    const Ptr<const SquidGameRevivePackage> package = survival->RevivePackage();
    // The package can be missing, and its price can still be invalid. The dots are shown in both
    // cases, until a later fill finds a valid price. Whether the button reacts is decided by
    // CanRevive alone.
    const bool hasPrice = package && MoneyUtilities::IsValid(package->price);
    textPrice->SetText(hasPrice ? MoneyStringFormatting::FormatMoneyToString(package->price) : "...");
    reviveButton->SetInteractable(survival->CanRevive());
}

void Panel_SquidGameStepFailed::OnReviveClick() {
    survival->Revive();
    Fill();  // so that he cannot pay twice
}

void Panel_SquidGameStepFailed::Describe(Fields& field) {
    SquidGameLobbyPanel::Describe(field);
    field("textPrice", textPrice);
    field("reviveButton", reviveButton);
    field.Call("OnReviveClick", &Panel_SquidGameStepFailed::OnReviveClick);
}

// --- Between steps

void Panel_SquidGameStepFinish::Fill() {
    // Both counts must be in the list when this panel is filled, since at() throws on a shorter
    // one.
    const std::vector<int>& votes = survival->GetCurrentStep().votes;
    textTitle->SetFormatedText({StepNumber()});
    textVotes0->SetText(std::to_string(votes.at(0)));
    textVotes1->SetText(std::to_string(votes.at(1)));
}

void Panel_SquidGameStepFinish::Describe(Fields& field) {
    SquidGameLobbyPanel::Describe(field);
    field("textTitle", textTitle);
    field("textVotes0", textVotes0);
    field("textVotes1", textVotes1);
    field.Call("OnFinishClick", &Panel_SquidGameStepFinish::OnFinishClick);
}

void Panel_SquidGameStepVote::Fill() {
    const bool hasVoted = survival->Stored().voted.Get();
    textTitle->SetFormatedText({StepNumber()});
    notVoted->SetActive(!hasVoted);
    voted->SetActive(hasVoted);
    // The item's index is compared with the stored vote, so at most one item is active: a stored 1
    // shows the second item, and a number outside the list shows none.
    for (int i = 0; i < std::ssize(votedItems); ++i) votedItems[i]->SetActive(survival->Stored().vote.Get() == i);
}

void Panel_SquidGameStepVote::Describe(Fields& field) {
    SquidGameLobbyPanel::Describe(field);
    field("textTitle", textTitle);
    field("notVoted", notVoted);
    field("voted", voted);
    field("votedItems", votedItems);
    field.Call("OnVoteClick", &Panel_SquidGameStepVote::OnVoteClick);
}

// --- After the last step

void Panel_SquidGamePostStepVote::Fill() {
    // The base class sets the title, the voted state and the marks, so just the texts of the
    // choices are added here.
    Panel_SquidGameStepVote::Fill();
    Write(voteTexts, survival->Data().postStep.voteTexts);
}

void Panel_SquidGamePostStepVote::Describe(Fields& field) {
    // The base class registers its own fields and OnVoteClick, which therefore need no second
    // entry here.
    Panel_SquidGameStepVote::Describe(field);
    field("voteTexts", voteTexts);
}

void Panel_SquidGamePostStepFinish::Fill() {
    // Asked once, so that amount and button agree: until the prize can be claimed, dots stand in
    // place of the amount and the button does not react.
    const bool canClaim = survival->CanClaimGrandPrize();
    lotteryCodeText->SetText(survival->LotteryCode());
    lotteryText->SetText(survival->Data().lotteryText);
    grandPrizeText->SetText(canClaim ? GroupedText(std::int64_t(survival->GetGrandPrize())) : "...");
    claimGrandPrizeButton->SetInteractable(canClaim);
    // These votes are taken from the last step in the data, not from the current step. The data
    // must hold at least one step, as back() is undefined on an empty list.
    Write(voteTexts, survival->Data().steps.back().votes);
    Write(voteResultTexts, survival->Data().postStep.voteResultTexts);
}

void Panel_SquidGamePostStepFinish::Describe(Fields& field) {
    SquidGameLobbyPanel::Describe(field);
    field("lotteryCodeText", lotteryCodeText);
    field("lotteryText", lotteryText);
    field("grandPrizeText", grandPrizeText);
    field("claimGrandPrizeButton", claimGrandPrizeButton);
    field("voteTexts", voteTexts);
    field("voteResultTexts", voteResultTexts);
    field.Call("OnClaimClick", &Panel_SquidGamePostStepFinish::OnClaimClick);
}

}  // namespace SquidGame
