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

// Asks the server about invitations, and gives the player the rewards for them.
class ReferralCenterServerController : public virtual Service {
  public:
    explicit ReferralCenterServerController(ReferralCenter& center) : center(center) {}

    // The first answer initializes the ReferralCenter, and later ones update it. A call made while a request is under
    // way gets the same answer.
    void Refresh(Delegate<> onSucceed, Delegate<InitializeFailureReason> onFailure);
    void StartAutoUpdating();  // at once, and then again and again
    void StopAutoUpdating();
    Signal<> OnHasUnclaimedReward;  // raised when such an update finds an unclaimed prize

    // The rewards have already been given when `onSuccess` is called with them and with the name of the friend whose
    // code it is.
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
    std::vector<int> claimedMeanwhile;  // goals whose prizes were claimed since the last Refresh began
    bool isFetching = false;
    bool isUpdating = false;
};
inline ReferralCenterServerController& ReferralServer() {
    return ServiceLocator::Find<ReferralCenterServerController>();
}
