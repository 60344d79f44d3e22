/*
 * Makes the season's clothes available in the wardrobe for as long as the handler lives, and
 * handles the card that shows them there. The constructor and the destructor work through the same
 * list of ids, copied from the steps at the start. A click on the card's purchase button first
 * looks for a running season with a step that gives the clothes, and only without one falls back
 * to the wardrobe's own purchase.
 */
#include "liveops/events/seasonpass/SeasonPassCharacterSkinsHandler.h"

#include "kit/Type.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "map/wardrobe/WardrobeServerConfigData.h"
#include "shell/framework/GameManager.h"

namespace SeasonPass {

const Named<WardrobeSkinElementSeasonPassPresentation, Base> named("WardrobeSkinElementSeasonPassPresentation");

SeasonPassCharacterSkinsHandler::SeasonPassCharacterSkinsHandler(const SeasonPassEventMetaData& data,
                                                                 const SeasonPassStepHandler& steps)
    : characterSkinRewardsId(steps.GetCharacterSkinIds()) {
    // Without a skins manager the member skins stays empty, and the destructor then has nothing to
    // undo.
    if (!ServiceLocator::Has<CharactersSkinsManager>()) return;
    skins = Skins();
    // One card component is shared by all the clothes of the season.
    const auto card = std::make_shared<WardrobeAssetComponent>(data.Look("WardrobeSkinCard"));
    for (const std::string& id : characterSkinRewardsId) skins->available.MakeCharacterSkinAvailable(id, {card});
}

// Clothes that the player has won stay in the wardrobe.
SeasonPassCharacterSkinsHandler::~SeasonPassCharacterSkinsHandler() {
    if (!skins) return;
    for (const std::string& id : characterSkinRewardsId)
        if (skins->available.CanMakeSkinNotAvailable(id)) skins->available.MakeCharacterSkinNotAvailable(id);
}

void WardrobeSkinElementSeasonPassPresentation::Setup(CharacterSkinData& newSkinData,
                                                      Delegate<CharacterSkinData&> onPreviewButtonClicked,
                                                      Delegate<CharacterSkinData&> onPurchaseButtonClicked) {
    // The purchase callback is captured by value, because the click comes long after Setup has
    // returned.
    const auto leadOn = [this, onPurchaseButtonClicked](CharacterSkinData& skin) {
        if (!GoToStep(skin)) onPurchaseButtonClicked(skin);  // the wardrobe may still sell them after the season
    };
    WardrobeSkinElement::Setup(newSkinData, std::move(onPreviewButtonClicked), {*this, leadOn});
}

// All checks come before the popup closes, so a result of false leaves the wardrobe open for the
// normal purchase.
bool WardrobeSkinElementSeasonPassPresentation::GoToStep(const CharacterSkinData& skin) {
    const auto season = Running<SeasonPassEventController>();
    const auto step = season ? season->steps.FindSkinRewardIndex(skin.Id()) : std::nullopt;
    if (!step) return false;
    // The wardrobe closes before the lobby opens. From here on only the local variables season and
    // step are used, not the card.
    GameManager::Instance()->CurrentPopup()->Close();
    season->lobby.OpenLobbyAndPointToStep(*step);
    return true;
}

void WardrobeSkinElementSeasonPassPresentation::SetPresenterAsUnlocked() {
    purchaseButton->GetNode().SetActive(false);
    // The button goes away for good clothes owners, and the mark shows only on the clothes that
    // are worn now.
    equippedMark->SetActive(skinData->IsCurrentlyApplied());
}

void WardrobeSkinElementSeasonPassPresentation::SetPresenterAsLocked() { purchaseButton->GetNode().SetActive(true); }

}  // namespace SeasonPass
