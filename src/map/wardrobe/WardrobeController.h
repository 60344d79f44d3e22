#pragma once

#include "foundation/base/Hears.h"
#include "map/wardrobe/Popup_Wardrobe.h"
#include "map/wardrobe/WardrobeServerConfigData.h"

struct MainMenuOpenEvent;

// Shows the wardrobe's button in the main menu once the player has come far enough and there are clothes to choose
// from.
class WardrobeController : public virtual Service {
  public:
    WardrobeController();

    void TryActivateWardrobe();
    void Debug_ActivateWardrobe();  // whatever level the player has reached

  private:
    using Config = WardrobeServerConfigData::WardrobeConfig;
    void OnMenuOpened(const MainMenuOpenEvent& event);
    void Activate(const Config& config);
    void OpenWardrobe();

    void UpdateSkin(CharacterSkinData& skin);
    void HandlePurchaseButtonClicked(CharacterSkinData& skin);
    void Buy(CharacterSkinData& skin);
    void ShowSkinRewardPresenter(CharacterSkinData& skin);
    void UpdateGui();

    const int bundleVersion;
    const std::vector<WardrobeCharacterName> wardrobeCharacterNames;
    // Those of them whom the server lists and who have clothes.
    std::vector<WardrobeCharacterName> charactersData;
    Ref<WardrobeMainMenuButton> wardrobeMainMenuButton;
    Connection clicks;
    Ref<Popup_Wardrobe> wardrobePopup;
    Hears<MainMenuOpenEvent> menuOpened{*this, &WardrobeController::OnMenuOpened};
};
