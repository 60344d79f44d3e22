/*
 * Fetches the referral state from the server and turns accepted codes and claims into rewards.
 * Refresh gathers callers around one request, whose answer passes through OnData into the
 * ReferralCenter or through OnNoData to the failure callbacks. UseReferralCode and ClaimReward
 * first leave a mark that they have asked, and settle it as the rewards are applied. If an answer
 * is lost the mark stays, so a later refusal saying that the prize was already given is treated as
 * success.
 */
#include "social/client/ReferralCenterServerController.h"

#include <algorithm>

#include "analytics/ResourcePlace.h"
#include "economy/RewardConversionUtility.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/ScenorEx.h"
#include "foundation/base/TimeScheduler.h"
#include "kit/ValueType.h"
#include "server/client/AskedFor.h"
#include "server/client/BrisquelServerCommunicationService.h"

namespace {

struct UseCodeRequestBody {
    std::string code;

    void Describe(Fields& field) { field("referral_code", code); }
};

// The nesting and the keys, spaces included, must match the server's answer exactly. The prizes
// lie in "Referral reward config", then "referral reward", then "prizesConfigs".
struct UseCodeResponseBody {
    struct PrizeConfig {
        std::string name;
        int count = 0;

        void Describe(Fields& field) {
            field("name", name);
            field("count", count);
        }
    };
    struct ReferredReward {
        std::vector<PrizeConfig> prizesConfigs;

        void Describe(Fields& field) { field("prizesConfigs", prizesConfigs); }
    };
    struct ReferredPrizeData {
        ReferredReward referredReward;

        void Describe(Fields& field) { field("referral reward", referredReward); }
    };
    std::vector<ReferredPrizeData> referredPrizeData;
    std::string usernameReferred;

    void Describe(Fields& field) {
        field("Referral reward config", referredPrizeData);
        field("user_name_referred", usernameReferred);
    }
};

struct ClaimRewardRequestBody {
    int goalId;

    void Describe(Fields& field) { field("claimed_prize", goalId); }
};
// Nothing is read from the answer to a claim. Its arrival is the confirmation, and the rewards
// come from the ReferralCenter.
struct ClaimRewardResponseBody {
    void Describe(Fields&) {}
};

// Only the first entry counts.
RewardList RewardsIn(const UseCodeResponseBody& answer) {
    RewardList rewards;
    // Calling front() on an empty vector is undefined, so an answer without entries ends here with
    // no rewards.
    if (answer.referredPrizeData.empty()) return rewards;
    for (const auto& prize : answer.referredPrizeData.front().referredReward.prizesConfigs) {
        // A prize called "Coin" with count 50 becomes CoinReward(50). A name that matches neither
        // line is skipped.
        if (prize.name == "Coin") rewards.push_back(std::make_unique<CoinReward>(prize.count));
        if (prize.name == "AllBooster") rewards.push_back(std::make_unique<AllBoostersReward>(prize.count));
    }
    return rewards;
}

template <class Reason>
struct ReferralRefusal {
    std::string_view message;
    Reason reason;
};

// The server gives its reason for a refusal as a text.
template <class Reason, std::size_t Count>
Reason ReasonOf(const BrisquelJWTFailureResponse& failure, const ReferralRefusal<Reason> (&refusals)[Count]) {
    // A 503 means a missing connection only when it did not come from the server. A 503 sent by
    // the server itself goes on to the texts and, if none matches, ends as ServerIssue.
    constexpr int NoConnection = 503;
    if (!failure.isFromServer && failure.statusCode == NoConnection) return Reason::NetworkConnectionError;
    // The whole text must match. An unknown wording becomes ServerIssue, which the callers below
    // treat as an unclear outcome.
    for (const ReferralRefusal<Reason>& refusal : refusals)
        if (refusal.message == failure.message) return refusal.reason;
    return Reason::ServerIssue;
}

// Every refusal is a ServerIssue here, so one entry is enough; C++ has no empty arrays.
constexpr ReferralRefusal<InitializeFailureReason> initializeRefusals[] = {{"", InitializeFailureReason::ServerIssue}};
// These texts are compared character by character, including the full stop in "Not found.", so
// they must change together with the server's.
constexpr ReferralRefusal<UseReferralCodeFailureReason> useCodeRefusals[] = {
    {"Not found.", UseReferralCodeFailureReason::IncorrectCode},
    {"already referred", UseReferralCodeFailureReason::AlreadyReferred}};
constexpr ReferralRefusal<ClaimRewardFailureReason> claimRefusals[] = {
    {"Not enough referred. you have not invited 4 person", ClaimRewardFailureReason::NotEnoughReferred},
    {"referred prize goal Id not found", ClaimRewardFailureReason::NotExists},
    {"you claimed this reward before", ClaimRewardFailureReason::AlreadyClaimed}};

// A callback that is added twice is called once.
template <class Callback>
void AddOnce(std::vector<Callback>& waiting, Callback callback) {
    if (std::ranges::find(waiting, callback) == waiting.end()) waiting.push_back(std::move(callback));
}

// What the server may have given although its answer was lost.
const AskedFor<bool> welcome("ReferralCenter_AskedForWelcome");
// Each goal has a mark of its own, such as "ReferralCenter_AskedForPrize_3" for goal 3. Ask, Open
// and Settle are called on separate temporary objects, so only the key ties them together.
AskedFor<bool> PrizeOf(int goalId) { return AskedFor<bool>("ReferralCenter_AskedForPrize_" + std::to_string(goalId)); }

BrisquelJWTRequestHandler& Server() {
    return ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler();
}

}  // namespace

// --- What the server knows

void ReferralCenterServerController::Refresh(Delegate<> onSucceed, Delegate<InitializeFailureReason> onFailure) {
    // Both callbacks are queued before the check below, so a caller that finds a request under way
    // is still told its result.
    AddOnce(waitingForData, std::move(onSucceed));
    AddOnce(waitingForFailure, std::move(onFailure));
    if (std::exchange(isFetching, true)) return;
    // From here on the list gathers claims that the coming answer may not know about yet.
    claimedMeanwhile.clear();
    const auto fail = [this](const BrisquelJWTFailureResponse& failure) {
        OnNoData(ReasonOf(failure, initializeRefusals));
    };
    Server().SendRequest<ReferralData>(BrisquelJWTRequest<>("referral/"),
                                       {*this, &ReferralCenterServerController::OnData}, {*this, fail});
}

// A prize that the server counts as given, but that never reached the player, can still be claimed.
void ReferralCenterServerController::OnData(Ptr<const ReferralData> answer) {
    // An answer without data counts as a failure, and the ReferralCenter keeps what it had.
    if (!answer) return OnNoData(InitializeFailureReason::ServerIssue);
    ReferralData data = *answer;
    // If the server lists goals 1 and 2 as claimed and the mark of goal 2 is still open, only goal
    // 1 stays in the list. The player can then claim goal 2 again, and ClaimReward turns the
    // server's AlreadyClaimed into the missing rewards.
    std::erase_if(data.claimedGoalPrizes, [](int goalId) { return PrizeOf(goalId).Open(); });
    // The same holds for the welcome reward: while its mark is open, the code counts as not yet
    // used.
    if (welcome.Open()) data.referralCodeInvitedWith.reset();
    if (center.IsInitialized())
        center.Update(data);
    else
        center.Initialize(data);
    // The answer may have been made before these claims reached the server. Without this step it
    // would offer their prizes again.
    for (const int goalId : claimedMeanwhile) center.SetGoalPrizeClaimed(goalId);
    // Cleared before the callbacks run, so that one of them can start a new Refresh.
    isFetching = false;
    waitingForFailure.clear();
    // The list is emptied before the loop, so a callback that calls Refresh adds to a fresh list
    // and not to the one being walked.
    for (const Delegate<>& succeed : std::exchange(waitingForData, {})) succeed();
}

// Ends a Refresh without touching the ReferralCenter. The success callbacks are dropped, and the
// failure callbacks are taken out of their list before they are called, as in OnData.
void ReferralCenterServerController::OnNoData(InitializeFailureReason reason) {
    isFetching = false;
    waitingForData.clear();
    for (const auto& fail : std::exchange(waitingForFailure, {})) fail(reason);
}

void ReferralCenterServerController::StartAutoUpdating() {
    // A second start while updating is ignored, as it would begin a second chain of updates.
    if (!std::exchange(isUpdating, true)) UpdateAndGoOn();
}

// Drops the next scheduled round. A request that has already been sent still delivers its answer.
void ReferralCenterServerController::StopAutoUpdating() {
    isUpdating = false;
    ServiceLocator::Find<TimeScheduler>().UnSchedule({*this, &ReferralCenterServerController::UpdateAndGoOn});
}

void ReferralCenterServerController::UpdateAndGoOn() {
    const auto tell = [this] {
        if (center.HasUnclaimedReward()) OnHasUnclaimedReward.Raise();
    };
    Refresh({*this, tell}, {});
    // The next round is scheduled when the request is sent and not when its answer comes, so a
    // failed request does not end the chain.
    ServiceLocator::Find<TimeScheduler>().Schedule(float(center.Settings().autoUpdateIntervalTime),
                                                   {*this, &ReferralCenterServerController::UpdateAndGoOn});
}

// --- What invitations bring

void ReferralCenterServerController::UseReferralCode(std::string code,
                                                     Delegate<const RewardList&, const std::string&> onSuccess,
                                                     Delegate<UseReferralCodeFailureReason> onFailure) {
    // Converted first, so that the comparison with the player's own code and the request use the
    // same form.
    code = ScenorEx::TypedCode(code);
    // Both local refusals come before Ask, so they leave no mark behind.
    if (code == center.ReferralCode()) return onFailure(UseReferralCodeFailureReason::UsingOwnCode);
    if (center.IsReferralCodeUsed()) return onFailure(UseReferralCodeFailureReason::AlreadyReferred);

    // The mark must be set before sending, or a lost answer would leave no trace. The result tells
    // whether an earlier attempt was left unsettled.
    const bool isRepeated = welcome.Ask(true);
    // Gives the rewards. Without an answer, as after a repeated attempt, they come from the
    // settings and the friend's name stays empty.
    const auto take = [this, onSuccess](Ptr<const UseCodeResponseBody> answer) {
        center.SetReferralCodeUsed();
        const RewardList rewards =
            answer ? RewardsIn(*answer) : RewardConversionUtility::GetRewards(center.Settings().welcome);
        // Settling the mark and applying the rewards belong together. A mark settled without its
        // rewards would leave no way to get them later.
        KeyValues().Together([&] {
            welcome.Settle();
            for (const auto& reward : rewards) reward->Apply();
        });
        onSuccess(rewards, answer ? answer->usernameReferred : "");
    };
    const auto fail = [isRepeated, take, onFailure](const BrisquelJWTFailureResponse& failure) {
        const UseReferralCodeFailureReason reason = ReasonOf(failure, useCodeRefusals);
        // Suppose the first attempt ends in ServerIssue, so its mark stays open. The second is
        // then repeated, and "already referred" means that the first one did succeed, so the
        // welcome rewards are given now.
        if (isRepeated && reason == UseReferralCodeFailureReason::AlreadyReferred) return take(nullptr);
        // A clear refusal of a first attempt proves that nothing was given. After a repeated one
        // the earlier attempt is still in doubt, so its mark stays.
        if (!isRepeated && reason != UseReferralCodeFailureReason::ServerIssue) welcome.Settle();
        onFailure(reason);
    };
    Server().SendRequest<UseCodeResponseBody>(
        BrisquelJWTRequest("referral/use_code/", "POST", UseCodeRequestBody{code}), {*this, take}, {*this, fail});
}

// Works like UseReferralCode, with one mark for each goal. The rewards come from the
// ReferralCenter in both cases, so a repeated claim gives the same ones as a first.
void ReferralCenterServerController::ClaimReward(int goalId, Delegate<const RewardList&> onSuccess,
                                                 Delegate<ClaimRewardFailureReason> onFailure) {
    const bool isRepeated = PrizeOf(goalId).Ask(true);
    const auto take = [this, goalId, onSuccess](Ptr<const ClaimRewardResponseBody>) {
        const RewardList rewards = center.GetGoalReferralReward(goalId);
        const ResourcePlace from({"Misc", "Referral"});
        center.SetGoalPrizeClaimed(goalId);
        // Lets OnData mark the goal again if a Refresh is under way. Otherwise the entry has no
        // effect, and the next request clears it.
        claimedMeanwhile.push_back(goalId);
        KeyValues().Together([&] {
            PrizeOf(goalId).Settle();
            for (const auto& reward : rewards)
                if (!As<MapItemStateReward>(*reward)) reward->Apply();  // the map shows those when it opens
        });
        onSuccess(rewards);
    };
    const auto fail = [goalId, isRepeated, take, onFailure](const BrisquelJWTFailureResponse& failure) {
        const ClaimRewardFailureReason reason = ReasonOf(failure, claimRefusals);
        // The earlier claim reached the server but its answer did not reach the player, so the
        // rewards are given now.
        if (isRepeated && reason == ClaimRewardFailureReason::AlreadyClaimed) return take(nullptr);
        if (!isRepeated && reason != ClaimRewardFailureReason::ServerIssue) PrizeOf(goalId).Settle();
        onFailure(reason);
    };
    Server().SendRequest<ClaimRewardResponseBody>(
        BrisquelJWTRequest("referral/claim/", "POST", ClaimRewardRequestBody{goalId}), {*this, take}, {*this, fail});
}
