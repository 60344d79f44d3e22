#pragma once

#include <string>
#include <vector>

#include "ui/CounterUI.h"

class Type;

enum class HudType { Coin = 0, Life = 1, Key = 2, Ticket = 3, Star = 4, Booster = 5, EventProgress = 6 };

// One of the player's resources on a screen: its counter, and where rewards of it fly to.
class HudElement : public Base {
  public:
    HudType GetHudType() const { return type; }
    CounterUI& Counter() const { return *counter; }
    Node& HudPosition() const { return *hudPosition; }
    void Receive(int amount);                          // rewards that arrived here; plays the element's sound, if any
    bool IsSuitableFor(const Type& rewardType) const;  // whether it takes exactly this kind of reward

    void Describe(Fields& field) override;

  private:
    HudType type = HudType::Coin;
    std::vector<std::string> suitableForRewards;  // the names of their kinds
    Ref<Node> hudPosition;
    Ref<CounterUI> counter;
};
