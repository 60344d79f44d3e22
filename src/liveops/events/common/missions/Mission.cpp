/*
 * Keeps a mission's progress within its target and raises Changed after progress or a claim is
 * stored.
 */
#include "liveops/events/common/missions/Mission.h"

#include <algorithm>

#include "foundation/base/KeyValueStore.h"

float Mission::DonePart() const {
    // Asked first, because a kind may override IsCompleted, and because a target of 0 must not
    // reach the division.
    if (IsCompleted()) return 1;
    return Target() > 0 ? std::clamp(static_cast<float>(Progress()) / static_cast<float>(Target()), 0.f, 1.f) : 0;
}

bool Mission::Claim(const std::function<void()>& give) {
    if (!CanClaim()) return false;
    KeyValues().Together([this, &give] {
        StoreClaimed();
        give();
    });
    Changed.Raise();
    return true;
}

void Mission::Add(int amount) {
    // At 8 of 10, an amount of 5 is cut to 2 before the addition, which also keeps huge amounts
    // from overflowing.
    if (amount > 0 && !IsCompleted()) SetProgress(Progress() + std::min(amount, Target() - Progress()));
}

void Mission::SetProgress(int progress) {
    if (IsCompleted()) return;
    StoreProgress(std::min(progress, Target()));
    Changed.Raise();
}
