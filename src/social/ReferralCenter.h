#pragma once

#include "economy/SelectableReward.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"
#include "kit/Type.h"

// A place in the game that rewards sharing the player's code with friends.
class ShareSegment : public virtual Living {
  public:
    virtual bool IsAvailable() const = 0;
    // Gives the reward, and then shows it to the first.
    virtual void Share(Delegate<const Reward&> onShareSucceed, Delegate<> onShareFailed) = 0;

    SelectableReward reward;
};
class FreeLifeShareSegment : public ShareSegment {};
class EndGamePassiveShareSegment : public ShareSegment {};  // every few wins
class EndGameActiveShareSegment : public ShareSegment {};   // for a win after several losses

class ReferralCenter : public virtual Service {
  public:
    template <class T>
    Ptr<T> GetSegment() const {  // or none
        return As<T>(FindSegment(TypeOf<T>()));
    }

  protected:
    virtual Ptr<ShareSegment> FindSegment(const Type& type) const = 0;
};
