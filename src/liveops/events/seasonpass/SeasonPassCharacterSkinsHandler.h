#pragma once

#include "liveops/events/seasonpass/SeasonPassStepHandler.h"
#include "map/skins/CharactersSkinsManager.h"
#include "map/wardrobe/WardrobeElements.h"

namespace SeasonPass {

// While the season is running, the clothes that its steps give are shown in the wardrobe.
class SeasonPassCharacterSkinsHandler {
  public:
    SeasonPassCharacterSkinsHandler(const SeasonPassEventMetaData& data, const SeasonPassStepHandler& steps);
    ~SeasonPassCharacterSkinsHandler();
    SeasonPassCharacterSkinsHandler(const SeasonPassCharacterSkinsHandler&) = delete;

  private:
    const std::vector<std::string> characterSkinRewardsId;
    Ref<CharactersSkinsManager> skins;
};

// The card of such clothes in the wardrobe. It leads to the step that gives them.
class WardrobeSkinElementSeasonPassPresentation : public WardrobeSkinElement {
  public:
    void Setup(CharacterSkinData& newSkinData, Delegate<CharacterSkinData&> onPreviewButtonClicked,
               Delegate<CharacterSkinData&> onPurchaseButtonClicked) override;

  protected:
    void SetPresenterAsUnlocked() override;
    void SetPresenterAsLocked() override;

  private:
    bool GoToStep(const CharacterSkinData& skin);  // false if no running season gives these clothes
};

}  // namespace SeasonPass
