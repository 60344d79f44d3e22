#pragma once

#include "economy/Reward.h"
#include "foundation/base/DebugPro.h"
#include "kit/Type.h"

namespace Collection {

// What a won level has brought, for showing alone: the event has counted it. Each collection has a kind of its own,
// lest two that play at once are added up.
template <class Kind>
struct ShownItems : RewardKind<Kind> {
    using RewardKind<Kind>::RewardKind;
    void Apply() override {
        DebugPro::Log(LogType::ErrorLog,
                      std::string(TypeOf<Kind>().ShortName()) + " doesn't have any Apply functionality!");
    }
};

}  // namespace Collection
