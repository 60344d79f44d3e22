#pragma once

#include "ads/view/house/ProductPlacementPresentations.h"
#include "ads/view/house/SplashPlacement.h"
#include "foundation/base/Provided.h"
#include "ui/menu/MenuTask.h"

// Opens the popup once in each run by itself, if the player has not seen it before, and whenever its button is touched.
class ProductPlacementPopUpController : public Living {
  public:
    explicit ProductPlacementPopUpController(const ProductPlacementService& service);
    void RegisterMainMenuButton();
    static bool IsMainMenuUnobstructed();
    bool OpenManualPopUp();
    std::string Status() const;  // for developers

  private:
    static PersistentBool Shown(int creativeId);
    bool IsDue(int creativeId) const;  // by what was shown before
    bool CanShowAutomatically() const;
    void OpenAutomaticPopUp(MenuTurn turn);
    bool OpenPopUp(std::string_view placementId);
    void CreateButton(Node& column) const;

    const ProductPlacementService& service;
    bool hasTakenTurn = false;
    bool wasShownThisLaunch = false;
    std::optional<MenuTask> task;
};

// Plays at most one sound in each run, when it is requested.
class ProductPlacementAudioController {
  public:
    explicit ProductPlacementAudioController(const ProductPlacementService& service) : service(service) {}
    bool IsEligible() const;  // whether a request would play a sound
    ProductPlacementResult RequestInterstitialAudio();
    static void Stop();
    std::string Status() const;

  private:
    const ProductPlacementService& service;
    bool wasAttempted = false;
};

// The services for the maker's own adverts. They exist before the loading screen opens.
class ProductPlacementServices : public virtual Service {
  public:
    std::string Status();

    Provided<ProductPlacementService> service;
    ProductPlacementSplashController splash{*service};
    ProductPlacementPopUpController popUp{*service};
    ProductPlacementAudioController audio{*service};
};
