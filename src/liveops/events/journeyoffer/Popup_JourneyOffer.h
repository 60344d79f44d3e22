#pragma once

#include "liveops/events/journeyoffer/JourneyOfferItem.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/ScrollView.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace JourneyOffer {

class JourneyOfferEventController;

// Shows what the package can hold, and how far the player has come. The last step that he reached stays in view.
class Popup_JourneyOffer : public GameState {
  public:
    void Setup(JourneyOfferEventController& newOffer);
    void OnPurchaseClick();

    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    void ShowPackage();
    void AddItems();
    void OnReached(int index);
    float ScrollPlaceOf(int index) const;
    void ScrollTo(int index);
    void ShowBubble(const JourneyOfferItem& item);
    void HideBubble() { bubble->SetActive(false); }

    Ptr<JourneyOfferEventController> offer;
    std::vector<Ref<JourneyOfferItem>> items;
    int lastShown = -1;    // the last step that was reached when the popup was opened before
    int lastReached = -1;  // the last one that was reached since then
    Connection scrolled;

    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<Node> refillSceneNode;  // says that lives are part of it
    Ref<TextAdapter> refillText;
    Ref<Node> discount;
    Ref<TextAdapter> discountText;
    Ref<TextAdapter> totalRewardText;
    Ref<TextAdapter> totalPriceText;
    Ref<Button> purchaseButton;
    Ref<ScrollView> rewardPlacement;
    Ref<JourneyOfferItem> itemMolde;
    Ref<Node> bubble;
    Ref<TextAdapter> bubbleText;
    float visualUpdateDelayStep = 0.4f;  // seconds between the cards that have news
    float scrollMoveDuration = 0.4f;
    int autoScrollIgnoredItemCountFromEnd = 2;
};

}  // namespace JourneyOffer
