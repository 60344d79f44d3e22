#pragma once

#include "foundation/base/PersistentTypes.h"
#include "server/IUserProfile.h"

// Something of value that a server is asked for. It may be done and its answer be lost, so what is asked for is stored
// before it is sent, and outlives the game until an answer tells how things stand. It is a matter between the server
// and the player who asked: whoever restores his game here has not, and finds his own again when he comes back.
//
//     const AskedFor<bool> prize{"Race_AskedForPrize"};
//
//     const bool isRepeated = prize.Ask(true);     // and then it is sent
//     Rewards::Give(coins, {prize.Settled()});     // it was done: the gift and this are one write
//     if (!isRepeated && failure.IsRefusal()) prize.Settle();
//
// "You had that already" is a yes to what is repeated, and a no to what was asked for the first time.
template <class T>
class AskedFor {
  public:
    explicit AskedFor(std::string_view key) : key(key) {}

    // Whether the same was asked for before, and no answer has told what came of it.
    bool Ask(const T& what) const {
        const bool isRepeated = Open() == what;
        Stored().Set(what);
        return isRepeated;
    }
    T Open() const { return Stored().Get(); }  // T() when all is settled
    StoredValue Settled() const { return Stored().To({}); }
    void Settle() const { Settled().Write(); }

  private:
    PersistantType<T> Stored() const {
        const PersistantType<T> own(key + "_" + ServiceLocator::Find<IUserProfile>().GlobalUserId()), ofAnybody(key);
        // A former version did not tell who had asked. It was whoever plays now, and nobody after him.
        if (const T asked = ofAnybody.Get(); asked != T()) {
            own.Set(asked);
            ofAnybody.Set({});
        }
        return own;
    }

    std::string key;
};
