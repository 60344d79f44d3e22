#pragma once

#include <functional>

#include "kit/Delegate.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

// Shows how much the player has of something that comes back with time, and when the next one comes. Sells a full
// refill.
class RefillPopup : public GameState {
  public:
    void Describe(Fields& field) override;

  protected:
    void ShowPrice();
    void ShowCount(int count, bool isFull, bool hasAdvert);
    void ShowTimer(int remainTime);
    // Like Purchase::Pay, but also tells the player of the success with that term.
    bool Buy(std::string_view reason, const std::function<void()>& refill, std::string_view page, Delegate<> onShopped,
             std::string_view termOfSuccess);

    Ref<TextAdapter> energyCountText;

  private:
    int fullPrice = 0;
    Ref<TextAdapter> addLifeCounterText;
    Ref<Node> addLifeCounterLabelSceneNode;
    Ref<Node> fullLifeInfoSceneNode;
    Ref<Node> getLifeInfoSceneNode;
    Ref<Node> purchaseButtonSceneNode;
    Ref<Node> videoAdButtonSceneNode;
    Ref<TextAdapter> priceText;
};
