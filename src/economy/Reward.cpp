#include "economy/Reward.h"

#include "economy/SelectableReward.h"
#include "kit/ValueType.h"

Reward::Reward(const Reward& other) : BasicEntity(), count(other.count) {
    for (const auto& component : other.attached) Keep(component);
}

void Reward::ReadFrom(const SelectableReward& description) { count = description.count; }

void Reward::Describe(Fields& field) { field("count", count); }

void Reward::Keep(std::shared_ptr<Component> component) {
    AddComponent(*component);
    attached.push_back(std::move(component));
}

void InfiniteReward::ReadFrom(const SelectableReward& description) { SetDurationTime(description.count); }
