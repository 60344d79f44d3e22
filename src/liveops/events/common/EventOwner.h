#pragma once

#include <functional>

#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "server/IUserProfile.h"

// Who has played an event on this phone. Whoever restores his game here may be another player: his prize waits on the
// server, also where the one before him was done with the event.
//
//     if (stored.isFinished.Get() && !stored.owner.IsAnother()) return Standing::Done;
//     stored.owner.Become([this] { stored.isFinished.Set(false); });  // when the controller is made
class EventOwner {
  public:
    explicit EventOwner(const std::string& key) : id(key + "_Player") {}

    bool IsAnother() const { return !id.Get().empty() && id.Get() != Player(); }
    void Become(const std::function<void()>& forget) const {
        if (id.Get() == Player()) return;
        ServiceLocator::Find<KeyValueStore>().Together([&] {
            if (IsAnother()) forget();
            id.Set(Player());
        });
    }

  private:
    static std::string Player() { return ServiceLocator::Find<IUserProfile>().GlobalUserId(); }

    const PersistentString id;  // empty where an earlier version has stored the event
};
