#include <gmock/gmock.h>

#include "clan/client/ClanController.h"
#include "clan/game/ClanLevelProgressManager.h"
#include "clan/game/Keys.h"
#include "economy/shop/BrisquelShopCenter.h"
#include "economy/shop/ShopPackages.h"
#include "kit/Text.h"
#include "map/skins/CharacterSkinData.h"
#include "server/client/URLRepositoryService.h"
#include "server/cloud/save/ZelvaneCloudSaveImplementationController.h"
#include "tests/server/cloud/save/CloudPhones.h"
#include "tests/support/DyingStore.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/FullDisk.h"
#include "tests/support/RecordedLog.h"
#include "tests/support/economy/TestMarket.h"

using enum AuthenticationStatus;

namespace {

struct CloudSaveServiceTest : testing::Test, CloudPhones {
    CloudSaveService& CloudSave() { return *services->cloudSave; }
    gameserver::CloudAccount& Account(int index = 0) { return game.server.cloudAccounts.at(index); }
    // Everything on a phone that a restore could change.
    std::vector<std::string> Owned() {
        JsonCloudDataStorage all;
        for (const auto& handler : CloudSave().Handlers()) handler->CollectData(all);
        return Split(all.SerializeData() + "," + Code() + "," + CloudSave().BackEnd().GetPlayerId(), "},");
    }
    // The values that have changed since then.
    std::string ChangedSince(const std::vector<std::string>& former) {
        std::string changes;
        for (const std::string& one : Owned())
            if (std::ranges::find(former, one) == former.end()) changes += one + " ";
        return changes;
    }
    // The player buys 1000 coins with a day of endless lives, which saves do not contain.
    void Buy(const std::string& sku = "coins") {
        TestMarket market;
        BrisquelShopCenter shop(market);
        const auto package = std::make_shared<MultiRewardHardCurrencyPackageV2>();
        package->sku = sku;
        package->price = Money(Decimal(499, 2), "USD");
        package->rewards = {{"CoinReward", 1000}, {"InfiniteLifeReward", 24 * 3600}};
        shop.Purchase(package, {}, {});
        market.Pay(sku);
    }
};

TEST_F(CloudSaveServiceTest, SecondPhoneContinuesTheGameAndTheFirstIsWarned) {
    Profile().SetCoinCount(777);
    Profile().SetLastUnlockedLevel(12);
    services->tasks->SetCurrentDay(1);
    for (int task : {0, 1}) services->tasks->SaveTaskDone(task);
    services->items->SaveStateItemStateIndex(1, "behestan", 2);
    services->profile.avatars->ApplyUserAvatar("UserAvatar_Nila");
    services->profile.names->SetCurrentUserProfileName("Anna");
    services->challenge->LevelSelector().SetSelectedLevel(7);
    services->challenge->Ticket().SetValue(2);
    CharacterSkinData::CollectedValue("nila-feast").Set(true);
    const char* coinsForPages[] = {"telegram_follow_free_coin", "instagram_follow_free_coin", "rubika_follow_free_coin",
                                   "survey_free_coin"};
    for (const char* page : coinsForPages) PersistentInt(page).Set(1);
    PersistentBool("Clan_Has_Joined_A_Team_Before").Set(true);
    EXPECT_EQ(Save(), CloudSaveRequestStatus::Successful);
    EXPECT_EQ(CloudSave().Status(), Successful);
    const std::string code = Code();
    const auto owned = Owned();

    Use(second);
    Profile().SetCoinCount(5);
    services->profile.names->SetCurrentUserProfileName("Berta");
    const PersistentBool isTeamToBePaid("Clan_AskedForOwnTeam_player on first");  // the player used this phone before
    isTeamToBePaid.Set(true);
    Clan::ClanLifeRequestEndTime.Set(UtcNow() + std::chrono::hours(4));
    for (int task : {0, 1, 2}) services->tasks->SaveTaskDone(task);  // more tasks than in the other game
    EXPECT_EQ(Restore("save501"), CloudSaveRequestStatus::Successful) << "save code is accepted in lower case";
    EXPECT_EQ(CloudSave().Status(), Successful);
    EXPECT_TRUE(CloudSave().MustRestart());
    services->challenge->Ticket().AddValue(0);  // things still change until the game restarts
    EXPECT_EQ(Save(), CloudSaveRequestStatus::AuthenticationError)
        << "nothing is saved between a restore and the restart";
    Use(second);
    EXPECT_EQ(ChangedSince(owned), "");
    EXPECT_EQ(services->tasks->DoneTasksCount(), 1) << "opening scene does not count as a task";
    EXPECT_EQ(services->challenge->TicketCount(), 2);
    EXPECT_TRUE(CharacterSkinData::CollectedValue("nila-feast").Get());
    for (const char* page : coinsForPages) EXPECT_EQ(PersistentInt(page).Get(), 1) << page << " brings its coins once";
    EXPECT_TRUE(PersistentBool("Clan_Has_Joined_A_Team_Before").Get())
        << "restored player gets no second reward for joining a team";
    EXPECT_FALSE(isTeamToBePaid.Get()) << "restored player does not pay for his team again";
    EXPECT_LT(Clan::ClanLifeRequestEndTime.Get(), UtcNow()) << "restored player may ask for lives at once";
    EXPECT_EQ(ServiceLocator::Find<IUserProfile>().GlobalUserId(), "player on first");
    gameserver::Player& seenByOthers = game.server.Player("player on first");
    seenByOthers.avatar = "UserAvatar_Default";
    seenByOthers.name = "Ann";
    game.services.events.Propagate(MainMenuOpenEvent());
    game.RunUntil([&] { return seenByOthers.avatar == "UserAvatar_Nila" && seenByOthers.name == "Anna"; });
    Profile().SetCoinCount(1000);
    EXPECT_EQ(Save(), CloudSaveRequestStatus::Successful);

    Use(first);
    Profile().SetCoinCount(1);
    EXPECT_EQ(SignIn(), DifferentDeviceWithFullLocal);
    EXPECT_EQ(Save(), CloudSaveRequestStatus::AuthenticationError);
    EXPECT_NE(Account().saveData.find("1000"), std::string::npos) << "first phone does not overwrite the newer save";
    EXPECT_EQ(Restore(code), CloudSaveRequestStatus::Successful);
    EXPECT_EQ(Profile().CoinCount(), 1000);
}

TEST_F(CloudSaveServiceTest, RestoredLevelIsNotToldToTheClanForTheFormerPlayer) {
    Profile().SetLastUnlockedLevel(12);
    Save();
    const std::string code = Code();
    Use(second);
    Provided<Clan::ClanController> clan(game.lines->communication->ServerRequestHandler());
    const Clan::ClanLevelProgressManager progress(clan->users);
    const auto told = [this] { return game.server.Asked("POST /token/player/update/level/").size(); };
    game.RunUntil([&] { return told() == 1; });
    EXPECT_EQ(Restore(code), CloudSaveRequestStatus::Successful);
    game.Run(0.5f);
    EXPECT_EQ(told(), 1u);
}

TEST_F(CloudSaveServiceTest, SignInStatusDependsOnAccountPhoneAndVersion) {
    const struct {
        bool hasSaved, isSameAccount;
        const char *savedBy, *savedWith;  // null: the cloud is empty
        AuthenticationStatus status;
    } cases[] = {
        {false, false, nullptr, "", Successful},
        {false, false, "first", "1.2.3", DataNotSync},
        {false, false, "second", "1.2.3", DifferentDeviceWithEmptyLocal},
        {true, true, "first", "1.2.3", Successful},
        {true, true, "second", "1.2.3", DifferentDeviceWithFullLocal},
        {true, true, nullptr, "", SameEmptyAccount},
        {true, false, nullptr, "", DifferentEmptyAccount},
        {true, false, "first", "1.2.3", DifferentFullAccount},
        {true, true, "first", "1.10", olderAppVersion},
        {true, true, "first", "1.2", Successful},
        {true, true, "first", "beta", Successful},
    };
    SignIn();
    for (const auto& [hasSaved, isSameAccount, savedBy, savedWith, status] : cases) {
        PersistentBool("CloudSaveDataSent_ZelvaneCloudSave").Set(hasSaved);
        PersistentInt("_SaveIteration#").Set(hasSaved);
        PersistentString("playerAuthId").Set(isSameAccount ? "501" : "7");
        JsonCloudDataStorage document;
        if (savedBy) {
            document.SetString("playerAuthId", "501");
            document.SetString("deviceId", savedBy);
            document.SetString("gameVersion", savedWith);
        }
        Account().authData = savedBy ? document.SerializeData() : "";
        EXPECT_EQ(SignIn(), status) << NameOf(status);
    }
    game.device.isOnline = false;
    EXPECT_EQ(SignIn(), AuthenticationFailed);
    CloudSave().SetServiceActive(false);
    EXPECT_EQ(SignIn(), ServiceDeactivated);
}

TEST_F(CloudSaveServiceTest, FailedRestoreChangesNothing) {
    Profile().SetCoinCount(777);
    Save();
    const std::string code = Code(), saved = Account().saveData;
    Use(second);
    Profile().SetCoinCount(5);
    SignIn();
    const auto owned = Owned();
    const std::string restore = "GET /cloud/api/player/restore/";
    const std::string update = "POST /cloud/api/player/501/update/";

    // One value is missing, after many good ones.
    Account().saveData = Replaced(saved, "tutorialSpinner", "tutorialOfAnotherGame");
    ExpectError("The save cannot be restored: Expected Data In Cloud Storage Doesn't Exists', key : tutorialSpinner");
    EXPECT_EQ(Restore(code), CloudSaveRequestStatus::OperationFailedError);
    EXPECT_TRUE(CloudSave().MustRestart());
    Use(second);
    EXPECT_EQ(ChangedSince(owned), "");

    // The last request, which moves the account to this phone, fails.
    Account().saveData = saved;
    game.server.Next(update, {.status = 500});
    ExpectError("ResponseCode: 500");
    EXPECT_EQ(Restore(code), CloudSaveRequestStatus::InternalError);
    Use(second);
    EXPECT_EQ(ChangedSince(owned), "");

    // The phone's disk is full.
    {
        const RecordedLog errors;
        const FullDisk full;
        EXPECT_EQ(Restore(code), CloudSaveRequestStatus::OperationFailedError);
    }
    Use(second);
    EXPECT_EQ(ChangedSince(owned), "");

    // A code under which nothing was saved, and a code that does not exist.
    Account().saveData = "";
    EXPECT_EQ(Restore(code), CloudSaveRequestStatus::NoSavedDataExists);
    ExpectError("ResponseCode: 404");
    EXPECT_EQ(Restore("nobody's"), CloudSaveRequestStatus::InternalError);
    EXPECT_FALSE(CloudSave().MustRestart());
    EXPECT_EQ(ChangedSince(owned), "");
}

// The server has stored the save, but the game ends before it gets the answer.
TEST_F(CloudSaveServiceTest, SaveWithALostAnswerCausesNoConflict) {
    const std::string update = "POST /cloud/api/player/501/update/";
    SignIn();
    game.server.Next(update, {});
    game.server.Next(update, {.status = 500});
    ExpectError("ResponseCode: 500");
    EXPECT_EQ(Save(), CloudSaveRequestStatus::InternalError);
    Use(first);
    EXPECT_EQ(SignIn(), Successful) << "player without a finished save can sign in";
    game.server.Next(update, {});
    game.server.Next(update, {.never = true});
    CloudSave().Save({});
    game.RunUntil([this] { return !Account().authData.empty(); });
    Use(first);
    EXPECT_EQ(Save(), CloudSaveRequestStatus::Successful);
    const std::string code = Code(), savedByTheFirst = Account().authData;

    Use(second);
    SignIn();
    game.server.Next(update, {.never = true});
    CloudSave().TryResolveAuthenticationAndLoad(code, {});
    game.RunUntil([&] { return Account().authData != savedByTheFirst; });
    Use(second);
    EXPECT_EQ(Save(), CloudSaveRequestStatus::Successful);
}

// If such a restore were undone, the account would belong to a phone with another game, and no phone could save.
TEST_F(CloudSaveServiceTest, SaveAndRestoreSucceedAfterALostAnswer) {
    Profile().SetCoinCount(777);
    const std::string update = "POST /cloud/api/player/501/update/", restore = "GET /cloud/api/player/restore/";
    SignIn();
    game.server.Next(update, {});
    game.server.Next(update, {.breaksOff = true});
    EXPECT_EQ(Save(), CloudSaveRequestStatus::Successful);
    const std::string code = Code();
    for (const bool isLineGone : {false, true}) {  // then the account cannot be asked either
        Use(second);
        Profile().SetCoinCount(5);
        game.server.Next(update, {.breaksOff = true});
        for (int answered = 0; isLineGone && answered < 3; ++answered) game.server.Next(restore, {});
        if (isLineGone) game.server.Next(restore, {.status = 500, .breaksOff = true});
        EXPECT_EQ(Restore(code), CloudSaveRequestStatus::Successful) << isLineGone;
        EXPECT_EQ(Profile().CoinCount(), 777);
    }
}

// The last request of a restore is lost, and the game ends before the restore can be undone.
TEST_F(CloudSaveServiceTest, RestoredPhoneSignsInAfterItsLastRequestWasLost) {
    SignIn();
    Save();
    const std::string code = Code(), update = "POST /cloud/api/player/501/update/";
    for (const bool isSavedMeanwhile : {false, true}) {
        Use(second);
        SignIn();
        game.server.Next(update, {.status = 500, .never = true});
        const std::size_t sent = game.server.Asked(update).size();
        CloudSave().TryResolveAuthenticationAndLoad(code, {});
        game.RunUntil([&] { return game.server.Asked(update).size() > sent; });
        if (isSavedMeanwhile) {
            Use(first);
            Restore(code);
        }
        Use(second);
        EXPECT_EQ(SignIn(), isSavedMeanwhile ? DifferentDeviceWithFullLocal : Successful);
    }
}

TEST_F(CloudSaveServiceTest, PurchaseDuringTheDownloadIsKeptInBothGames) {
    const std::string restore = "GET /cloud/api/player/restore/";
    Profile().SetCoinCount(777);
    Save();
    const std::string code = Code();
    const struct {
        std::size_t late;  // the late request: 1 signs in, 2 asks who saved last, 3 loads the game
        bool comes;
    } cases[] = {{3, true}, {3, false}, {1, true}};
    for (const auto& [late, comes] : cases) {
        second.values.DeleteAll();
        Use(second);
        SignIn();
        Profile().SetCoinCount(5);
        Profile().SetKeyCount(1);
        const PersistentBool clothes = CharacterSkinData::CollectedValue("nila-feast");
        clothes.Set(false);
        TestMarket market;
        Provided<BrisquelShopCenter> shop(market);
        const auto coins = std::make_shared<ShopCoinPackage>();
        coins->sku = "coins";
        coins->reward.count = 1000;
        shop->Purchase(coins, {}, {}, {Profile(), [&] { clothes.Set(true); }});
        const Connection counted = shop->OnPurchaseGranted.Connect(  // like a live event that rewards purchases
            Profile(), [&](ShopPackage&) { Profile().SetKeyCount(Profile().KeyCount() + 1); });
        const std::size_t asked = game.server.Asked(restore).size();
        for (std::size_t answered = 1; answered < late; ++answered) game.server.Next(restore, {});
        game.server.Next(restore, {.status = comes ? 0 : 500, .late = 1});
        std::optional<CloudSaveRequestStatus> restored;
        const auto take = [&](CloudSaveRequestStatus status) { restored = status; };
        CloudSave().TryResolveAuthenticationAndLoad(code, {Profile(), take});
        game.RunUntil([&] { return game.server.Asked(restore).size() == asked + late; });
        market.Pay("coins");
        EXPECT_EQ(Profile().CoinCount(), 1005) << "purchase is given at once";
        if (!comes) ExpectError("ResponseCode: 500");
        game.server.MoveTime(1);
        game.RunUntil([&] { return restored.has_value(); });
        EXPECT_EQ(Profile().CoinCount(), comes ? 1777 : 1005);
        EXPECT_EQ(Profile().KeyCount(), 2);
        EXPECT_TRUE(clothes.Get());
    }
}

TEST_F(CloudSaveServiceTest, WhatIsPaidForIsInEachRestoredGameUntilItIsSaved) {
    Profile().SetCoinCount(777);
    Save();
    const std::string code = Code();
    Use(second);
    Profile().SetCoinCount(5);
    Buy();
    Buy("");                                                                  // free
    game.server.Next("POST /cloud/api/player/501/update/", {.status = 500});  // this restore is undone
    ExpectError("ResponseCode: 500");
    EXPECT_EQ(Restore(code), CloudSaveRequestStatus::InternalError);
    EXPECT_EQ(Profile().CoinCount(), 2005);
    const int endlessLives = game.player->lifeManager.GetInInfiniteLifeRemainingTime();
    for (const char* when : {"first restore", "second one, before the account has it", "once it is saved"}) {
        Use(second);
        EXPECT_EQ(Restore(code), CloudSaveRequestStatus::Successful);
        EXPECT_EQ(Profile().CoinCount(), 1777) << when;
        EXPECT_EQ(Profile().PurchaseCount(), 1) << when;
        EXPECT_EQ(Profile().TotalPreviousPurchasePrice(), 4) << when;
        EXPECT_LE(game.player->lifeManager.GetInInfiniteLifeRemainingTime(), endlessLives) << when;
        Use(second);
        if (*when == 's') EXPECT_EQ(Save(), CloudSaveRequestStatus::Successful);
    }
}

TEST_F(CloudSaveServiceTest, PurchaseIsGivenOnceHoweverItsSaveEnds) {
    const std::string update = "POST /cloud/api/player/501/update/";
    const struct {
        const char* what;
        GameServer::Script save;
        bool isPaidMeanwhile = false, isTakenElsewhere = false;
    } cases[] = {
        {"save arrives", {}},
        {"save is refused", {.status = 500}},
        {"save arrives, but its answer is lost", {.breaksOff = true}},
        {"another phone goes on with such a save", {.breaksOff = true}, false, true},
        {"purchase comes too late for the save", {.late = 1}, true},
    };
    for (const auto& [what, save, isPaidMeanwhile, isTakenElsewhere] : cases) {
        Use(first);
        Profile().SetCoinCount(777);
        EXPECT_EQ(Save(), CloudSaveRequestStatus::Successful) << what;
        const std::string code = Code();
        if (!isPaidMeanwhile) Buy();
        if (save.status) ExpectError("ResponseCode: 500");
        game.server.Next(update, save);
        const std::size_t sent = game.server.Asked(update).size();
        std::optional<CloudSaveRequestStatus> saved;
        CloudSave().Save({Profile(), [&](CloudSaveRequestStatus status) { saved = status; }});
        game.RunUntil([&] { return game.server.Asked(update).size() > sent; });
        if (isPaidMeanwhile) Buy();
        game.server.MoveTime(save.late);
        game.RunUntil([&] { return saved.has_value(); });
        if (isTakenElsewhere) {
            Use(second);
            Restore(code);
            Use(second);
            EXPECT_EQ(Save(), CloudSaveRequestStatus::Successful) << what;
        }
        Use(first);
        EXPECT_EQ(Restore(code), CloudSaveRequestStatus::Successful) << what;
        EXPECT_EQ(Profile().CoinCount(), 1777) << what;
    }
}

// The purchase is paid during the restore, whose last request then fails.
TEST_F(CloudSaveServiceTest, RestoreIsNotUndoneAfterAPurchase) {
    Profile().SetCoinCount(777);
    Save();
    const std::string code = Code(), update = "POST /cloud/api/player/501/update/";
    Use(second);
    SignIn();
    TestMarket market;
    BrisquelShopCenter shop(market);
    const auto coins = std::make_shared<ShopCoinPackage>();
    coins->sku = "coins";
    coins->reward.count = 1000;
    shop.Purchase(coins, {}, {});
    const std::size_t sent = game.server.Asked(update).size();
    game.server.Next(update, {.status = 500, .late = 1});
    std::optional<CloudSaveRequestStatus> restored;
    const auto take = [&](CloudSaveRequestStatus status) { restored = status; };
    CloudSave().TryResolveAuthenticationAndLoad(code, {Profile(), take});
    game.RunUntil([&] { return game.server.Asked(update).size() > sent; });
    market.Pay("coins");
    ExpectError("ResponseCode: 500");
    game.server.MoveTime(1);
    game.RunUntil([&] { return restored.has_value(); });
    EXPECT_EQ(restored, CloudSaveRequestStatus::Successful);
    EXPECT_EQ(Profile().CoinCount(), 1777);
    Use(second);
    EXPECT_EQ(SignIn(), Successful);
}

// A player who gives up waiting for the restore still has his own game and its account.
TEST_F(CloudSaveServiceTest, InterruptedRestoreKeepsTheAccount) {
    Use(second);
    Save();
    const std::string code = Code();
    Use(first);
    Save();
    const auto owned = Owned();
    const std::string restore = "GET /cloud/api/player/restore/";
    for (int answered = 0; answered < 2; ++answered) game.server.Next(restore, {});
    game.server.Next(restore, {.never = true});
    const std::size_t asked = game.server.Asked(restore).size();
    CloudSave().TryResolveAuthenticationAndLoad(code, {});
    game.RunUntil([&] { return game.server.Asked(restore).size() == asked + 3; });
    Use(first);
    EXPECT_EQ(ChangedSince(owned), "");
    EXPECT_EQ(Save(), CloudSaveRequestStatus::Successful);
}

// The game may be killed while it stores an account, whether the account is new or came with a code.
TEST_F(CloudSaveServiceTest, InterruptedAccountChangeStillAllowsSigningIn) {
    Save();
    const std::string code = Code();
    const std::string server = ServiceLocator::Find<URLRepositoryService>().CurrentUrls().CloudSaveServer;
    const auto canSignIn = [this](KeyValueStore& phone, ICloudSaveImplementationController& backEnd) {
        std::optional<bool> isSignedIn;
        ServiceLocator::Replace<KeyValueStore>(phone);
        backEnd.Authenticate({backEnd, [&](bool isDone) { isSignedIn = isDone; }});
        game.RunUntil([&] { return isSignedIn.has_value(); });
        return isSignedIn.value_or(false);
    };
    for (int writes = 0; writes < 8; ++writes) {
        DyingStore phone(MemoryStore(), writes);
        ZelvaneCloudSaveImplementationController thisRun(server), nextRun(server);
        EXPECT_TRUE(canSignIn(phone, thisRun));
        bool isLoaded = false;
        const auto load = [&](CloudSaveRequestStatus, const std::string&) { isLoaded = true; };
        thisRun.LoadWithInputAuthorizationKey(code, MAIN_SAVE_FILE_NAME, {thisRun, load});
        game.RunUntil([&] { return isLoaded; });
        EXPECT_TRUE(canSignIn(phone.disk, nextRun)) << "player can sign in if killed after " << writes << " writes";
    }
    MemoryStore leftByAFormerVersion;
    leftByAFormerVersion.SetSecret("ZelvaneCloudSave_ZelvaneId", "cloud-501");
    ZelvaneCloudSaveImplementationController backEnd(server);
    EXPECT_TRUE(canSignIn(leftByAFormerVersion, backEnd));
    ServiceLocator::Replace<KeyValueStore>(first.values);
}

TEST_F(CloudSaveServiceTest, InterruptedRestoreLeavesAGameWithItsOwnAccount) {
    Profile().SetCoinCount(777);
    Save();
    const std::string code = Code();
    game.device.id = "second";
    for (const bool hasSaved : {false, true}) {
        MemoryStore owned;
        Use(owned);
        Profile().SetCoinCount(5);
        hasSaved ? void(Save()) : void(SignIn());
        for (int writes = 4; writes < 12; ++writes) {
            DyingStore phone(owned, writes);
            Use(phone);
            EXPECT_EQ(Restore(code), CloudSaveRequestStatus::Successful);
            Use(phone.disk);
            SignIn();
            EXPECT_EQ(Code() == code, Profile().CoinCount() == 777)
                << "game has its own account if killed after " << writes << " writes";
            EXPECT_TRUE(CloudSave().CanPlayerSave()) << "player can save if killed after " << writes << " writes";
            services.reset();
        }
    }
    Use(first);
}

// This happens when the phone was set up from a backup, which has no secrets.
TEST_F(CloudSaveServiceTest, LostLoginAllowsNewSavesAndRestoresByCode) {
    Profile().SetCoinCount(777);
    Save();
    const std::string code = Code();
    for (const char* key : {"ZelvaneCloudSave_PlayerToken", "ZelvaneCloudSave_ZelvaneId"})
        first.values.SetSecret(key, "");
    Use(first);
    Profile().SetCoinCount(5);
    EXPECT_EQ(SignIn(), DifferentEmptyAccount);
    EXPECT_FALSE(CloudSave().IsStatusAcceptableToSave())
        << "game does not save by itself, as the player may want the former game";
    EXPECT_EQ(Save(), CloudSaveRequestStatus::Successful);
    Use(first);
    EXPECT_EQ(SignIn(), Successful);
    EXPECT_EQ(Restore(code), CloudSaveRequestStatus::Successful);
    EXPECT_EQ(Profile().CoinCount(), 777);
    EXPECT_EQ(Code(), code);
}

TEST_F(CloudSaveServiceTest, OlderVersionDoesNotRestoreANewerSave) {
    game.device.version = "2.0";
    Save();
    const std::string code = Code();
    game.device.version = "1.2.3";
    Use(second);
    SignIn();
    const auto owned = Owned();
    EXPECT_EQ(Restore(code), CloudSaveRequestStatus::AuthenticationError);
    EXPECT_EQ(ChangedSince(owned), "");
    EXPECT_FALSE(CloudSave().MustRestart());
}

TEST_F(CloudSaveServiceTest, BrokenAnswersChangeNothingAndLogNoSecrets) {
    Save();
    const auto owned = Owned();
    const std::string secrets[] = {Code(), first.values.GetSecret("ZelvaneCloudSave_PlayerAccess"),
                                   first.values.GetSecret("ZelvaneCloudSave_PlayerRefresh")};
    RecordedLog log;
    for (const char* body :
         {"<html>Log in to the hotel's network</html>", "[]", "null", "{}", R"({"id": 501})",
          R"({"id": 502, "login_info": {"username": "cloud-502"}})", R"({"id": "x", "login_info": []})"}) {
        for (const char* request : {"GET /cloud/api/player/restore/", "POST /cloud/api/player/signin/"}) {
            Use(first);
            game.server.Next(request, {.status = 200, .body = body});
            EXPECT_EQ(SignIn(), AuthenticationFailed) << request << body;
            EXPECT_EQ(ChangedSince(owned), "") << request << body;
        }
    }
    for (const std::string& line : log.Take())
        for (const std::string& secret : secrets) EXPECT_EQ(line.find(secret), std::string::npos) << line;
}

TEST_F(CloudSaveServiceTest, SignsInThoughTheServerDoesNotRepeatThePassword) {
    Save();
    const std::string code = Code();
    Use(first);
    const std::string access = first.values.GetSecret("ZelvaneCloudSave_PlayerAccess");
    game.server.Next("POST /cloud/api/player/signin/",
                     {.status = 200,
                      .body = R"({"id": 501, "login_info": {"username": "cloud-501"}, "credentials": {"access": ")" +
                              access + R"("}})"});
    EXPECT_EQ(SignIn(), Successful);
    EXPECT_EQ(Code(), code);
}

TEST_F(CloudSaveServiceTest, ExpiredTokensAreRenewedOncePerRequest) {
    SignIn();
    game.server.ExpireAccessTokens();
    EXPECT_EQ(Save(), CloudSaveRequestStatus::Successful);
    const auto renewals = game.server.Asked("POST /cloud/api/player/token/refresh/");
    const auto nameOf = [](const auto& header) { return Lowered(header.first); };
    EXPECT_EQ(std::ranges::count(renewals.at(0).headers, "content-type", nameOf), 1)
        << "some servers refuse a request that names its content type twice";
    game.server.ExpireAccessTokens();
    game.server.ExpireRefreshTokens();
    EXPECT_EQ(Save(), CloudSaveRequestStatus::Successful);

    game.server.requests.clear();
    const std::string expired = R"({"code": "token_not_valid"})";
    game.server.Next("GET /cloud/api/player/restore/", {.status = 401, .body = expired, .times = 5});
    EXPECT_EQ(Save(), CloudSaveRequestStatus::AuthenticationError);
    EXPECT_EQ(game.server.Asked("GET /cloud/api/player/restore/").size(), 2u);
}

TEST_F(CloudSaveServiceTest, PhonesGameServicesSaveAndRestoreWithoutACode) {
    game.services.assets.texts["server/config/cloudSaveServiceConfig"] = PhonesOwnServices;
    Use(first);
    EXPECT_TRUE(CloudSave().HasSwitchedCloudServer());
    EXPECT_FALSE(CloudSave().IsAllDependenciesResolved());
    EXPECT_EQ(SignIn(), AuthenticationFailed) << "phone without game services cannot sign in";
    Provided<PhoneGames> games;
    Use(first);
    EXPECT_FALSE(CloudSave().HasSwitchedCloudServer());
    EXPECT_EQ(Restore(""), CloudSaveRequestStatus::NoSavedDataExists);
    Profile().SetCoinCount(777);
    services->profile.names->SetCurrentUserProfileName("نیلا");
    EXPECT_EQ(Save(), CloudSaveRequestStatus::Successful);
    EXPECT_NE(games->games["mainSave"].find("777"), std::string::npos);

    Use(second);
    EXPECT_EQ(SignIn(), DifferentDeviceWithEmptyLocal);
    EXPECT_EQ(Restore(""), CloudSaveRequestStatus::Successful);
    EXPECT_EQ(Profile().CoinCount(), 777);
    EXPECT_EQ(services->profile.names->CurrentUserProfileName(), "نیلا")
        << "Persian name is restored from an ASCII save";
    CloudSave().BackEnd().Save("name", "کد A", {Profile(), [](CloudSaveRequestStatus) {}});
    EXPECT_EQ(games->games["name"], "?? A");
    EXPECT_TRUE(game.server.Asked("POST /cloud/api/player/signup/").empty());
}

TEST_F(CloudSaveServiceTest, StopsSigningInAtStartAfterThreeFailures) {
    const auto start = [this] {
        Use(first);
        CloudSave().AuthenticateAtStart(false);
        game.Run(0.2f);
        return game.server.Asked("POST /cloud/api/player/signup/").size();
    };
    game.server.Next("POST /cloud/api/player/signup/", {.status = 500, .times = 3});
    for (int i = 0; i < 3; ++i) ExpectError("ResponseCode: 500");
    for (std::size_t times : {1u, 2u, 3u, 3u}) EXPECT_EQ(start(), times);
    EXPECT_EQ(SignIn(), Successful) << "player can still sign in by hand";
    Use(first);
    CloudSave().AuthenticateAtStart(false);
    game.RunUntil([this] { return CloudSave().Status() == Successful; });
}

}  // namespace
