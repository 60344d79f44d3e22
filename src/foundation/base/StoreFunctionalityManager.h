#pragma once

#include <string>
#include <string_view>

#include "foundation/base/ServiceLocator.h"
#include "kit/EnumNames.h"

// Which app store this build is made for. Its name is what servers and analytics call the market.
enum class Store { GooglePlay = 0, CafeBazaar = 1, Myket = 2 };

// Hands the player over to another app of the device. The game gets no result.
class LinkOpener {
  public:
    enum class Action { View, Edit };

    virtual ~LinkOpener() = default;
    // Opens the link in the app of that package or, if it is empty, in whatever the device uses for such links.
    virtual void Open(const std::string& link, Action action, std::string_view appPackage) = 0;
};

// Leads the player to the game's page in its store. Purchases are made elsewhere.
class StoreFunctionalityManager : public virtual Service {
  public:
    StoreFunctionalityManager(Store store, std::string_view gamePackage, std::string_view developerId,
                              LinkOpener& links);

    std::string_view StoreName() const { return NameOf(store); }
    std::string GamePageURL() const;  // on the web, for texts to share

    void RequestRating() { RequestRatingFor(gamePackage); }
    void RequestRatingFor(std::string_view package);
    void RequestVisitPage() { RequestVisitPageFor(gamePackage); }
    void RequestVisitPageFor(std::string_view package);
    void RequestVisitDeveloperPage();

  private:
    Store store;
    std::string gamePackage;
    std::string developerId;
    LinkOpener& links;
};
