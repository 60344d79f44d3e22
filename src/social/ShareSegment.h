#pragma once

#include "board/engine/Events.h"
#include "economy/SelectableReward.h"
#include "foundation/base/Hears.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Question.h"

class ReferralCenter;

struct ShareSegmentAuthoredData {
    bool isEnable = true;
    std::string tag = {};    // follows the code in the text that is shared
    bool isLimited = false;  // to `dailyQuota` rewards a day
    int dailyQuota = 0;
    SelectableReward reward = {};
    int threshold = 0;  // a number of losses, wins or coins, depending on the segment

    void Describe(Fields& field);
};

// A place in the game that rewards sharing the player's code with friends.
class ShareSegment : public virtual Living {
  public:
    ShareSegment(const ReferralCenter& referralCenter, const ShareSegmentAuthoredData& data, std::string_view name);

    bool IsAvailable() const;
    bool HaveDailyQuota() const { return !data.isLimited || storedQuota.Get(data.dailyQuota) >= 1; }
    // Lets the player share the code. If that succeeds, it gives the reward and then passes it to `onShareSucceed`.
    void Share(Delegate<const Reward&> onShareSucceed, Delegate<> onShareFailed);

    const std::string& Name() const { return name; }
    const std::string& Tag() const { return data.tag; }

    const SelectableReward& reward;

  protected:
    virtual bool IsInternalConditionsSatisfied() const { return true; }
    virtual void ResetInternalState() {}
    virtual std::unique_ptr<Reward> MakeReward() const { return reward.GetReward(); }

    const ShareSegmentAuthoredData data;

  private:
    void TryRecharge() const;
    void OnShared(Reward& given);

    const ReferralCenter& referralCenter;
    const std::string name;
    const PersistentInt storedQuota;  // how many rewards are left today
    const PersistentString storedDate;
};

// Gives lives to players who have too few.
class FreeLifeShareSegment : public ShareSegment {
  public:
    FreeLifeShareSegment(const ReferralCenter& center, const ShareSegmentAuthoredData& data)
        : ShareSegment(center, data, "FreeLifeShareSegment") {}
};

// A tile of the shop.
class ShopPassiveShareSegment : public ShareSegment {
  public:
    ShopPassiveShareSegment(const ReferralCenter& center, const ShareSegmentAuthoredData& data)
        : ShareSegment(center, data, "ShopPassiveShareSegment") {}
};

// For players short of coins who leave the shop without having bought anything.
class ShopActiveShareSegment : public ShareSegment, public EventListener {
  public:
    ShopActiveShareSegment(const ReferralCenter& center, const ShareSegmentAuthoredData& data);
    void OnEvent(const GameEvent& event, Ptr<Living> sender) override;

  protected:
    bool IsInternalConditionsSatisfied() const override;

  private:
    bool playerHasPurchased = false;  // the last event was a purchase
};

// The base of the segments that are offered after won levels. They follow how the campaign's levels end.
class EndGameShareSegment : public ShareSegment {
  protected:
    EndGameShareSegment(const ReferralCenter& center, const ShareSegmentAuthoredData& data, std::string_view name,
                        Question<bool> isInCampaign)
        : ShareSegment(center, data, name), isInCampaign(std::move(isInCampaign)) {}
    virtual void OnCampaignLevelEnded(LevelResult result) = 0;

    const Question<bool> isInCampaign;

  private:
    void OnLevelEnded(const LevelEndedEvent& ended) {
        if (isInCampaign()) OnCampaignLevelEnded(ended.result);
    }
    Hears<LevelEndedEvent> levelEnded{*this, &EndGameShareSegment::OnLevelEnded};
};

// Offered after every few wins.
class EndGamePassiveShareSegment : public EndGameShareSegment {
  public:
    EndGamePassiveShareSegment(const ReferralCenter& center, const ShareSegmentAuthoredData& data,
                               Question<bool> isInCampaign)
        : EndGameShareSegment(center, data, "EndGamePassiveShareSegment", std::move(isInCampaign)) {}

  protected:
    bool IsInternalConditionsSatisfied() const override { return isInCampaign() && data.threshold < wins; }
    void ResetInternalState() override { wins = 0; }
    std::unique_ptr<Reward> MakeReward() const override;
    void OnCampaignLevelEnded(LevelResult result) override { wins += result == LevelResult::Win; }

  private:
    void OnLevelScored(const LevelScoredEvent& scored) { levelCoins = scored.score; }

    int wins = 0;
    int levelCoins = 0;  // of the last win
    Hears<LevelScoredEvent> levelScored{*this, &EndGamePassiveShareSegment::OnLevelScored};
};

// Offered after a win that follows several losses.
class EndGameActiveShareSegment : public EndGameShareSegment {
  public:
    EndGameActiveShareSegment(const ReferralCenter& center, const ShareSegmentAuthoredData& data,
                              Question<bool> isInCampaign)
        : EndGameShareSegment(center, data, "EndGameActiveShareSegment", std::move(isInCampaign)) {}

  protected:
    bool IsInternalConditionsSatisfied() const override { return hasLostOften; }
    void ResetInternalState() override { losses = 0; }
    void OnCampaignLevelEnded(LevelResult result) override;

  private:
    int losses = 0;
    bool hasLostOften = false;  // before the last win
};

// Lets the player choose with whom to share the code.
class ShareMenu : public virtual Service {
  public:
    // `onShared` is told whether the player has shared it.
    virtual void Open(const std::string& code, const ShareSegment& caller, bool isRewarded,
                      Delegate<bool> onShared) = 0;
};
