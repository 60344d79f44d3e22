/*
 * Drives the tasks popup through taps, as a player would, and checks its album and news, the mark
 * on the button that opens it, and the album of a restored game. Each test first prepares state
 * through the services or the store, then enters the menu or builds a new game that has to pick
 * this state up. Nodes are found by name, and the game runs for a while after most taps so that
 * popups and pages can open.
 */
#include "economy/MapItemValues.h"
#include "server/Events.h"
#include "server/ServerConfigManager.h"
#include "social/SocialAlbumController.h"
#include "social/view/tabs/SocialAlbumTab.h"
#include "tests/support/shell/PlayedGame.h"

namespace {

// The pages beside the town's tasks: the album and the news.
TEST_F(PlayedGame, TasksPopupShowsAlbumAndNews) {
    // Neither item is complete, as the first has no iconIndex and the second no link. Both must
    // still get a card, which the count of 2 in newsContainer checks.
    ASSERT_TRUE(
        ServiceLocator::Find<ServerConfigManager>().Take(std::string_view(R"({"status": "OK", "config": {"newses": [
        {"id": 1, "title": "New levels", "description": "Ten of them, and a duck.", "link": "https://example.org/"},
        {"id": 2, "iconIndex": 9, "title": "A contest", "description": "Your neighbours are waiting."}]}})")));
    const auto isMarked = [] { return Scenes::FindNode("newTask")->IsActive(); };
    SocialAlbumController& album = ServiceLocator::Find<SocialAlbumController>();
    album.UnlockPost("first-bread");
    // The post's picture depends on the option chosen here, which is why the expected sprite path
    // ends in "lagoon".
    MapItemValues::SelectedOption("behestan", 2).Set(1);
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(0.5f);
    EXPECT_TRUE(isMarked());
    game->Tap("tasksButton");
    game->Run(0.5f);
    ASSERT_TRUE(IsOpen<Popup_Tasks>());
    game->Tap("albumTab");
    game->Run(0.2f);
    game->SavePicture("tasks-album");
    const Node& posts = *Scenes::FindNode("albumContentTransform");
    ASSERT_EQ(posts.ChildCount(), 2u);
    EXPECT_EQ(posts.ChildAt(1).FindNode("postPictureImage")->Get<Image>()->SpritePath(),
              "menu/album-first-bread-lagoon")
        << "album shows the bakery that the player has chosen";
    game->Tap("postPictureImage");
    game->Run(0.2f);
    game->SavePicture("tasks-album-picture");
    EXPECT_TRUE(isMarked()) << "tasks button stays marked until the news are read";
    game->Tap("albumTab");
    EXPECT_TRUE(posts.IsActiveInTree()) << "album's tab leads back from a picture to all of them";
    game->Tap("newsTab");
    game->Run(0.2f);
    game->SavePicture("tasks-news");
    EXPECT_EQ(Scenes::FindNode("newsContainer")->ChildCount(), 2u);
    EXPECT_FALSE(isMarked());
    game->Tap("tasksTab");
    EXPECT_FALSE(Scenes::FindNode("newsPage")->IsActive());

    bool isClosed = false;
    album.ShowPicture("fountain", {album, [&isClosed] { isClosed = true; }});
    game->Run(0.5f);
    const auto picture = game->Screens().GetPopup<Popup_SocialAlbumPicturePresenter>();
    picture->Back();
    // The first Back comes while the picture is still appearing and does not close it: isClosed is
    // still false half a second later, although closing takes less than that. The second Back
    // starts the closing, and the third falls into its animation.
    EXPECT_FALSE(isClosed);
    game->SavePicture("album-picture");
    game->Run(0.5f);
    picture->Back();
    EXPECT_FALSE(isClosed) << "album picture counts as closed only after its animation";
    picture->Back();
    EXPECT_TRUE(game->RunUntil([&isClosed] { return isClosed; }, 0.5f));
    EXPECT_FALSE(Scenes::FindNode("click")->Get<SoundSource>()->IsPlaying())
        << "closing the album picture makes no second click sound";
}

TEST_F(PlayedGame, LongNewsFitIntoTheirCard) {
    // The phrase has 26 characters, so the loop stops after 20 rounds with 520.
    std::string words;
    while (words.size() < 500) words += "Ducks, honey and a river. ";
    ServiceLocator::Find<ServerConfigManager>().Take(
        std::string_view(R"({"status": "OK", "config": {"newses": [{"id": 1, "title": "New levels", "description": ")" +
                         words + R"("}]}})"));
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(0.5f);
    game->Tap("tasksButton");
    game->Run(0.5f);
    game->Tap("newsTab");
    const Text& shown = *Scenes::FindNode("newsContainer")->FindNode("descriptionText")->Get<Text>();
    EXPECT_LE(shown.Layout().Size().y, shown.GetNode().Size().y + 0.1f);
}

TEST_F(PlayedGame, ARestoredGameBringsItsAlbum) {
    ServiceLocator::Find<EventManager>().Propagate(CloudServiceDataLoadFinishedEvent());
    store.SetInt("IsTaskDone_3", 1);
    // Without this reset the new game would be built while the old one still lives, since the
    // assignment destroys the old one only afterwards.
    game.reset();
    game = std::make_unique<GameStage>(store);
    EXPECT_TRUE(ServiceLocator::Find<SocialAlbumController>().IsPostUnlocked("first-bread"));
}

}  // namespace
