#pragma once

#include <vector>

#include "ui/RemainedTimePresenter.h"

class HardCurrencyPackage;
class Popup_Shop;

namespace DoubleCoin {

class DoubleCoinEventController;

// Lies over the main shop or one of its packages, and promises more coins. It is hidden while that is not true.
class DoubleCoinOverlay : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void SetupOverlay(int multiplier, Question<bool> newIsOfferValid);
    virtual void Show(bool value) { content->SetActive(value); }
    void Update() override;

  private:
    Question<bool> isOfferValid;
    Ref<Node> content;
    Ref<TextAdapter> multiplierText;
};

class DoubleCoinShopOverlay : public DoubleCoinOverlay {
  public:
    void Setup(const DoubleCoinEventController& event, Delegate<> newOnClick);
    void OnClick() { onClick(); }

    void Describe(Fields& field) override;

  private:
    Delegate<> onClick;
    Ref<RemainedTimePresenter> remainedTime;
};

class DoubleCoinPackageOverlay : public DoubleCoinOverlay {
  public:
    void Setup(const DoubleCoinEventController& event, const std::shared_ptr<HardCurrencyPackage>& package);

    void Describe(Fields& field) override;

  protected:
    void Show(bool value) override;

  private:
    std::vector<std::string> deactiveObjects;  // parts of the card that would be seen behind it
    Ref<TextAdapter> oldCoinText;
    Ref<TextAdapter> newCoinText;
};

// The coins in the package's first coin reward; 0 if there is none.
int CoinsIn(const HardCurrencyPackage& package);

// The overlays appear once their templates are loaded, if the shop is still open by then.
void AddOverlays(Popup_Shop& shop, const DoubleCoinEventController& event, Delegate<> onClick);

}  // namespace DoubleCoin
