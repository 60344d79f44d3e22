#pragma once

#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/interface/Control.h"
#include "shell/framework/LocalText.h"

class DynamicSpecialOfferPackage;

// Shows an offer in an additional scene, for places where popups cannot open. It only asks the player; the caller
// sells.
class DynamicSpecialOfferPopUp : public Base {
  public:
    // Answers whether the player wants to buy, once the scene is closed again. The answer is no if the scene cannot be
    // opened.
    static void Spawn(const DynamicSpecialOfferPackage& offer, std::string_view popupScene, Delegate<bool> onAnswered);
    static inline bool IsOpen = false;

    void Describe(Fields& field) override;

  protected:
    void OnDestroyed() override { IsOpen = false; }

  private:
    void InitPopUp(const DynamicSpecialOfferPackage& offer);
    Routine WaitForButtonOperation(std::string scene, Delegate<bool> onAnswered);

    Ref<LocalText> titleText;
    Ref<LocalText> coinCountText;
    std::vector<Ref<LocalText>> powerUpsCountTexts;
    Ref<LocalText> realPriceText;
    Ref<LocalText> discountPriceText;
    Ref<LocalText> offPercentText;
    Ref<LocalText> compactDiscountText;
    std::string compactDiscountString;  // a term, like the next one
    std::string countLocalizedString;
    Ref<Button> purchaseButton;
    Ref<Button> closeButton;
};
