#pragma once

#include <string>

#include "foundation/base/PersistentTypes.h"
#include "foundation/platform/Base.h"
#include "map/skins/CharacterSkinData.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "shell/framework/LocalText.h"

struct WardrobeCharacterName {
    CharacterName characterEnum = CharacterName::Brisquel;
    std::string characterLocalizedName;  // a term

    void Describe(Fields& field);
};

// Which clothes the player has looked at; the others are marked as new.
class WardrobePresentationProfiler {
  public:
    bool IsViewed(std::string_view skinId) const;
    void AddToViewedSkinIdsList(std::string_view skinId) const;  // adds it only once
    void ClearViewedSkinIds() const { viewedSkinIds.Set(""); }

  private:
    PersistentString viewedSkinIds{"Wardrobe_ViewedSkinIds"};  // each followed by a comma
};

// A card in the wardrobe.
class WardrobeElement : public Base {
  public:
    void Hide() { card->SetScale(0); }  // it keeps its place among the others
    void Appear();
    void Disappear();
    void DisableButtonsInteraction();  // without changing how it looks

    void Describe(Fields& field) override;

  private:
    Ref<Node> card;
};

// The card of a character, in his current clothes.
class WardrobeCharacterElementPresentation : public WardrobeElement {
  public:
    void Setup(const WardrobeCharacterName& characterNameData, Delegate<CharacterName> onElementButtonClicked);

    void Describe(Fields& field) override;

  private:
    Ref<Image> characterSprite;
    Ref<Node> notificationIcon;
    Ref<LocalText> characterName;
    Ref<Button> elementButton;
};

// The card of some clothes. Features that give clothes in their own way derive a card from this one.
class WardrobeSkinElement : public WardrobeElement {
  public:
    virtual void Setup(CharacterSkinData& newSkinData, Delegate<CharacterSkinData&> onPreviewButtonClicked,
                       Delegate<CharacterSkinData&> onPurchaseButtonClicked);
    void SetupChangeablePresentation();

    void Describe(Fields& field) override;

  protected:
    virtual void SetPresenterAsUnlocked() = 0;
    virtual void SetPresenterAsLocked() = 0;

    CharacterSkinData* skinData = nullptr;
    Ref<Button> purchaseButton;
    Ref<Button> previewButton;
    Ref<Node> equippedMark;

  private:
    Ref<Node> notificationMark;
    Ref<LocalText> skinNameText;
    Ref<Image> skinSprite;
};

// The card of clothes that the wardrobe sells or that the player owns.
class WardrobeSkinElementDefaultPresentation : public WardrobeSkinElement {
  public:
    void Describe(Fields& field) override;

  protected:
    void SetPresenterAsUnlocked() override;
    void SetPresenterAsLocked() override;

  private:
    Ref<LocalText> wardrobeMoneyPriceText;
    Ref<Node> coinPrice;
    Ref<LocalText> wardrobeCoinPriceText;
    std::string defaultPriceString;  // the term shown while the price is unknown
    Ref<Node> lockedMark;
    Ref<Node> comingSoon;
};
