/*
 * Checks which links are opened for each app store. A table gives the expected store name, web
 * page and links, and one loop runs the same three requests against every row. The manager gets a
 * recording link opener, so nothing is really opened.
 */
#include <gmock/gmock.h>
#include <vector>

#include "foundation/base/StoreFunctionalityManager.h"

namespace {

struct OpenedLinks : LinkOpener {
    std::vector<std::string> opened;
    void Open(const std::string& link, Action action, std::string_view appPackage) override {
        opened.push_back((action == Action::Edit ? "edit " : "view ") + link + (appPackage.empty() ? "" : " in app"));
    }
};

TEST(StoreFunctionalityManager, OpensTheLinksOfEachStore) {
    struct Case {
        Store store;
        std::string name, webPage;
        std::vector<std::string> opened;  // for rating, the game's page and the developer's page
    };
    // Google Play uses the same link for rating and for the game's page, and opens the developer's
    // page without a package. CafeBazaar is the only one here whose rating uses the Edit action.
    const Case cases[] = {
        {Store::GooglePlay,
         "GooglePlay",
         "https://play.google.com/store/apps/details?id=a.game",
         {"view https://play.google.com/store/apps/details?id=a.game in app",
          "view https://play.google.com/store/apps/details?id=a.game in app",
          "view https://play.google.com/store/apps/dev?id=7"}},
        {Store::CafeBazaar,
         "CafeBazaar",
         "https://cafebazaar.ir/app/a.game",
         {"edit bazaar://details?id=a.game in app", "view bazaar://details?id=a.game in app",
          "view bazaar://collection?slug=by_author&aid=7 in app"}},
        {Store::Myket,
         "Myket",
         "https://myket.ir/app/a.game",
         {"view myket://comment?id=a.game in app", "view myket://details?id=a.game in app",
          "view myket://developer/7 in app"}},
    };
    // The recorder is new for each store, so links do not carry over. The requests below must keep
    // the order of the expected list.
    for (const Case& expected : cases) {
        OpenedLinks links;
        StoreFunctionalityManager manager(expected.store, "a.game", "7", links);
        EXPECT_EQ(manager.StoreName(), expected.name);
        EXPECT_EQ(manager.GamePageURL(), expected.webPage);
        manager.RequestRating();
        manager.RequestVisitPage();
        manager.RequestVisitDeveloperPage();
        EXPECT_EQ(links.opened, expected.opened);
    }
}

}  // namespace
