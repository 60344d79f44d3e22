/*
 * Builds the track from the season's steps and plays the way from the progress last shown to the
 * one reached now. Setup must run before Start, which creates the views, puts them at `shown` and
 * then queues the animation. `shown` moves forward while the queue plays, but `target` is fixed
 * when the queue is built. Locks, claims and the divider have a player each, so they run side by
 * side. The divider's queue also claims the final rewards, and it ends in OnProgressionCompleted,
 * which starts another run if more badges have come.
 */
#include "liveops/events/seasonpass/lobby/State_SeasonPassLobby.h"

#include <algorithm>

#include "economy/RewardPresentationComponents.h"
#include "liveops/events/common/ForRunning.h"
#include "liveops/events/seasonpass/Popup_SeasonPassInfo.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "liveops/events/seasonpass/SeasonPassLiveopsLogTag.h"
#include "liveops/events/seasonpass/lobby/Popup_SeasonPassLobbyBubblePresentation.h"
#include "runtime/device/Device.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/rewards/Popup_ClaimReward.h"
#include "ui/transitions/GameTransitionManager.h"
#include "ui/tutorial/Popup_Tutorial.h"

namespace SeasonPass {

const Named<State_SeasonPassLobby, GameState> named("State_SeasonPassLobby");

namespace {

// In seconds
constexpr float DelayOnOpening = 1.5f;
// The pause between one step and the next, so that the changes run along the track like a wave.
constexpr float RewardInterval = 0.5f;
constexpr float StepPassingDelay = 1.16f;  // until the divider is half way past the step

template <class Popup>
Routine UntilNoneIsOpen() {
    // The test is made once up front, so nothing is awaited if no such popup is open.
    const auto isClosed = [] { return !GameManager::Instance()->GetPopup<Popup>(); };
    if (!isClosed()) co_await Until(isClosed);
}

// For after a reward's story, which is played on the map. New data may have begun the season again there.
Delegate<> BackToLobby() {
    return ForRunning<SeasonPassEventController>([](SeasonPassEventController& running) { running.lobby.OpenLobby(); });
}

// Waits until no popup is open and the screen is not changing.
Routine UntilAtRest() {
    const auto isAtRest = [] {
        return !GameManager::Instance()->CurrentPopup() && !Scenes::Find<BaseTransitionEffectController>();
    };
    if (!isAtRest()) co_await Until(isAtRest);
}

}  // namespace

void State_SeasonPassLobby::Setup(SeasonPassEventController& newSeason) {
    // This comes first, because LastStep and Target read the season.
    season = newSeason;
    progressBar->Setup(LastStep());
    // If all steps are passed, the track stands at its end from the start.
    shown = season->steps.AreAllStepsPassed()
                ? Target()
                : SeasonPassBadgeCountUtility::GetPresentationProgressDefinition(season->steps, season->stored);
}

const std::vector<SeasonPassStep>& State_SeasonPassLobby::Steps() const { return season->steps.GetSteps(); }

SeasonPassProgressDefinition State_SeasonPassLobby::LastStep() const {
    // There must be at least one step. With 12 steps, the last of which needs 20 badges, the
    // result is {11, 20, 20}.
    const int last = StepsCount() - 1, needed = SeasonPassBadgeCountUtility::GetStepNeededBadgeCount(Steps(), last);
    return {last, needed, needed};
}

// Worked out anew from the earned badges at each call. It can therefore be ahead of the field
// `target`, which stays as it was when the running animation was queued.
SeasonPassProgressDefinition State_SeasonPassLobby::Target() const {
    return SeasonPassBadgeCountUtility::GetProgressDefinition(season->steps, season->badges.EarnedBadgesCount());
}

bool State_SeasonPassLobby::AreAllNormalStepsShown() const {
    // Indexes count from 0, so with 30 normal steps this becomes true at index 30, when steps 0 to
    // 29 are behind.
    return shown.StepIndex >= season->steps.NormalStepsCount();
}

void State_SeasonPassLobby::Start() {
    titleText->SetText(season->data.seasonPassTitle.GetValue());
    remainedTimePresenter->StartTimer({season->steps, [this] { return season->data.GetRemainedTime(); }});
    ShowTicketButton();
    if (banners) banners->Setup(*season);
    CreateTrack();
    UpdateVisualsToLatestState();
    UpdateAllRewardsImmediately();
    // Remembered before the listener below is set, so that OnStepsUpdated has something to compare
    // the prize with. The listener itself has to wait until the track exists, as it works on
    // `steps` and `finalPrize`.
    wasPrizeUnlocked = season->steps.FinalPrize().IsUnlocked();
    wasPrizeClaimable = season->steps.FinalPrize().IsClaimable();
    stepsUpdated.emplace(*this, &State_SeasonPassLobby::OnStepsUpdated);
    UpdateVisualsWithAnimation(DelayOnOpening, false);
}

// --- The track

void State_SeasonPassLobby::CreateTrack() {
    const std::string id = season->data.GetId();
    for (int index = 0; const SeasonPassStep& step : Steps()) {
        SeasonPassLobbyStepPresentation& view =
            *stepMolde->GetNode().Copy(*trackContent).Get<SeasonPassLobbyStepPresentation>();
        steps.push_back(view);
        // Steps of another type get a view too, though a hidden one. That keeps the indexes of
        // `steps` equal to those of Steps(), which the loops over StepsCount() rely on.
        view.SetVisible(step.Type == SeasonPassStepType::NormalStep);
        view.SetStep(index);
        SetUpBundle(view.TopReward(), step.PremiumRewardBundle, std::to_string(index) + "_PREMIUM");
        SetUpBundle(view.BottomReward(), step.FreeRewardBundle, std::to_string(index) + "_FREE");
        ++index;
    }
    // front() needs a season with at least one step.
    steps.front()->TopReward().OverrideRewardPresentation(*firstRewardMolde);
    steps.front()->GetNode().SetName("firstStep");  // a tutorial points to it

    finalPrize = finalPrizeMolde->GetNode().Copy(*trackContent).Get<SeasonPassLobbyFinalPrizePresentation>().Get();
    finalPrize->SetVisible(!season->data.finalPrize.steps.empty());
    finalPrize->Setup(season->steps.FinalPrize(), {id, "_FINAL_REWARD"},
                      {*this, &State_SeasonPassLobby::ShowFinalPrizePreview});
    // The width comes from the molde, so the track counts on steps that are equally wide.
    track->Initialize(stepMolde->GetNode().Size().x);
}

void State_SeasonPassLobby::SetUpBundle(SeasonPassLobbyRewardBundlePresentation& view,
                                        const SeasonPassRewardBundle& bundle, std::string_view place) {
    // The delegates hold references to the bundle and the view, and both must live as long as the
    // buttons can be pressed.
    view.Setup(bundle, {season->data.GetId(), place}, {*this, [this, &bundle] { Claim(bundle); }},
               {*this, [this, &bundle, &view] { ShowPreview(bundle, view.RewardBubbleParent()); }});
}

// If the reward plays a story on the map, the player comes back to the lobby afterwards.
void State_SeasonPassLobby::Claim(const SeasonPassRewardBundle& bundle) {
    // A reward may be made of several parts, and one part with a story is enough.
    const bool hasStory = std::ranges::any_of(bundle.GetReward().Decompose(), [](const std::unique_ptr<Reward>& part) {
        return bool(part->GetComponent<RewardPresentationClaimScenarioComponent>());
    });
    season->steps.HandleStepRewardBundleClaimRequest(bundle, hasStory ? BackToLobby() : Delegate<>());
}

void State_SeasonPassLobby::ShowPreview(const SeasonPassRewardBundle& bundle, Node& anchor) {
    if (bundle.IsClaimed()) return;
    // The lock is tested first, so a locked reward gets the locked message even if its step has
    // been passed. An unlocked one is either ready to be claimed or belongs to a step still ahead.
    const std::string_view message = !bundle.IsUnlocked()   ? "UI/SeasonPass/LockedPrizeBubbleMessage"
                                     : bundle.IsClaimable() ? "UI/SeasonPass/ClaimableBubbleMessage"
                                                            : "UI/SeasonPass/NotPassedPrizeBubbleMessage";
    // The popup opens later, when this method has returned. The message may be kept as a view
    // because it points to a literal, and the anchor is held by a Ref.
    const auto setUp = [message, &bundle, to = Ref(anchor)](Popup_SeasonPassLobbyBubblePresentation& bubble) {
        bubble.Setup(Localized(message), bundle.GetReward(), *to, false, BackToLobby());
        // The button to claim it must work at the first touch.
        if (bundle.IsClaimable()) bubble.GetNode().FindNode("background")->SetActive(false);
    };
    OpenPopupAsync<Popup_SeasonPassLobbyBubblePresentation>(
        season->data.Look("Popup_SeasonPassLobbyBubblePresentation"), {*this, setUp});
}

void State_SeasonPassLobby::ShowFinalPrizePreview() {
    const auto setUp = [this](Popup_SeasonPassLobbyBubblePresentation& bubble) {
        bubble.Setup(Localized("UI/SeasonPass/FinalPrizeBubbleMessage"), season->steps.FinalPrize().GetReward(),
                     finalPrize->RewardBubbleTransform(), true, {});
    };
    OpenPopupAsync<Popup_SeasonPassLobbyBubblePresentation>(
        season->data.Look("Popup_SeasonPassLobbyBubblePresentation"), {*this, setUp});
}

// --- Showing a state without animations

void State_SeasonPassLobby::UpdateVisualsToLatestState() {
    track->SetCurrentStep(shown.StepIndex);
    // The index can stand behind the last step when the season is finished. The bar then shows the
    // last step as full.
    progressBar->SetCurrentStep(shown.StepIndex < StepsCount() ? shown : LastStep());
    for (const auto& step : steps) step->UpdateVisualsToLastShownState();
    finalPrize->UpdateAllVisualsToLastShown();
    // The badges count as shown from here on, before the animation has played.
    // UpdateVisualsWithAnimation reads this value to tell whether the bar is full.
    season->stored.lastShownBadges.Set(season->badges.EarnedBadgesCount());
    if (!AreAllNormalStepsShown()) return;
    // The divider goes no further than the end of the normal steps: with 30 of them and `shown` at
    // 32, it stands at 30. SetCurrentStep switches the lock on, so RemoveLock has to come after
    // it.
    track->SetCurrentStep(season->steps.NormalStepsCount());
    progressBar->ShowChestIcon();
    if (season->steps.FinalPrize().IsUnlocked()) track->RemoveLock();
    if (season->steps.FinalPrize().IsClaimed()) progressBar->UpdateChestIconVisualToOpen();
}

void State_SeasonPassLobby::UpdateAllRewardsImmediately() {
    for (int i = 0; i < StepsCount(); ++i) {
        steps[i]->UpdateLockVisuals();
        // With `shown` at 3, steps 0 to 2 are brought up to date. The later ones wait until the
        // divider has passed them, while locks do not depend on it.
        if (i < shown.StepIndex) steps[i]->UpdateClaimVisuals();
    }
    finalPrize->UpdateLockVisuals();
    finalPrize->UpdateClaimVisuals();
}

void State_SeasonPassLobby::ShowTicketButton() {
    const bool isBought = season->IsGoldenTicketPurchased();
    ticketButton->SetEnabled(!isBought);
    buyTicket->SetActive(!isBought);
    boughtTicket->SetActive(isBought);
    Events().Propagate(SeasonPassGoldenTicketLobbyButtonUpdateEvent(isBought), this);
}

// --- Animations

void State_SeasonPassLobby::OnStepsUpdated() {
    const SeasonPassRewardBundle& prize = season->steps.FinalPrize();
    const bool isPrizeNews = prize.IsUnlocked() != std::exchange(wasPrizeUnlocked, prize.IsUnlocked()) ||
                             prize.IsClaimable() != std::exchange(wasPrizeClaimable, prize.IsClaimable());
    // Stored before the animation is queued below, which compares it with the most badges that can
    // be earned.
    season->stored.lastShownBadges.Set(season->badges.EarnedBadgesCount());
    ShowTicketButton();
    UpdateLockVisuals(RewardInterval, isPrizeNews);
    UpdateClaimVisuals(RewardInterval, isPrizeNews);
    UpdateVisualsWithAnimation(0, isPrizeNews);
}

void State_SeasonPassLobby::UpdateLockVisuals(float interval, bool isForceUpdate) {
    if (isForceUpdate) lockPlayer.emplace();
    // A wave that is still running is left to finish, and this call adds nothing to it. With
    // force, the line above has put in a fresh player, so the wave begins again at the first step.
    if (lockPlayer->IsRunningSequence()) return;
    for (const Ref<SeasonPassLobbyStepPresentation>& step : steps) {
        lockPlayer->AddAction({*step, &SeasonPassLobbyStepPresentation::UpdateLockVisuals});
        lockPlayer->AddDelay(interval);
    }
    lockPlayer->AddAction({*finalPrize, &SeasonPassLobbyFinalPrizePresentation::UpdateLockVisuals});
    lockPlayer->PlayAllSequences({});
}

void State_SeasonPassLobby::UpdateClaimVisuals(float interval, bool isForceUpdate) {
    if (isForceUpdate) claimPlayer.emplace();
    if (claimPlayer->IsRunningSequence()) return;
    // Steps that the divider has not passed yet are left out, because QueueStep updates them as it
    // goes by. The minimum keeps the index inside `steps` if `shown` stands behind the last one.
    for (int i = 0; i < std::min(shown.StepIndex, StepsCount()); ++i) {
        claimPlayer->AddAction({*steps[i], &SeasonPassLobbyStepPresentation::UpdateClaimVisuals});
        claimPlayer->AddDelay(interval);
    }
    claimPlayer->AddAction({*finalPrize, &SeasonPassLobbyFinalPrizePresentation::UpdateClaimVisuals});
    claimPlayer->PlayAllSequences({});
}

void State_SeasonPassLobby::UpdateVisualsWithAnimation(float startDelay, bool isForceUpdate) {
    if (isForceUpdate) dividerPlayer.emplace();
    // News that comes during a run is not lost: OnProgressionCompleted compares Target() with
    // `shown` and goes on from there.
    if (dividerPlayer->IsRunningSequence()) return;
    const bool isAllPassed = season->steps.AreAllStepsPassed();
    const bool isPrizeUnlocked = season->steps.FinalPrize().IsUnlocked();
    // There is no track movement to wait for if the steps are all passed, or if the normal ones
    // are shown and the prize is still locked.
    if (isAllPassed || (AreAllNormalStepsShown() && !isPrizeUnlocked)) startDelay = 0;
    target = Target();

    dividerPlayer->AddDelay(startDelay);
    dividerPlayer->AddSequence(UntilNoneIsOpen<Popup_Tutorial>());  // nothing moves while a tutorial points to it
    dividerPlayer->AddAction({*this, [this] { track->SetScrollable(false); }});
    // From 3 to 5 this queues steps 3 and 4, and the bar is then filled as far as `target` has
    // come within step 5. If the index has not changed, just the bar moves.
    for (int i = shown.StepIndex; i < target.StepIndex; ++i) QueueStep(i);
    const bool isFull =
        isAllPassed || season->steps.MaximumEarningBadgesCount() == season->stored.lastShownBadges.Get();
    if (isFull)
        dividerPlayer->AddAction({*progressBar, &SeasonPassBadgeProgressBarPresentation::ShowLastStepProgressBar});
    else
        dividerPlayer->AddSequence(progressBar->FillCurrentProgressBar(target));
    // `shown` must be set before AreAllNormalStepsShown, which reads it. areAllStepsShown is
    // stored here and not when the queue is built, so a run that is cut off does not set it.
    // Scrolling was switched off at the start of the queue and comes back here.
    const auto arrive = [this, isAllPassed] {
        if (isAllPassed) season->stored.areAllStepsShown.Set(true);
        shown = target;
        if (AreAllNormalStepsShown() && season->steps.FinalPrize().IsUnlocked()) track->RemoveLock();
        track->SetScrollable(true);
    };
    dividerPlayer->AddAction({*this, arrive});
    QueueFinalRewardClaim(target.StepIndex);
    dividerPlayer->AddSequence(UntilStoriesMayBegin());
    dividerPlayer->PlayAllSequences({*this, &State_SeasonPassLobby::OnProgressionCompleted});
}

// The bar fills, the track moves on, and the next step begins.
void State_SeasonPassLobby::QueueStep(int index) {
    const auto needs = [this](int step) { return SeasonPassBadgeCountUtility::GetStepNeededBadgeCount(Steps(), step); };
    const int normalSteps = season->steps.NormalStepsCount();
    dividerPlayer->AddSequence(progressBar->FillCurrentProgressBar({index, needs(index), needs(index)}));
    // With 30 normal steps, index 29 takes the divider to 30 and then brings up the chest. From
    // index 30 on, the divider stays and the bar alone moves.
    if (index < normalSteps) {
        std::vector<Routine> together;
        // Both routines go into one sequence, so the reward changes while the divider is passing
        // it and not after the move.
        together.push_back(track->UnlockAndMoveOneStep(index + 1));
        together.push_back(UpdateClaimVisualsOncePassed(index));
        dividerPlayer->AddSequence(std::move(together));
    }
    if (index == normalSteps - 1)
        dividerPlayer->AddAction({*progressBar, &SeasonPassBadgeProgressBarPresentation::ShowChestIcon});
    QueueFinalRewardClaim(index);

    const int next = index + 1;
    const bool isLast = next >= StepsCount();
    const bool needsTicket = index == normalSteps && !season->steps.FinalPrize().IsUnlocked();  // to go on
    const SeasonPassProgressDefinition empty{next, 0, needs(next)};
    // `shown` advances with each step but the last. If the player is replaced in the middle, the
    // new queue begins at the step reached and does not repeat the earlier ones. The bar stays
    // full if no step follows or the ticket is needed to go on; otherwise it starts empty.
    dividerPlayer->AddAction({*this, [this, isLast, needsTicket, empty] {
                                  progressBar->SetCurrentStep(isLast || needsTicket ? LastStep() : empty);
                                  if (!isLast) shown = empty;
                              }});
}

// The rewards of the final steps are claimed as they are passed.
void State_SeasonPassLobby::QueueFinalRewardClaim(int index) {
    // The index may be one behind the last step: with 12 steps, 12 becomes 11. A normal step adds
    // no claim, just the look at the final prize below.
    const SeasonPassStep& step = Steps()[std::min(index, StepsCount() - 1)];
    if (step.Type == SeasonPassStepType::FinalStep) {
        // The claim waits for open popups and screen changes to end, so that its own popup does
        // not meet them.
        dividerPlayer->AddSequence(UntilAtRest());
        dividerPlayer->AddAction({*this, [this, &step] { season->steps.TryClaimFinalRewardStepUntil(step); }});
        dividerPlayer->AddSequence(UntilNoneIsOpen<Popup_ClaimReward>());  // the next reward and the chest wait for it
    }
    dividerPlayer->AddAction({*this, [this] {
                                  // Tested when the action runs and not when it is queued, because
                                  // the claim before it can change the answer.
                                  if (!season->steps.FinalPrize().IsClaimed()) return;
                                  finalPrize->UpdateAllVisualsToLastShown();
                                  progressBar->UpdateChestIconVisualToOpen();
                              }});
}

Routine State_SeasonPassLobby::UpdateClaimVisualsOncePassed(int index) {
    // The delay is made of the 0.66 seconds before the divider moves and half of its 1 second on
    // the way. It has to change together with the times in UnlockAndMoveOneStep.
    co_await Seconds(StepPassingDelay);
    steps[index]->UpdateClaimVisuals();
}

// A story leaves this screen. It may also come with a ticket that is bought while the track still moves.
Routine State_SeasonPassLobby::UntilStoriesMayBegin() {
    if (season->scenarios.IsAnyPending()) co_await UntilAtRest();
}

// If badges have come while the track moved, it goes on to where they lead.
void State_SeasonPassLobby::OnProgressionCompleted() {
    if (Target() != shown) return UpdateVisualsWithAnimation(0, true);
    // Stories wait until `shown` has caught up, since they leave this screen. The way back goes
    // through the season's lobby handler and not through this state, which will be gone by then.
    if (season->scenarios.IsAnyPending())
        season->scenarios.PlayAllPendingScenarios({season->lobby, &SeasonPassLobbyHandler::OpenLobby});
}

void State_SeasonPassLobby::Debug_UpdateVisualsImmediately() {
    // The players are replaced first. Otherwise an action still in a queue could set `shown` back
    // or move the track after it has been placed.
    for (auto* player : {&dividerPlayer, &lockPlayer, &claimPlayer}) player->emplace();
    shown = target = Target();
    UpdateVisualsToLatestState();
    UpdateAllRewardsImmediately();
    if (season->steps.AreAllStepsPassed()) {
        progressBar->ShowLastStepProgressBar();
        season->stored.areAllStepsShown.Set(true);
    }
    // A run that was cut off above may have left scrolling switched off.
    track->SetScrollable(true);
}

void State_SeasonPassLobby::PointToReward(SeasonPassStepLocation location) {
    // The index is used for `steps` below, so one outside it ends here with a warning.
    if (location.Index < 0 || location.Index >= StepsCount())
        return DebugPro::LogWarning<SeasonPassLiveopsLogTag>("Can not point to null step location!");
    // A running animation sets the scroll position in every frame and would pull the track away
    // from the reward. Moving the scroll afterwards leaves the divider at the player's progress.
    // If the reward is already claimed, the track moves but no bubble opens.
    Debug_UpdateVisualsImmediately();
    track->MoveScrollToStep(location.Index);
    const SeasonPassLobbyStepPresentation& step = *steps[location.Index];
    (location.IsPremium ? step.TopReward() : step.BottomReward()).ShowPreview();
}

// --- Buttons and messages

void State_SeasonPassLobby::ShowParticipatedInLottery() {
    Popup_ConfirmBox::Tell(Localized("UI/SeasonPass/LotteryParticipated"));
}

void State_SeasonPassLobby::OnInfoClick() {
    const auto setUp = [this](Popup_SeasonPassInfo& popup) {
        // The popup learns whether the season has a usable social link, and its button leads to
        // the lobby handler.
        popup.Setup(Device::IsLink(season->data.socialLink.GetValue()),
                    {season->lobby, &SeasonPassLobbyHandler::OpenSocials});
    };
    OpenPopupAsync<Popup_SeasonPassInfo>(season->data.Look("Popup_SeasonPassInfo"), {*this, setUp});
}

void State_SeasonPassLobby::OnGoldenTicketClick() { season->ticket.OpenPurchasePopup(); }

void State_SeasonPassLobby::Back() {
    // Stopped before the screen changes, as the divider's queue would go on to claim final rewards
    // and begin stories.
    lockPlayer->StopCoroutine();
    dividerPlayer->StopCoroutine();
    Transitions().GoToLastMap<DarkInTransitionEffect>();
}

void State_SeasonPassLobby::Describe(Fields& field) {
    GameState::Describe(field);
    field("titleText", titleText);
    field("remainedTimePresenter", remainedTimePresenter);
    field("ticketButton", ticketButton);
    field("buyTicket", buyTicket);
    field("boughtTicket", boughtTicket);
    field("progressBar", progressBar);
    field("track", track);
    field("trackContent", trackContent);
    field("stepMolde", stepMolde);
    field("finalPrizeMolde", finalPrizeMolde);
    field("firstRewardMolde", firstRewardMolde);
    // May be missing from the screen, which is why Start tests it before use.
    field("banners", banners, {.optional = true});
    field.Call("OnInfoClick", &State_SeasonPassLobby::OnInfoClick);
    field.Call("OnGoldenTicketClick", &State_SeasonPassLobby::OnGoldenTicketClick);
}

}  // namespace SeasonPass
