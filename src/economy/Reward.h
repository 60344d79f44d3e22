#pragma once

#include <concepts>
#include <memory>
#include <utility>
#include <vector>

#include "foundation/base/ComponentSystem.h"
#include "kit/Describe.h"

struct SelectableReward;

// Anything that the game gives to the player. A feature creates the reward, may show it, and grants it with one call of
// Apply; popups only show it. Components on the reward tell how to present it.
class Reward : public BasicEntity {
  public:
    Reward() = default;
    explicit Reward(int count) : count(count) {}
    Reward(const Reward& other);  // with the same components

    virtual void Apply() = 0;
    virtual std::unique_ptr<Reward> Clone() const = 0;
    // Reads the values from an authored description. Most kinds need only the count.
    virtual void ReadFrom(const SelectableReward& description);
    virtual void Describe(Fields& field);  // how shop packages store it, next to the name of its kind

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

// The base of each kind of reward. It implements Clone:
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

// A reward that lasts for a while, in whole minutes: a remainder of seconds is dropped.
class InfiniteReward : public Reward {
  public:
    InfiniteReward() = default;
    explicit InfiniteReward(int durationTime) { SetDurationTime(durationTime); }
    void ReadFrom(const SelectableReward& description) override;

    int DurationTime() const { return count * 60; }  // in seconds
    void SetDurationTime(int seconds) { count = seconds / 60; }
};

// A reward that consists of others, which are shown in its place.
class DecomposableReward {
  public:
    virtual ~DecomposableReward() = default;
    virtual RewardList Decompose() const = 0;  // copies of its simple rewards, only for showing
};
