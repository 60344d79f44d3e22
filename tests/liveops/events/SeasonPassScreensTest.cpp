/*
 * Walks one season through its screens in a fixed order, from the intro over offers, ticket and
 * lobby to the ending, and saves a picture of each. One stage is carried through the whole test,
 * so a picture depends on the wins, clock changes and closed popups before it. The test compares
 * nothing by itself and is skipped unless PICTURES is set.
 */
#include "liveops/events/seasonpass/Popup_SeasonPassEventEnding.h"
#include "liveops/events/seasonpass/Popup_SeasonPassGoldenTicketPurchasingOffer.h"
#include "liveops/events/seasonpass/Popup_SeasonPassGoldenTicketShop.h"
#include "liveops/events/seasonpass/Popup_SeasonPassInfo.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "liveops/events/seasonpass/lobby/State_SeasonPassLobby.h"
#include "tests/liveops/events/SeasonPassStage.h"

namespace SeasonPass {
namespace {

TEST(SeasonPassScreensTest, Pictures) {
    // The value of the variable is also the language of the pictures, so it has to be a language
    // code such as "en".
    if (!std::getenv("PICTURES")) GTEST_SKIP() << "for people to look at";
    MemoryStore store;
    SeasonPassStage stage(store, Stage::Show::Pictures);
    const std::string language = std::getenv("PICTURES");
    stage.localization.SetCurrentLanguageCode(language);
    const auto save = [&](const std::string& name) { stage.SavePicture("season-" + name + "-" + language); };
    stage.Answer(EventLifeTimeStage::Activated, Season);
    stage.OpenMainMenu();
    stage.Run(1);
    save("intro");
    SeasonPassEventController& season = *stage.liveOps.Find<SeasonPassEventController>();
    // Offers open in cycles of 7 days, so a start 7 days and 3 hours ago puts the clock 3 hours
    // into the first offer.
    season.stored.offersStart.Set(stage.clock.now - std::chrono::hours(7 * 24 + 3));
    stage.OpenMainMenu();
    stage.Run(1);
    save("offers");
    season.specialOffers.Celebrate(15);
    stage.Run(1);
    save("offers-bought");
    stage.OpenMainMenu();
    stage.Run(1);
    save("menu");
    // Seven wins at 4 badges make 28, enough for the steps at 10 and 25 but not for the one at 30.
    for (int i = 0; i < 7; ++i) stage.Win();
    stage.clock.Pass(std::chrono::days(25));
    season.ticket.OpenPurchasePopup();
    stage.Run(1);
    save("ticket");
    season.ticket.CelebrateGoldenTicketPurchase();
    stage.Run(1);
    save("ticket-bought");
    stage.manager->ClosePopup(true);
    stage.manager
        ->OpenPopup<Popup_SeasonPassGoldenTicketPurchasingOffer>(
            *Template::Find("liveops/seasonpass/Popup_SeasonPassGoldenTicketPurchasingOffer"))
        ->Setup(season);
    stage.Run(1);
    save("ticket-offer");
    season.lobby.OpenLobby();
    stage.Run(4.5f);
    save("lobby");
    stage.Run(12);
    save("lobby-later");
    season.lobby.Shown()->PointToReward({2, true});
    stage.Run(1);
    save("lobby-bubble");
    stage.Tap("background");
    stage.Run(0.5f);
    season.lobby.Shown()->OnInfoClick();
    stage.Run(1);
    save("info");
    stage.manager->ClosePopup(true);
    stage.Answer(EventLifeTimeStage::Finished, Season);
    stage.Run(1);
    save("ending");
}

}  // namespace
}  // namespace SeasonPass
