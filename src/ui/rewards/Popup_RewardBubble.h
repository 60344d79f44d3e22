#pragma once

#include "economy/Reward.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

// Shows what something is worth, beside the thing that was touched. A tap anywhere closes the bubble:
//
//     GameManager::Instance()->OpenPopup<Popup_RewardBubble>(chest->GetNode(), rewards);
//     GameManager::Instance()->OpenPopup<Popup_RewardBubble>(badge->GetNode(),
//                                                            Localized("Archery/Message/BadgeBubble"));
class Popup_RewardBubble : public GameState {
  public:
    void Setup(const Node& target, const RewardList& rewardsToShow);
    void Setup(const Node& target, std::string_view words);
    // Makes the popup cover only the target. A touch elsewhere then closes it and also reaches what lies there, so that
    // another gift shows its contents at once.
    void LetTouchesThrough(const Node& target) { LetTouchesThrough(*this, target); }
    static void LetTouchesThrough(GameState& bubble, const Node& target);  // for any popup with a "background"

    void Describe(Fields& field) override;

  private:
    void PointAt(const Node& target);
    static Routine CloseWithTouchElsewhere(Ref<GameState> bubble);

    Ref<TextAdapter> wordsText;
    Ref<Node> container;  // the bubble; it stands on the target, as far as the screen has room
    Ref<Node> tail;       // always points at the target
    RewardList rewards;
};
