#pragma once

#include <concepts>
#include <memory>
#include <utility>
#include <vector>

#include "foundation/base/ComponentSystem.h"
#include "kit/Describe.h"

struct SelectableReward;

// Anything that the game hands to the player. A feature makes it, may show it, and grants it by one call of Apply;
// popups only present. Hints for the presentation travel with it as components.
class Reward : public BasicEntity {
  public:
    Reward() = default;
    explicit Reward(int count) : count(count) {}
    Reward(const Reward& other);  // with the same components

    virtual void Apply() = 0;
    virtual std::unique_ptr<Reward> Clone() const = 0;
    // Takes over what an authored description says; most kinds need no more than the count.
    virtual void ReadFrom(const SelectableReward& description);
    virtual void Describe(Fields& field);  // as shop packages hold it, beside the name of its kind

    template <std::derived_from<Component> T, class... Args>
    void Attach(Args&&... args) {
        Keep(std::make_shared<T>(std::forward<Args>(args)...));
    }

    int count = 0;

  private:
    void Keep(std::shared_ptr<Component> component);

    std::vector<std::shared_ptr<Component>> attached;
};

using RewardList = std::vector<std::unique_ptr<Reward>>;

// The base of each kind of reward, which makes it one that can be cloned:
//
//     struct CoinReward : RewardKind<CoinReward> {
//         using RewardKind::RewardKind;
//         void Apply() override;
//     };
template <class Kind, class Base = Reward>
class RewardKind : public Base {
  public:
    using Base::Base;
    std::unique_ptr<Reward> Clone() const override { return std::make_unique<Kind>(static_cast<const Kind&>(*this)); }
};

// Something for a while, in whole minutes: what is left over of the given seconds is dropped.
class InfiniteReward : public Reward {
  public:
    InfiniteReward() = default;
    explicit InfiniteReward(int durationTime) { SetDurationTime(durationTime); }
    void ReadFrom(const SelectableReward& description) override;

    int DurationTime() const { return count * 60; }  // in seconds
    void SetDurationTime(int seconds) { count = seconds / 60; }
};

// Made of others, and shown as them.
class DecomposableReward {
  public:
    virtual ~DecomposableReward() = default;
    virtual RewardList Decompose() const = 0;  // down to simple ones; copies, for showing
};
