#pragma once

#include <vector>

#include "kit/Signal.h"
#include "server/client/BrisquelJWTRequestHandler.h"
#include "social/ReferralCenter.h"

enum class InitializeFailureReason { ServerIssue = 0, NetworkConnectionError = 1 };
enum class UseReferralCodeFailureReason {
    IncorrectCode = 0,
    AlreadyReferred = 1,
    NetworkConnectionError = 2,
    ServerIssue = 3,
    UsingOwnCode = 4
};
enum class ClaimRewardFailureReason {
    NotEnoughReferred = 0,
    AlreadyClaimed = 1,
    NotExists = 2,
    NetworkConnectionError = 3,
    ServerIssue = 4
};

// Asks the server about invitations, and gives what they bring.
class ReferralCenterServerController : public virtual Service {
  public:
    explicit ReferralCenterServerController(ReferralCenter& center) : center(center) {}

    // All there is to know, and from then on what changes. Whoever asks while an answer is on its way gets the same
    // one.
    void Refresh(Delegate<> onSucceed, Delegate<InitializeFailureReason> onFailure);
    void StartAutoUpdating();  // at once, and then again and again
    void StopAutoUpdating();
    Signal<> OnHasUnclaimedReward;  // whenever such an update finds a prize that waits

    // What is given is the player's when he is told of it, with the name of the friend whose code it is.
    void UseReferralCode(std::string code, Delegate<const RewardList&, const std::string&> onSuccess,
                         Delegate<UseReferralCodeFailureReason> onFailure);
    void ClaimReward(int goalId, Delegate<const RewardList&> onSuccess, Delegate<ClaimRewardFailureReason> onFailure);

  private:
    void OnData(Ptr<const ReferralData> answer);
    void OnNoData(InitializeFailureReason reason);
    void UpdateAndGoOn();

    ReferralCenter& center;
    std::vector<Delegate<>> waitingForData;
    std::vector<Delegate<InitializeFailureReason>> waitingForFailure;
    std::vector<int> claimedMeanwhile;  // goals whose prizes came after the last question about all there is
    bool isFetching = false;
    bool isUpdating = false;
};
inline ReferralCenterServerController& ReferralServer() {
    return ServiceLocator::Find<ReferralCenterServerController>();
}
