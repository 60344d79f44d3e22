#pragma once

#include "economy/Events.h"
#include "foundation/base/Events.h"
#include "kit/Type.h"
#include "server/Events.h"
#include "social/ShareSegment.h"

// The prize for inviting a number of friends.
struct ReferralPrizeAuthoredData {
    int goalId = 0;  // counted from 1
    int referredPlayerRequire = 0;
    std::vector<SelectableReward> rewards = {};
    std::string rewardIcon = {};
    std::string description = {};  // a term, with a place for the count of each reward

    void Describe(Fields& field);
};

struct ReferralCenterSettings {
    int maxReferralGoal = 5;          // how many friends the last goal needs
    int autoUpdateIntervalTime = 25;  // seconds
    int unlockingLevelIndex = 0;
    std::vector<ReferralPrizeAuthoredData> authoredPrizes = {};
    std::vector<SelectableReward> welcome = {};  // given for a friend's code if the server's answer was lost
    ShareSegmentAuthoredData endGameActive = {};
    ShareSegmentAuthoredData endGamePassive = {};
    ShareSegmentAuthoredData freeLife = {};
    ShareSegmentAuthoredData shopActive = {};
    ShareSegmentAuthoredData shopPassive = {};

    void Describe(Fields& field);
};

struct ReferredPlayer {
    std::string globalUniqueId = {};
    std::string deviceId = {};
    std::string name = {};

    void Describe(Fields& field);
};

// What the server knows of the player's invitations.
struct ReferralData {
    struct GoalPrize {
        struct Prize {
            std::vector<SelectableReward> rewards;
            void Describe(Fields& field);
        };
        int goalId = 0;
        Prize reward = {};  // only its counts are used; they replace the authored ones

        void Describe(Fields& field);
    };

    static constexpr const char* Needed = "my_referral_code";
    std::string myReferralCode = {};
    std::optional<std::string> referralCodeInvitedWith = {};
    std::vector<int> claimedGoalPrizes = {};
    std::vector<ReferredPlayer> referredPlayers = {};
    std::vector<GoalPrize> goalPrizes = {};

    void Describe(Fields& field);
};

enum class ReferralGoalPrizeStatus { NotReach = 0, NotClaimed = 1, Claimed = 2 };

// The player's referral code, the friends invited with it, and the prizes for that. It keeps the server's latest
// answer.
class ReferralCenter : public virtual Service {
  public:
    explicit ReferralCenter(const ReferralCenterSettings& settings = {}, Question<bool> isInCampaign = {});

    bool IsInitialized() const { return isInitialized; }
    bool IsUnlocked() const { return isUnlocked; }
    bool IsAvailable() const { return isInitialized && isUnlocked; }
    void Unlock();
    DateTime UnlockedTime() const;  // DateTime::Latest() until then
    const ReferralCenterSettings& Settings() const { return settings; }

    void Initialize(const ReferralData& newData);
    void Update(const ReferralData& newData);  // only the invited friends and the claimed prizes

    const std::string& ReferralCode() const { return data.myReferralCode; }
    bool IsReferralCodeUsed() const { return isReferralCodeUsed; }  // the player has entered somebody else's code
    void SetReferralCodeUsed() { isReferralCodeUsed = true; }
    const std::vector<ReferredPlayer>& ReferredPlayers() const { return data.referredPlayers; }
    int NewReferredPlayersCount() const;  // since the player last looked
    bool HasNewReferredPlayer() const { return NewReferredPlayersCount() > 0; }
    void SetNewReferredPlayersChecked() const;

    float Progress() const;  // 0 with the first invited friend, 1 when the last goal is reached
    ReferralGoalPrizeStatus GetReferralGoalPrizeStatus(int goalId) const;
    bool HasUnclaimedReward() const;
    const std::vector<int>& ClaimedGoalPrizes() const { return data.claimedGoalPrizes; }
    void SetGoalPrizeClaimed(int goalId);
    RewardList GetGoalReferralReward(int goalId) const;

    template <class T>
    Ptr<T> GetSegment() const {  // none if there is no such segment
        for (const auto& segment : segments)
            if (const Ptr<T> found = As<T>(*segment)) return found;
        return nullptr;
    }
    std::string GetSegmentNameByTag(std::string_view tag) const;  // "None" if there is no such segment

  private:
    Ptr<const ReferralPrizeAuthoredData> PrizeOf(int goalId) const;
    void CheckLevel();
    void OnGameRestored();

    ReferralCenterSettings settings;
    ReferralData data;
    std::vector<std::unique_ptr<ShareSegment>> segments;
    bool isInitialized = false;
    bool isUnlocked = false;
    bool isReferralCodeUsed = false;
    Hears<GameOpenEvent> gameOpened{*this, &ReferralCenter::CheckLevel};
    Hears<OnLastUnlockedLevelChangedEvent> levelReached{*this, &ReferralCenter::CheckLevel};
    Hears<CloudServiceDataLoadFinishedEvent> restored{*this, &ReferralCenter::OnGameRestored};
};
inline ReferralCenter& Referrals() { return ServiceLocator::Find<ReferralCenter>(); }

struct ReferralCenterInitializedEvent : GameEvent {};
struct ReferralCenterUnlockedEvent : GameEvent {};
