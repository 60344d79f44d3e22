#pragma once

#include <optional>
#include <vector>

#include "kit/Signal.h"
#include "map/wardrobe/WardrobeElements.h"
#include "map/wardrobe/WardrobePreviewPresentation.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/GameState.h"
#include "ui/menu/HudPresentationController.h"

// Shows the characters' clothes. First the player chooses a character, then what that character wears.
class Popup_Wardrobe : public GameState {
  public:
    void Setup(std::vector<WardrobeCharacterName> charactersNameData, Delegate<CharacterSkinData&> newOnSkinSelected,
               Delegate<CharacterSkinData&> newOnPurchaseButtonClicked);

    void GotoWardrobeCharacterSelectState();
    void GotoWardrobeSkinSelectState(CharacterName character);
    void PreviewSkin(CharacterSkinData& skin);
    void UpdateSkinElements();  // after a purchase, or when the prices are known
    void UpdateGui();
    void Back() override {}  // only its own buttons close it

    void Describe(Fields& field) override;

  private:
    using Cards = std::vector<Ref<WardrobeElement>>;
    void ReplaceCards(Cards next);
    Routine ExchangeCards();
    void ReplaceButtons(Node& buttonToReplace, Node& buttonToBeReplaced);
    Ptr<WardrobeSkinElement> CreateCardOf(const CharacterSkinData& skin);

    Ref<WardrobeCharacterElementPresentation> wardrobeCharacterElementMolde;
    Ref<WardrobeSkinElementDefaultPresentation> wardrobeSkinElementDefaultMolde;
    Ref<WardrobePreviewPresentation> previewPresentation;
    Ref<Node> wardrobeCharacterElementsParent;
    Ref<Node> wardrobeSkinElementsParent;
    Ref<Node> exitButton, backButton;
    Ref<HudPresentationController> hudPresentationController;

    std::vector<WardrobeCharacterName> charactersData;
    Delegate<CharacterSkinData&> onSkinSelected;
    Delegate<CharacterSkinData&> onPurchaseButtonClicked;
    std::optional<CharacterName> chosenCharacter;  // whose clothes are shown
    Cards shown;
    Cards leaving;
    Tween arrivingButton;
};

// The wardrobe's button in the main menu, hidden until there is something to choose from.
class WardrobeMainMenuButton : public Base {
  public:
    Signal<> OnClick;

    void Describe(Fields& field) override;

  private:
    void Click() { OnClick.Raise(); }
};
