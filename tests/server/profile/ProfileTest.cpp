/*
 * Tests how a player's name and avatar are chosen, kept on the device and brought to the servers.
 * The fixture holds a staged game with a scripted server and, on top of it, the profile services.
 * A choice is sent when it is made or, if still unconfirmed, when the main menu opens; the tests
 * count the recorded requests to tell a needed repeat from a needless one. Expected errors are
 * announced with ExpectError before the step that logs them.
 */
#include <gmock/gmock.h>

#include "economy/Rewards.h"
#include "server/profile/Popup_UserProfileNameRegistration.h"
#include "server/profile/UserAvatarPresenter.h"
#include "server/profile/UserManagementServices.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/client/OnlineStage.h"

namespace {

using testing::ElementsAre;

struct ProfileTest : testing::Test {
    ProfileTest() { Start(); }
    // Acts as a restart: the old services are destroyed before new ones are built, while the game
    // and its store stay, so only stored choices are remembered.
    void Start() {
        profile.reset();
        game.Configure("configurations/UserAvatarManager");
        profile.emplace();
    }
    void OpenMenu() { game.services.events.Propagate(MainMenuOpenEvent()); }
    // Failed and late requests are listed too, so the sizes compared in the tests are running
    // totals.
    std::vector<std::string> BodiesOf(const std::string& request) {
        std::vector<std::string> bodies;
        for (const gameserver::Request& one : game.server.Asked(request)) bodies.push_back(one.body);
        return bodies;
    }
    gameserver::Player& OnServer() { return game.server.Player("advertising"); }
    UserProfileNameManager& Names() { return *profile->names; }
    UserAvatarsManager& Avatars() { return *profile->avatars; }

    // Declared before profile, so it is built first and destroyed last, and the services never
    // outlive the game they run on.
    OnlineStage game;
    std::optional<UserManagementServices> profile;
};

constexpr const char* Update = "POST /token/player/update/";

// --- The name

TEST_F(ProfileTest, FirstNameIsFreeAndLaterOnesCostCoins) {
    int submitted = 0, canceled = 0;
    struct Asker : Living {
    } asker;
    // One attempt: confirming without a name must leave the popup open, then the last text written
    // is the one confirmed. A refused name also leaves it open, so close it with Back before
    // asking again.
    const auto ask = [&](const char* name) {
        Names().AskForUserProfileName({asker, [&] { ++submitted; }}, {asker, [&] { ++canceled; }});
        game.Run(0.5f);
        game.stage.Tap("confirmButton");  // no name is entered yet
        EXPECT_TRUE(game.IsOpen<Popup_UserProfileNameRegistration>());
        for (const char* written : {"A", name}) game.Write("nameInput", written);
        game.stage.Tap("confirmButton");
        game.Run(0.5f);
    };
    // A later name costs 2000 coins, so this pays for exactly one change, and the 1999 further
    // down is one coin short.
    game.player->profiler.SetCoinCount(2000);
    ask("Al!");
    EXPECT_EQ(game.TakeMessage(), Localized("Message/NotProperName"));
    game.manager->CurrentPopup()->Back();
    ask("A l");
    EXPECT_EQ(Names().CurrentUserProfileName(), "A l");
    EXPECT_EQ(game.player->profiler.CoinCount(), 2000);
    ask("Anna");
    EXPECT_EQ(Names().CurrentUserProfileName(), "Anna");
    EXPECT_EQ(game.player->profiler.CoinCount(), 0);
    game.player->profiler.SetCoinCount(2000);
    ask("Anna ");
    EXPECT_EQ(game.player->profiler.CoinCount(), 2000) << "keeping the same name costs nothing";
    game.manager->CurrentPopup()->Back();
    game.player->profiler.SetCoinCount(1999);
    ask("Berta");
    EXPECT_EQ(game.TakeMessage(), Localized("Message/Purchase/NotEnoughCoin"));
    EXPECT_EQ(Names().CurrentUserProfileName(), "Anna");
    EXPECT_EQ(game.player->profiler.CoinCount(), 1999);
    // "A l" and "Anna" were submitted. Back was pressed after "Al!" and "Anna ", which makes two
    // cancels; the popup for "Berta" is never closed and counts as neither.
    EXPECT_EQ(submitted, 2);
    EXPECT_EQ(canceled, 2);
}

TEST_F(ProfileTest, LastChosenNameReachesTheServer) {
    game.device.isOnline = false;
    Names().SetCurrentUserProfileName("Anna");
    game.Run(0.2f);
    EXPECT_TRUE(game.server.requests.empty());

    game.device.isOnline = true;
    OpenMenu();
    game.RunUntil([&] { return OnServer().name == "Anna" && BodiesOf(Update).size() == 1; });
    game.Run(0.2f);
    // The answer for the first name comes after the second name was chosen, and the request for the second one is lost.
    game.server.Next(Update, {.late = 5});
    game.server.Next(Update, {.status = 500});
    ExpectError("Status: 500");
    Names().SetCurrentUserProfileName("Berta");
    game.RunUntil([&] { return BodiesOf(Update).size() == 2; });
    Names().SetCurrentUserProfileName("Clara");
    game.RunUntil([&] { return BodiesOf(Update).size() == 3; });
    // Berta's late answer arrives now. It must not pass for a confirmation of Clara, whose own
    // update failed, so the menu has to send a fourth one.
    game.server.MoveTime(5);
    game.Run(0.5f);
    OpenMenu();
    game.RunUntil([&] { return BodiesOf(Update).size() == 4; });
    game.Run(0.2f);
    EXPECT_EQ(OnServer().name, "Clara");
    OpenMenu();
    game.Run(0.2f);
    EXPECT_EQ(BodiesOf(Update).size(), 4u) << "name is not sent again once both servers have it";
    // Anna, Berta and Clara once each: only the server that failed is asked again, so each
    // server's confirmation is tracked separately.
    EXPECT_EQ(BodiesOf("POST /game/player/set-username").size(), 3u);
}

TEST_F(ProfileTest, GameServerConfirmsTheNameWhateverItsMessage) {
    const std::string setUsername = "POST /game/player/set-username";
    // The name in the data has to be enough as confirmation, or opening the menu would send it a
    // second time.
    game.server.Next(setUsername, {.body = R"({"msg": "updated", "data": {"username": "Anna"}})"});
    Names().SetCurrentUserProfileName("Anna");
    game.RunUntil([&] { return BodiesOf(setUsername).size() == 1; });
    game.Run(0.2f);
    OpenMenu();
    game.Run(0.2f);
    EXPECT_EQ(BodiesOf(setUsername).size(), 1u);
}

// The connection breaks off, and the player's earlier choice reaches the server after the new one.
TEST_F(ProfileTest, LatestNameAndAvatarWinOverLateRequests) {
    const std::string setUsername = "POST /game/player/set-username";
    // Two updates are held up because name and avatar go out as separate requests, while
    // set-username carries the name alone.
    game.server.Next(Update, {.late = 5, .breaksOff = true, .times = 2});
    game.server.Next(setUsername, {.late = 5, .breaksOff = true});
    Names().SetCurrentUserProfileName("Berta");
    Avatars().ApplyUserAvatar("UserAvatar_Nila");
    game.RunUntil([&] { return BodiesOf(Update).size() == 2 && BodiesOf(setUsername).size() == 1; });
    Names().SetCurrentUserProfileName("Clara");
    Avatars().ApplyUserAvatar("UserAvatar_Default");
    game.RunUntil([&] { return BodiesOf(Update).size() == 4 && BodiesOf(setUsername).size() == 2; });
    game.Run(0.2f);
    // Written by hand to play the late arrival: the old choices take effect on the server, though
    // the game only sees their requests break off.
    OnServer().name = "Berta";
    OnServer().avatar = "UserAvatar_Nila";
    ExpectError("Status: 417");
    ExpectError("Status: 417");
    game.server.MoveTime(5);
    game.Run(0.2f);
    // A request that broke off may still have taken effect, so the latest choices are sent once
    // more: 2 + 2 + 2 updates and 1 + 1 + 1 name requests.
    OpenMenu();
    game.RunUntil([&] { return BodiesOf(Update).size() == 6 && BodiesOf(setUsername).size() == 3; });
    EXPECT_EQ(OnServer().name, "Clara");
    EXPECT_EQ(OnServer().avatar, "UserAvatar_Default");
}

// --- Avatars

TEST_F(ProfileTest, NewPlayerHasADefaultAvatarAndKeepsHisChoice) {
    EXPECT_EQ(Avatars().GetAppliedUserAvatar()->Id(), "UserAvatar_Default");
    Avatars().ApplyUserAvatar("UserAvatar_Nila");
    Start();
    EXPECT_EQ(Avatars().GetAppliedUserAvatar()->Id(), "UserAvatar_Nila");
    ExpectError("Falling Back and returning DefaultUserAvatar | APK Version: 123");
    EXPECT_EQ(Avatars().GetUserAvatarById("UserAvatar_OfTomorrow").Id(), "UserAvatar_Default");
}

TEST_F(ProfileTest, PlayerKeepsAnAvatarWhenKilledWhileChoosingOne) {
    // Cuts the choice off after 0, 1 and 2 writes; at each point some avatar must still be
    // applied.
    for (int writes = 0; writes < 3; ++writes) {
        DyingStore dying(game.services.store, writes);
        ServiceLocator::Replace<KeyValueStore>(dying);
        Avatars().ApplyUserAvatar("UserAvatar_Nila");
        ServiceLocator::Replace<KeyValueStore>(dying.disk);
        EXPECT_TRUE(Avatars().GetAppliedUserAvatar()) << writes;
    }
    // The dying store ends with each round, so the locator has to be led back to one that outlives
    // the loop.
    ServiceLocator::Replace<KeyValueStore>(game.services.store);
}

TEST_F(ProfileTest, PlayerWithoutAnAvatarGetsTheDefaultOne) {
    // With the stored flag cleared no avatar is applied, and a newly built manager has to notice
    // this and fall back.
    PersistentBool(UserAvatarData::AppliedKey(Avatars().GetAppliedUserAvatar()->Id())).Set(false);
    ExpectError("User Has 0 Applied avatars");
    EXPECT_EQ(UserAvatarsManager().GetAppliedUserAvatar()->Id(), "UserAvatar_Default");
}

TEST_F(ProfileTest, AvatarMustBeAvailableAndCollectedBeforeItIsApplied) {
    const std::string id = "UserAvatar_Cat";
    ExpectError("it's not available yet");
    UserAvatarReward(id).Apply();
    ExpectError("it's not collected");
    Avatars().ApplyUserAvatar(id);
    // The game's version, 123, is past Dog's range of 1 to 122 and within Cat's of 100 to 123. It
    // also fits Duck's, yet Duck stays unavailable: one matching entry is used, here the earlier.
    game.services.assets.texts["server/config/userAvatarGalleryServerConfigData"] =
        R"({"galleryUserAvatarConfigs": [
            {"minBundleVersion": 1, "maxBundleVersion": 122, "avatarsIdsToMakeAvailable": ["UserAvatar_Dog"]},
            {"minBundleVersion": 100, "maxBundleVersion": 123, "avatarsIdsToMakeAvailable": ["UserAvatar_Cat"]},
            {"minBundleVersion": 100, "maxBundleVersion": 200, "avatarsIdsToMakeAvailable": ["UserAvatar_Duck"]}]})";
    // Building the gallery is what applies the config, so the object itself need not be kept.
    UserAvatarGallery();
    EXPECT_FALSE(Avatars().IsUserAvatarAvailable("UserAvatar_Dog") ||
                 Avatars().IsUserAvatarAvailable("UserAvatar_Duck"));
    UserAvatarReward(id).Apply();
    Avatars().ApplyUserAvatar(id);
    EXPECT_EQ(Avatars().GetAppliedUserAvatar()->Id(), id);
    ExpectError("can't be marked as not available");
    Avatars().MakeUserAvatarNotAvailable(id);
}

TEST_F(ProfileTest, GalleryAppliesOnlyCollectedAvatarsAndTellsTheServer) {
    Avatars().MakeUserAvatarAvailable("UserAvatar_Goat");
    // Offline during the taps, so the choice waits on the device until the menu opens with a
    // connection.
    game.device.isOnline = false;
    game.stage.Open<UserAvatarsGalleryPresentation>("Moldes/profile/ProfilePage");
    game.Step();
    const auto tap = [&](std::size_t place) {
        Node& avatar = Scenes::FindNode("userAvatarsPresentersContainer")->ChildAt(place);
        avatar.Find<Button>()->Click();
        game.Step();
    };
    tap(1);
    EXPECT_EQ(Avatars().GetAppliedUserAvatar()->Id(), "UserAvatar_Nila");
    tap(8);  // the goat is available but not collected
    EXPECT_EQ(Avatars().GetAppliedUserAvatar()->Id(), "UserAvatar_Nila");
    game.device.isOnline = true;
    OpenMenu();
    game.RunUntil([&] { return OnServer().avatar == "UserAvatar_Nila"; });
    game.Run(0.2f);
    OpenMenu();
    game.Run(0.2f);
    // Exactly one update: the refused goat was never sent, and the second menu opening repeats
    // nothing.
    EXPECT_THAT(BodiesOf(Update), ElementsAre(R"({"avatar":"UserAvatar_Nila"})"));
}

}  // namespace
