#include "server/ServerConfigManager.h"
#include "shell/framework/Localization.h"
#include "shell/framework/MusicManager.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/film/CustomVideoPlayer.h"
#include "ui/language/Popup_LanguageSelection.h"
#include "ui/mainmenu/Popup_Settings.h"
#include "ui/notifications/NotificationService.h"

namespace {

struct SettingsTest : PlayedGame {
    void OpenSettings() {
        ASSERT_TRUE(ComesToTheMenu());
        game->Run(0.5f);
        game->Tap("settingsButton");
        game->Run(0.5f);
        ASSERT_TRUE(IsOpen<Popup_Settings>());
    }
    bool IsSeen(std::string_view name) {
        const Ptr<Node> node = Scenes::FindNode(name);
        return node && node->IsActiveInTree();
    }
};

TEST_F(SettingsTest, MusicSwitchKeepsItsState) {
    OpenSettings();
    EXPECT_FALSE(IsSeen("musicCrossSceneNode") || IsSeen("fxCrossSceneNode"));
    EXPECT_FALSE(IsSeen("supportButton")) << "support button is hidden without a support link";
    game->Tap("musicButton");
    game->Tap("closeButton");
    ServiceLocator::Find<ServerConfigManager>().Take(R"({"config": {"SupportLink": "https://example.org/help"}})");
    OpenSettings();
    EXPECT_TRUE(IsSeen("musicCrossSceneNode") && !IsSeen("fxCrossSceneNode"));
    EXPECT_FALSE(Scenes::Find<MusicManager>()->IsMusicOn());
    game->SavePicture("settings-en");
    game->Tap("userProfileTab");
    game->SavePicture("settings-profile-en");
    game->Tap("accountTab");
    game->SavePicture("settings-account-en");
    game->Tap("settingsTab");
    game->Tap("supportButton");
    EXPECT_EQ(game->device.openedLinks.back(), "https://example.org/help");
}

TEST_F(SettingsTest, NotificationsAreSwitchedOneByOne) {
    OpenSettings();
    game->Tap("notificationTab");
    game->SavePicture("settings-notifications-en");
    auto& service = ServiceLocator::Find<NotificationService>();
    const Notification& first = *service.Notifications().front();
    ASSERT_TRUE(service.CheckActive(first));
    Toggle& toggle = *Scenes::FindNode("notificationPage")->FindAll<Toggle>().front();
    toggle.OnClick({});
    EXPECT_FALSE(service.CheckActive(first));
    toggle.OnClick({});
    EXPECT_TRUE(service.CheckActive(first));

    game->Drag({560, 150}, {0, 300});
    game->Run(1);
    const Node& last = Scenes::FindNode("notificationPage")->FindAll<Toggle>().back()->GetNode();
    const std::vector<Ref<Node>> reached = Input::ObjectsAt(
        last.FindAbove<Canvas>()->SeenBy().WorldToScreen(last.World() * Vector3(last.LocalRect().Center())));
    ASSERT_FALSE(reached.empty());
    EXPECT_TRUE(reached.front().Get() == &last) << "last notification can be reached by scrolling";
}

TEST_F(SettingsTest, LanguageButtonOpensTheLanguageSelection) {
    game.reset();
    store.SetString("CurrentLanguage", "fa");
    game = std::make_unique<GameStage>(store, Stage::Show::Pictures);
    OpenSettings();
    game->SavePicture("settings-fa");
    game->Tap("notificationTab");
    game->SavePicture("settings-notifications-fa");
    game->Tap("userProfileTab");
    game->SavePicture("settings-profile-fa");
    game->Tap("accountTab");
    game->SavePicture("settings-account-fa");
    game->Tap("settingsTab");
    game->Tap("languageButton");
    EXPECT_TRUE(IsOpen<Popup_LanguageSelection>());
}

TEST_F(SettingsTest, TheOpeningFilmCanBeSeenAgain) {
    OpenSettings();
    game->Tap("filmButton");
    game->Run(0.5f);
    EXPECT_TRUE(IsOpen<Popup_VideoBlackUnderlay>());
}

TEST_F(SettingsTest, ConfigurationCanHideButtons) {
    game->assets.texts["buttons"] = R"({"$type": "SettingsConfigurer", "deleteAccountActive": false})";
    const auto settings = Load<AuthoredConfiguration>("buttons");
    settings->RegisterSelf(ServiceLocator::Find<ConfigurationManager>());
    OpenSettings();
    EXPECT_TRUE(IsSeen("privacyPolicyButton"));
    game->Tap("accountTab");
    EXPECT_TRUE(IsSeen("saveButton") && !IsSeen("deleteButton"));
}

TEST_F(SettingsTest, MoreGamesPageAppearsOnceThereAreGames) {
    OpenSettings();
    EXPECT_FALSE(IsSeen("moreGamesTab"));
    game->Tap("closeButton");
    const std::string other = R"({"icon": "menu/play", "title": "Another", "link": "https://example.org/other"}, )";
    game->assets.texts["more-games"] =
        R"({"$type": "Zoror3.MoreGames.MoreGamesConfigurer", "games": [)" + other + other + other + other +
        R"({"icon": "menu/play", "title": "Garden Tales", "gameAnalyticsTitle": "Garden", "link": "https://example.org/garden"}]})";
    const auto settings = Load<AuthoredConfiguration>("more-games");
    settings->RegisterSelf(ServiceLocator::Find<ConfigurationManager>());
    OpenSettings();
    game->Tap("moreGamesTab");
    game->Step(2);
    game->SavePicture("settings-more-games");
    game->Drag({560, 300}, {0, 300});
    game->Run(1);
    Scenes::FindNode("moreGamesList")->ChildAt(4).SetName("last");
    game->Tap("last");
    EXPECT_EQ(game->device.openedLinks.back(), "https://example.org/garden");
}

}  // namespace
