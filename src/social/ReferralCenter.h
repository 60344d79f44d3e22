#pragma once

#include "economy/SelectableReward.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"
#include "kit/Type.h"

// A place in the game that rewards sharing the player's code with friends.
class ShareSegment : public virtual Living {
  public:
    virtual bool IsAvailable() const = 0;
    virtual bool HaveDailyQuota() const { return true; }  // or it comes back tomorrow
    // Gives the reward, and then shows it to the first.
    virtual void Share(Delegate<const Reward&> onShareSucceed, Delegate<> onShareFailed) = 0;

    SelectableReward reward;
};
class FreeLifeShareSegment : public ShareSegment {};
class EndGamePassiveShareSegment : public ShareSegment {};  // every few wins
class EndGameActiveShareSegment : public ShareSegment {};   // for a win after several losses
class ShopPassiveShareSegment : public ShareSegment {};     // a tile of the shop
class ShopActiveShareSegment : public ShareSegment {};      // for players short of coins who leave the shop

class ReferralCenter : public virtual Service {
  public:
    template <class T>
    Ptr<T> GetSegment() const {  // or none
        return As<T>(FindSegment(TypeOf<T>()));
    }

  protected:
    virtual Ptr<ShareSegment> FindSegment(const Type& type) const = 0;
};
