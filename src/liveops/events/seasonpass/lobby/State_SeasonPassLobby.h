#pragma once

#include "foundation/base/Hears.h"
#include "foundation/platform/IEnumeratorSequencePlayer.h"
#include "liveops/events/seasonpass/SeasonPassStepHandler.h"
#include "liveops/events/seasonpass/lobby/SeasonPassBadgeProgressBarPresentation.h"
#include "liveops/events/seasonpass/lobby/SeasonPassLobbyBannersPresentation.h"
#include "liveops/events/seasonpass/lobby/SeasonPassLobbyFinalPrizePresentation.h"
#include "liveops/events/seasonpass/lobby/SeasonPassRewardScrollPresentation.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace SeasonPass {

class SeasonPassEventController;
struct OnSeasonPassStepsUpdatedEvent;

// The season's own screen, with its track and the player's progress. It opens as he last saw it, and then shows step by
// step what he has reached since.
class State_SeasonPassLobby : public GameState {
  public:
    void Setup(SeasonPassEventController& newSeason);  // right after it was opened

    void PointToReward(SeasonPassStepLocation location);  // ends all animations first
    void ShowParticipatedInLottery();
    void Debug_UpdateVisualsImmediately();

    void OnInfoClick();
    void OnGoldenTicketClick();
    void Back() override;

    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    const std::vector<SeasonPassStep>& Steps() const;
    int StepsCount() const { return static_cast<int>(Steps().size()); }
    SeasonPassProgressDefinition LastStep() const;  // with a full bar
    SeasonPassProgressDefinition Target() const;
    bool AreAllNormalStepsShown() const;

    void CreateTrack();
    void SetUpBundle(SeasonPassLobbyRewardBundlePresentation& view, const SeasonPassRewardBundle& bundle,
                     std::string_view place);
    void ShowPreview(const SeasonPassRewardBundle& bundle, Node& anchor);
    void ShowFinalPrizePreview();
    void Claim(const SeasonPassRewardBundle& bundle);
    void ShowTicketButton();

    void UpdateVisualsToLatestState();  // to the progress in `shown`
    void UpdateAllRewardsImmediately();
    void OnStepsUpdated();
    void UpdateLockVisuals(float interval, bool isForceUpdate);
    void UpdateClaimVisuals(float interval, bool isForceUpdate);
    void UpdateVisualsWithAnimation(float startDelay, bool isForceUpdate);
    void QueueStep(int index);
    void QueueFinalRewardClaim(int index);
    Routine UpdateClaimVisualsOncePassed(int index);
    Routine UntilStoriesMayBegin();
    void OnProgressionCompleted();

    Ptr<SeasonPassEventController> season;
    SeasonPassProgressDefinition shown;  // what the views show so far
    SeasonPassProgressDefinition target;
    bool wasPrizeUnlocked = false;
    bool wasPrizeClaimable = false;
    std::vector<Ref<SeasonPassLobbyStepPresentation>> steps;
    Ref<SeasonPassLobbyFinalPrizePresentation> finalPrize;

    Ref<TextAdapter> titleText;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<Button> ticketButton;
    Ref<Node> buyTicket;
    Ref<Node> boughtTicket;
    Ref<SeasonPassBadgeProgressBarPresentation> progressBar;
    Ref<SeasonPassRewardScrollPresentation> track;
    Ref<Node> trackContent;
    Ref<SeasonPassLobbyStepPresentation> stepMolde;
    Ref<SeasonPassLobbyFinalPrizePresentation> finalPrizeMolde;
    Ref<Node> firstRewardMolde;  // what the ticket itself brings, in place of the first golden reward
    Ref<SeasonPassLobbyBannersPresentation> banners;

    // To stop everything that one of these plays, it is replaced by a new one.
    std::optional<IEnumeratorSequencePlayer> lockPlayer{std::in_place};
    std::optional<IEnumeratorSequencePlayer> claimPlayer{std::in_place};
    std::optional<IEnumeratorSequencePlayer> dividerPlayer{std::in_place};
    std::optional<Hears<OnSeasonPassStepsUpdatedEvent>> stepsUpdated;
};

}  // namespace SeasonPass
