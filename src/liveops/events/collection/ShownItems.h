#pragma once

#include "economy/Reward.h"
#include "foundation/base/DebugPro.h"
#include "kit/Type.h"

namespace Collection {

// Only shows what a won level has brought: the event has already counted the items. Each collection has its own kind,
// so that the items of two collections are not added up.
template <class Kind>
struct ShownItems : RewardKind<Kind> {
    using RewardKind<Kind>::RewardKind;
    void Apply() override {
        DebugPro::Log(LogType::ErrorLog,
                      std::string(TypeOf<Kind>().ShortName()) + " doesn't have any Apply functionality!");
    }
};

}  // namespace Collection
