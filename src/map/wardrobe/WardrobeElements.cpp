/*
 * Fills and animates the wardrobe's cards and remembers which clothes the player has looked at.
 * Setup connects a card's buttons to the delegates it is given and sets its picture and name. For
 * clothes, SetupChangeablePresentation then sets what may change later and can be run again alone;
 * it chooses between a locked and an unlocked look, which the derived card draws. Cards of
 * characters and of clothes both take their mark for new things from the same persistent list of
 * ids.
 */
#include "map/wardrobe/WardrobeElements.h"

#include <algorithm>

#include "kit/Text.h"
#include "kit/ValueType.h"
#include "map/skins/CharactersSkinsManager.h"
#include "map/wardrobe/WardrobeServerConfigData.h"
#include "runtime/interface/Canvas.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/Localization.h"
#include "ui/MoneyStringFormatting.h"

const Named<WardrobeCharacterElementPresentation, Base> namedCharacter(
    "Zoror3.Wardrobe.Presentation.WardrobeCharacterElementPresentation");
const Named<WardrobeSkinElementDefaultPresentation, Base> namedSkin(
    "Zoror3.Wardrobe.Presentation.WardrobeSkinElementDefaultPresentation");

namespace {

constexpr float ANIMATION_DURATION = 0.4f;

}  // namespace

void WardrobeCharacterName::Describe(Fields& field) {
    field("characterEnum", characterEnum);
    field("characterLocalizedName", characterLocalizedName);
}

bool WardrobePresentationProfiler::IsViewed(std::string_view skinId) const {
    // The commas on both sides make only whole ids match. With "12,3," stored, the search runs
    // over ",12,3,": it finds ",12," and ",3," but not ",2,". The comma put in front lets the
    // first id match as well.
    return ("," + viewedSkinIds.Get()).find("," + std::string(skinId) + ",") != std::string::npos;
}

void WardrobePresentationProfiler::AddToViewedSkinIdsList(std::string_view skinId) const {
    // Ids are appended with their comma, so "a," becomes "a,b,". An id must not contain a comma
    // itself, or its parts would count as ids of their own.
    if (!IsViewed(skinId)) viewedSkinIds.Set(viewedSkinIds.Get() + std::string(skinId) + ",");
}

// OutBack shoots a little past full size before it settles, and InBack swells a little before it
// shrinks. After Hide, the card grows from nothing.
void WardrobeElement::Appear() { ScaleTo(*card, 1, ANIMATION_DURATION).SetEase(Ease::OutBack); }
void WardrobeElement::Disappear() { ScaleTo(*card, 0, ANIMATION_DURATION).SetEase(Ease::InBack); }

void WardrobeElement::DisableButtonsInteraction() { GetNode().AddScript<CanvasGroup>().SetTouchable(false); }

void WardrobeElement::Describe(Fields& field) {
    Base::Describe(field);
    field("card", card);
}

void WardrobeCharacterElementPresentation::Setup(const WardrobeCharacterName& characterNameData,
                                                 Delegate<CharacterName> onElementButtonClicked) {
    const CharacterName character = characterNameData.characterEnum;
    // If no clothes are applied, the picture stays as the template has it.
    if (const auto worn = Skins().applier.GetAppliedSkinForCharacter(character))
        characterSprite->SetSprite(worn->Config().skinWithCharacterIcon.resourcePath);
    characterName->SetText(Localized(characterNameData.characterLocalizedName));
    // A single outfit that was not looked at is enough for the icon; a character without available
    // clothes gets none.
    const auto isNew = [](const CharacterSkinData* skin) {
        return !WardrobePresentationProfiler().IsViewed(skin->Id());
    };
    notificationIcon->SetActive(
        std::ranges::any_of(Skins().available.GetAllAvailableCharacterSkinsForCharacter(character), isNew));
    // The character is captured by value, so the name data need not outlive this call.
    elementButton->Clicked.Add({*this, [onElementButtonClicked, character] { onElementButtonClicked(character); }});
}

void WardrobeCharacterElementPresentation::Describe(Fields& field) {
    WardrobeElement::Describe(field);
    field("characterSprite", characterSprite);
    field("notificationIcon", notificationIcon);
    field("characterName", characterName);
    field("elementButton", elementButton);
}

// Adds click handlers, so it belongs at the start of a card's life; later refreshes go through
// SetupChangeablePresentation. The card keeps only a pointer to the clothes, which must therefore
// outlive it.
void WardrobeSkinElement::Setup(CharacterSkinData& newSkinData, Delegate<CharacterSkinData&> onPreviewButtonClicked,
                                Delegate<CharacterSkinData&> onPurchaseButtonClicked) {
    // Has to come first: the handlers and both looks read the clothes through this pointer.
    skinData = &newSkinData;
    previewButton->Clicked.Add({*this, [this, onPreviewButtonClicked] { onPreviewButtonClicked(*skinData); }});
    purchaseButton->Clicked.Add({*this, [this, onPurchaseButtonClicked] { onPurchaseButtonClicked(*skinData); }});
    skinSprite->SetSprite(skinData->Config().skinIcon.resourcePath);
    skinNameText->SetText(Localized(skinData->Config().skinName));
    SetupChangeablePresentation();
}

// Needs an earlier Setup, as skinData is null until then.
void WardrobeSkinElement::SetupChangeablePresentation() {
    notificationMark->SetActive(!WardrobePresentationProfiler().IsViewed(skinData->Id()));
    if (skinData->IsCollected())
        SetPresenterAsUnlocked();
    else
        SetPresenterAsLocked();
}

void WardrobeSkinElement::Describe(Fields& field) {
    WardrobeElement::Describe(field);
    field("purchaseButton", purchaseButton);
    field("previewButton", previewButton);
    field("equippedMark", equippedMark);
    field("notificationMark", notificationMark);
    field("skinNameText", skinNameText);
    field("skinSprite", skinSprite);
}

// Clothes can be bought while their card is on screen, so this turns off each thing that the
// locked look may have turned on. The equipped mark is set anew because the player may have
// changed clothes.
void WardrobeSkinElementDefaultPresentation::SetPresenterAsUnlocked() {
    purchaseButton->GetNode().SetActive(false);
    comingSoon->SetActive(false);
    lockedMark->SetActive(false);
    equippedMark->SetActive(skinData->IsCurrentlyApplied());
}

void WardrobeSkinElementDefaultPresentation::SetPresenterAsLocked() {
    const Ptr<WardrobeSkinComponent> offer = skinData->GetComponent<WardrobeSkinComponent>();
    // Without an offer the card keeps the look it had.
    if (!offer) return;
    // Returns before the purchase button would be turned on, as there is nothing to buy yet.
    if (offer->IsComingSoon) {
        comingSoon->SetActive(true);
        return lockedMark->SetActive(true);
    }
    purchaseButton->GetNode().SetActive(true);
    // Money goes before coins: clothes with a price in the store and a coin cost of 500 show only
    // the money price. Both texts are filled below, but visibility is decided here.
    wardrobeMoneyPriceText->GetNode().SetActive(offer->IsForMoney());
    coinPrice->SetActive(offer->IsForCoins());
    wardrobeCoinPriceText->SetText(std::to_string(offer->CoinCost));
    const Money& price = offer->ShopPackage->price;
    // An amount of 0 stands for a price that is not known yet. The price is read anew on each
    // call, so a refresh after the prices arrive replaces the term.
    wardrobeMoneyPriceText->SetText(price.Amount() == 0 ? Localized(defaultPriceString)
                                                        : MoneyStringFormatting::FormatMoneyToString(price));
}

void WardrobeSkinElementDefaultPresentation::Describe(Fields& field) {
    WardrobeSkinElement::Describe(field);
    field("wardrobeMoneyPriceText", wardrobeMoneyPriceText);
    field("coinPrice", coinPrice);
    field("wardrobeCoinPriceText", wardrobeCoinPriceText);
    field("defaultPriceString", defaultPriceString);
    field("lockedMark", lockedMark);
    field("comingSoon", comingSoon);
}
