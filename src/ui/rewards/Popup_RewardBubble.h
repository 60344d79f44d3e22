#pragma once

#include "economy/Reward.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

// Says what something is worth, beside what was touched; a tap anywhere closes it:
//
//     GameManager::Instance()->OpenPopup<Popup_RewardBubble>(chest->GetNode(), rewards);
//     GameManager::Instance()->OpenPopup<Popup_RewardBubble>(badge->GetNode(),
//     Localized("Archery/Message/BadgeBubble"));
class Popup_RewardBubble : public GameState {
  public:
    void Setup(const Node& target, const RewardList& rewardsToShow);
    void Setup(const Node& target, std::string_view words);
    // Covers nothing but the target then: a touch elsewhere closes it, and goes on to what lies there. So another gift
    // tells at once what is in it.
    void LetTouchesThrough(const Node& target);

    void Describe(Fields& field) override;

  private:
    void PointAt(const Node& target);
    Routine CloseWithTouchElsewhere();

    Ref<TextAdapter> wordsText;
    Ref<Node> container;  // the bubble; it stands on the target, as far as the screen has room
    Ref<Node> tail;       // always points there
    RewardList rewards;
};
