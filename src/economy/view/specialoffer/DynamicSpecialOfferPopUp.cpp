/*
 * Puts an offer on the screen in a scene of its own and reports a yes or no. Spawn adds the scene,
 * fills the popup found in it and starts a routine that waits for a button or the back key. The
 * routine removes the scene before it answers, so the caller can go on at once. IsOpen is shared
 * by all callers and is true from a successful Spawn until the scene goes.
 */
#include "economy/view/specialoffer/DynamicSpecialOfferPopUp.h"

#include <fmt/format.h>

#include "economy/shop/ShopLogTag.h"
#include "economy/shop/ShopPackages.h"
#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/Localization.h"
#include "shell/framework/Utilities.h"
#include "ui/MoneyStringFormatting.h"

const Named<DynamicSpecialOfferPopUp, Base> named("DynamicSpecialOfferSpace.DynamicSpecialOfferPopUp");

void DynamicSpecialOfferPopUp::Spawn(const DynamicSpecialOfferPackage& offer, std::string_view popupScene,
                                     Delegate<bool> onAnswered) {
    const Ptr<Node> scene = Scenes::Add(popupScene);
    const Ptr<DynamicSpecialOfferPopUp> popup = scene ? scene->Find<DynamicSpecialOfferPopUp>() : nullptr;
    if (!popup) {
        // A scene without the popup in it is removed again, so a failed attempt leaves nothing
        // behind and IsOpen stays as it was.
        if (scene) Scenes::Remove(popupScene);
        return onAnswered(false);
    }
    IsOpen = true;
    popup->InitPopUp(offer);
    // The routine gets its own string, because the view may not outlive the wait.
    popup->StartRoutine(popup->WaitForButtonOperation(std::string(popupScene), std::move(onAnswered)));
}

Routine DynamicSpecialOfferPopUp::WaitForButtonOperation(std::string scene, Delegate<bool> onAnswered) {
    const Quorvix::Utilities::ButtonChoice choice({*purchaseButton, *closeButton});
    const Until button = choice.Made(), back = Quorvix::Utilities::WaitForBackPress();
    co_await Until([button, back] { return button.condition() || back.condition(); });
    // Read before the scene is removed, since the buttons go with it. After a back press the
    // purchase button is not the chosen one, so the answer is no.
    const bool isWanted = choice.Chosen() == purchaseButton.Get();
    Scenes::Remove(scene);
    // Cleared before the answer, so that whoever receives it already finds the popup closed.
    IsOpen = false;
    onAnswered(isWanted);
}

void DynamicSpecialOfferPopUp::InitPopUp(const DynamicSpecialOfferPackage& offer) {
    if (titleText) titleText->SetText(offer.title.GetValue());
    // Each kind of reward has its fixed texts, so a second coin reward would overwrite the first.
    // The booster count goes into every text of `powerUpsCountTexts`. Any other kind is only
    // logged, and the popup still opens.
    for (const std::unique_ptr<Reward>& reward : offer.Rewards()) {
        if (As<CoinReward>(*reward))
            coinCountText->SetText(Localized(countLocalizedString, GroupedText(std::int64_t{reward->count})));
        else if (As<AllBoostersReward>(*reward))
            for (const Ref<LocalText>& text : powerUpsCountTexts) text->SetText(fmt::to_string(reward->count));
        else
            DebugPro::LogError<ShopLogTag>(
                fmt::format("[DynamicSpecialOfferPopup] Reward of type {} is not defined", TypeOf(*reward).FullName()));
    }
    realPriceText->SetText(MoneyStringFormatting::FormatMoneyToString(offer.discountInfo.beforeDiscountPrice));
    discountPriceText->SetText(MoneyStringFormatting::FormatMoneyToString(offer.price));
    // A scene may have either discount text, and the compact one wins. Both are optional in
    // Describe, but a scene without the compact text must have `offPercentText`.
    if (compactDiscountText)
        compactDiscountText->SetText(Localized(compactDiscountString, offer.tag.GetValue()));
    else
        offPercentText->SetText(offer.tag.GetValue());
}

void DynamicSpecialOfferPopUp::Describe(Fields& field) {
    Base::Describe(field);
    field("titleText", titleText, {.optional = true});
    field("coinCountText", coinCountText);
    field("powerUpsCountTexts", powerUpsCountTexts);
    field("realPriceText", realPriceText);
    field("discountPriceText", discountPriceText);
    field("offPercentText", offPercentText, {.optional = true});
    field("compactDiscountText", compactDiscountText, {.optional = true});
    field("compactDiscountString", compactDiscountString);
    field("countLocalizedString", countLocalizedString);
    field("purchaseButton", purchaseButton);
    field("closeButton", closeButton);
}
