#pragma once

#include "ads/view/house/ProductPlacementService.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"

// The advert on the loading screen. An earlier run has stored it, as no list can arrive so early. It is shown at most
// once in each run, and only as often as its revision allows.
class ProductPlacementSplashController : public Living {
  public:
    explicit ProductPlacementSplashController(ProductPlacementService& service);

    std::string TryRequestSplash();  // its sprite; empty when there is none to show
    void RecordSplashDisplay();      // call it once the splash has really been seen
    std::string Status(const ProductPlacementServerConfig::Splash& saved) const;  // for developers

  private:
    struct Kept {
        Creative creative;
        std::string sprite;
    };
    static std::filesystem::path File(std::string_view ending);
    static std::optional<Kept> Load();
    void OnInventoryReady();
    bool CanDisplay() const;

    ProductPlacementService& service;
    const PersistentString revision{"ProductPlacement_SplashRevision"};
    const PersistentInt displays{"ProductPlacement_SplashDisplays"};
    std::optional<Kept> shown;
    bool wasRequested = false;
    bool wasSeen = false;
};

// Shows the splash over the designed picture. Without a splash, that picture stays.
class ProductPlacementSplashBackground : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void LateUpdate() override;

  private:
    Ref<Image> background;
    Ref<Node> loadingLogo;  // hidden to make room for the advert
    int visibleFrames = 0;
};
