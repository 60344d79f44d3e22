#pragma once

#include "foundation/base/PersistentTypes.h"
#include "server/IUserProfile.h"

// Something of value that a server is asked for. The server may grant it although its answer gets lost. So the request
// is stored before it is sent, and stays stored until an answer settles it. It belongs to the player who asked: if
// another player's game is restored here, the request does not concern him, and the first player finds it again when he
// comes back.
//
//     const AskedFor<bool> prize{"Race_AskedForPrize"};
//
//     const bool isRepeated = prize.Ask(true);     // then send the request
//     Rewards::Give(coins, {prize.Settled()});     // it was granted: the gift and this are one write
//     if (!isRepeated && failure.IsRefusal()) prize.Settle();
//
// "You had that already" means yes to a repeated request, and no to a first one.
template <class T>
class AskedFor {
  public:
    explicit AskedFor(std::string_view key) : key(key) {}

    // Stores the request. Returns whether the same was asked for before and is not settled yet.
    bool Ask(const T& what) const {
        const bool isRepeated = Open() == what;
        Stored().Set(what);
        return isRepeated;
    }
    T Open() const { return Stored().Get(); }  // what is not settled yet; T() if there is nothing
    StoredValue Settled() const { return Stored().To({}); }
    void Settle() const { Settled().Write(); }

  private:
    PersistantType<T> Stored() const {
        const PersistantType<T> own(key + "_" + ServiceLocator::Find<IUserProfile>().GlobalUserId()), ofAnybody(key);
        // An earlier version did not store who had asked, so the request counts as the current player's from now on.
        if (const T asked = ofAnybody.Get(); asked != T()) {
            own.Set(asked);
            ofAnybody.Set({});
        }
        return own;
    }

    std::string key;
};
