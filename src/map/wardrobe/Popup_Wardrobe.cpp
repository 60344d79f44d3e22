/*
 * Runs a popup with two views, the characters and then the skins of the chosen one. Setup has to
 * come first: it stores the characters and delegates and opens the first view. Each view builds
 * its cards and hands them to ReplaceCards, whose routine sends the old row away before the new
 * one appears, while ReplaceButtons exchanges the exit and back buttons. chosenCharacter tells
 * which view is current.
 */
#include "map/wardrobe/Popup_Wardrobe.h"

#include "kit/ValueType.h"
#include "map/skins/CharactersSkinsManager.h"
#include "map/wardrobe/WardrobeServerConfigData.h"

const Named<WardrobeMainMenuButton, Base> namedButton("Zoror3.Wardrobe.Presentation.WardrobeMainMenuButton");
const Named<Popup_Wardrobe, GameState> named("Popup_Wardrobe");

namespace {

constexpr float ELEMENTS_APPEAR_DELAY = 0.2f;  // seconds
constexpr float ELEMENTS_GAP_DELAY = 0.3f;
constexpr float SWITCH_BUTTONS_GAP_DELAY = 0.5f;
constexpr float BUTTONS_APPEAR_ANIMATION_DURATION = 0.3f;

}  // namespace

void Popup_Wardrobe::Setup(std::vector<WardrobeCharacterName> charactersNameData,
                           Delegate<CharacterSkinData&> newOnSkinSelected,
                           Delegate<CharacterSkinData&> newOnPurchaseButtonClicked) {
    charactersData = std::move(charactersNameData);
    onSkinSelected = std::move(newOnSkinSelected);
    onPurchaseButtonClicked = std::move(newOnPurchaseButtonClicked);
    // The first view has no way back, so this button starts at nothing instead of being seen
    // shrinking.
    backButton->SetScale(0);
    GotoWardrobeCharacterSelectState();
}

void Popup_Wardrobe::GotoWardrobeCharacterSelectState() {
    ReplaceButtons(*backButton, *exitButton);
    // ExchangeCards reads this once the old cards are gone: when it is empty, the previewed
    // character is destroyed instead of shown.
    chosenCharacter.reset();
    Cards cards;
    for (const WardrobeCharacterName& character : charactersData) {
        const auto card = wardrobeCharacterElementMolde->GetNode()
                              .Copy(*wardrobeCharacterElementsParent)
                              .Get<WardrobeCharacterElementPresentation>();
        card->Setup(character, {*this, &Popup_Wardrobe::GotoWardrobeSkinSelectState});
        cards.push_back(*card);
    }
    ReplaceCards(std::move(cards));
}

void Popup_Wardrobe::GotoWardrobeSkinSelectState(CharacterName character) {
    ReplaceButtons(*exitButton, *backButton);
    previewPresentation->DestroyCurrentCharacter();  // if the player is quick, there is still one
    chosenCharacter = character;
    Cards cards;
    for (CharacterSkinData* skin : Skins().available.GetAllAvailableCharacterSkinsForCharacter(character))
        if (const Ptr<WardrobeSkinElement> card = CreateCardOf(*skin)) {
            card->Setup(*skin, {*this, &Popup_Wardrobe::PreviewSkin}, onPurchaseButtonClicked);
            cards.push_back(*card);
        }
    ReplaceCards(std::move(cards));
    // Has to follow ReplaceCards and the choice of the character, since PreviewSkin refreshes the
    // cards in shown and compares the skin's owner with chosenCharacter. It also reports the worn
    // skin through onSkinSelected.
    if (const auto worn = Skins().applier.GetAppliedSkinForCharacter(character)) PreviewSkin(*worn);
}

Ptr<WardrobeSkinElement> Popup_Wardrobe::CreateCardOf(const CharacterSkinData& skin) {
    // A skin with its own asset component never falls back to the default card; if its template is
    // null, it gets no card.
    if (const auto own = skin.GetComponent<WardrobeAssetComponent>()) {
        const Ptr<const Template> molde = own->WardrobeSkinElementAsset();
        return molde ? molde->Place<WardrobeSkinElement>(*wardrobeSkinElementsParent) : nullptr;
    }
    // Other skins get the default card if they are collected or have a WardrobeSkinComponent. The
    // rest are left out.
    if (!skin.IsCollected() && !skin.GetComponent<WardrobeSkinComponent>()) return nullptr;
    return wardrobeSkinElementDefaultMolde->GetNode().Copy(*wardrobeSkinElementsParent).Get<WardrobeSkinElement>();
}

void Popup_Wardrobe::ReplaceCards(Cards next) {
    // The running exchange has to stop before its cards are destroyed. If the player goes quickly
    // from row A to B to C, A is destroyed at once, B starts to leave and C waits hidden.
    StopRoutines();
    for (const Ref<WardrobeElement>& card : leaving) card->GetNode().DestroyNow();
    leaving = std::exchange(shown, std::move(next));
    for (const Ref<WardrobeElement>& card : leaving) card->DisableButtonsInteraction();
    for (const Ref<WardrobeElement>& card : shown) {
        card->GetNode().SetActive(true);
        card->Hide();
    }
    StartRoutine(ExchangeCards());
}

Routine Popup_Wardrobe::ExchangeCards() {
    previewPresentation->Disappear();
    for (const Ref<WardrobeElement>& card : leaving) {
        card->Disappear();
        co_await Seconds(ELEMENTS_APPEAR_DELAY);
    }
    // With three old cards the loop above has taken 0.6 seconds, so the new row starts after about
    // 0.9.
    co_await Seconds(ELEMENTS_GAP_DELAY);
    for (const Ref<WardrobeElement>& card : leaving) card->GetNode().DestroyNow();
    leaving.clear();
    if (chosenCharacter)
        previewPresentation->Appear();
    else
        previewPresentation->DestroyCurrentCharacter();
    for (const Ref<WardrobeElement>& card : shown) {
        card->Appear();
        co_await Seconds(ELEMENTS_APPEAR_DELAY);
    }
}

// The first button shrinks away and the second one grows in its place.
void Popup_Wardrobe::ReplaceButtons(Node& buttonToReplace, Node& buttonToBeReplaced) {
    constexpr float Duration = BUTTONS_APPEAR_ANIMATION_DURATION;
    arrivingButton.Stop();  // a quick player may go back before it has arrived
    ScaleTo(buttonToReplace, 0, Duration).SetEase(Ease::InBack);
    arrivingButton = ScaleTo(buttonToBeReplaced, 1, Duration);
    // The delay counts from the start of the shrinking: 0.3 seconds for that and 0.5 of gap, so
    // the new button starts at 0.8 and is full size at 1.1.
    arrivingButton.SetDelay(Duration + SWITCH_BUTTONS_GAP_DELAY).SetEase(Ease::OutBack);
}

// A purchase that arrives late may be for another character than the player is looking at by then.
void Popup_Wardrobe::PreviewSkin(CharacterSkinData& skin) {
    // Only the preview depends on the chosen character; the delegate and the cards are served for
    // any skin.
    if (chosenCharacter == skin.OwnerCharacterName()) previewPresentation->Preview(skin);
    onSkinSelected(skin);
    UpdateSkinElements();
}

void Popup_Wardrobe::UpdateSkinElements() {
    // In the first view the cards are characters, for which the cast gives null, so nothing is
    // refreshed.
    for (const Ref<WardrobeElement>& card : shown)
        if (const auto skin = As<WardrobeSkinElement>(card)) skin->SetupChangeablePresentation();
}

void Popup_Wardrobe::UpdateGui() { hudPresentationController->UpdateHud(HudType::Coin); }

void Popup_Wardrobe::Describe(Fields& field) {
    GameState::Describe(field);
    field("wardrobeCharacterElementMolde", wardrobeCharacterElementMolde);
    field("wardrobeSkinElementDefaultMolde", wardrobeSkinElementDefaultMolde);
    field("previewPresentation", previewPresentation);
    field("wardrobeCharacterElementsParent", wardrobeCharacterElementsParent);
    field("wardrobeSkinElementsParent", wardrobeSkinElementsParent);
    field("exitButton", exitButton);
    field("backButton", backButton);
    field("hudPresentationController", hudPresentationController);
    field.Call("GotoWardrobeCharacterSelectState", &Popup_Wardrobe::GotoWardrobeCharacterSelectState);
    field.Call("Close", &Popup_Wardrobe::Close);
}

void WardrobeMainMenuButton::Describe(Fields& field) {
    Base::Describe(field);
    field.Call("Click", &WardrobeMainMenuButton::Click);
}
