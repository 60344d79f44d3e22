#include <fstream>

#include "foundation/base/Events.h"
#include "runtime/drawing/Picture.h"
#include "runtime/drawing/Renderer.h"
#include "runtime/interface/Image.h"
#include "server/client/BrisquelServerCommunicationService.h"
#include "server/cloud/save/AccountPage.h"
#include "server/cloud/save/CloudSaveAutomaticSavingService.h"
#include "server/cloud/save/CloudSaveMessages.h"
#include "server/cloud/save/PlayerSaveBackupService.h"
#include "server/cloud/save/SaveCodePopups.h"
#include "tests/server/cloud/save/CloudPhones.h"
#include "tests/support/ExpectedErrors.h"
#include "ui/notifications/NotificationService.h"
#include "ui/popups/Popup_TouchDisabler.h"

namespace {

struct AccountPageTest : testing::Test, CloudPhones {
    AccountPageTest() {
        first.values.SetInt("kept", 1);
        backups.emplace(services->cloudSave->Handlers());
        actions.emplace(*services->cloudSave);
    }
    // Waits until the wait box is gone and a message is shown, and returns the message.
    std::string Message() {
        game.RunUntil([this] { return !game.IsOpen<Popup_WaitBox>() && game.IsOpen<Popup_ConfirmBox>(); });
        return game.TakeMessage();
    }
    void Open() { game.stage.Open<AccountPage>("Moldes/cloud/AccountPage"); }
    bool IsQuitting() { return game.stage.GetRuntime().IsQuitting(); }
    void BeginToRestore(const std::string& code) {
        (*actions)->AskForCodeAndRestore();
        game.Run(0.5f);
        game.stage.Tap("confirmCodeButton");
        EXPECT_TRUE(Scenes::FindNode("codeInput")->Get<InputField>()->IsFocused()) << "there is no code yet";
        game.Write("codeInput", code);
        game.stage.Tap("confirmCodeButton");
        game.Run(0.5f);
        EXPECT_EQ(Message(), Localized("Message/AccountTab/RestoreAccountConfirmation"));
    }
    std::string Restore(const std::string& code) {
        BeginToRestore(code);
        return Message();
    }
    void SaveOnAnotherDevice() {
        JsonCloudDataStorage other;
        other.SetString("playerAuthId", "501");
        other.SetString("deviceId", "second");
        game.server.cloudAccounts.front().authData = other.SerializeData();
    }
    static bool IsYesRed() { return Scenes::FindNode("confirmButton")->Get<Image>()->SpritePath() == "ui/button-red"; }
    void AskToDelete() {
        (*actions)->AskAndDeleteAccount();
        game.Run(0.5f);
        EXPECT_TRUE(IsYesRed());
        EXPECT_EQ(Message(), Localized("Message/AccountTab/DeleteAccountConfirmation"));
    }

    Provided<MainMenuTaskChainService> menu;
    Provided<NotificationService> notifications;
    std::optional<Provided<PlayerSaveBackupService>> backups;
    std::optional<Provided<AccountActions>> actions;
};

TEST_F(AccountPageTest, SignsInSavesAndShowsTheCode) {
    Open();
    EXPECT_EQ(game.Says("cloudSaveStatusText"), Localized("Message/AccountTab/NotSignedIn"));
    game.stage.Tap("signInButton");
    EXPECT_EQ(game.Says("cloudSaveStatusText"), Localized("Message/AccountTab/SigningIn"));
    game.RunUntil([this] { return game.Says("authorizationCodeText") == "SAVE501"; });
    game.Run(0.5f);
    game.stage.Tap("saveButton");
    EXPECT_EQ(Message(), Localized("Message/AccountTab/SaveProgressSuccessfull"));
    EXPECT_EQ(game.Says("saveStatusText"), Localized("Message/AccountTab/GameIsSaved"));

    game.server.cloudAccounts.front().authData.clear();  // the server has lost its record of the save
    game.stage.Tap("saveButton");
    EXPECT_EQ(Message(), Localized("Message/AccountTab/SaveProgressSuccessfull"));
    EXPECT_EQ(game.Says("cloudSaveStatusText"), Localized("Message/CloudSaveStatusDesc/Successful"));
}

TEST_F(AccountPageTest, PlayerLearnsWhyHisGameIsNotSaved) {
    Save();
    Open();
    game.Run(0.5f);
    game.server.Next("POST /cloud/api/player/501/update/", {.status = 500});
    ExpectError("ResponseCode: 500");
    game.stage.Tap("saveButton");
    EXPECT_EQ(Message(), Localized("Message/AccountTab/SaveProgressFailed"));
    SaveOnAnotherDevice();
    game.stage.Tap("saveButton");
    EXPECT_EQ(Message(), Localized("Message/AccountTab/SaveProgressRefused",
                                   Localized("Message/CloudSaveStatusDesc/DifferentDeviceWithFullLocal")));
}

TEST_F(AccountPageTest, RestoreIsConfirmedBackedUpAndQuitsTheGame) {
    Save();
    ExpectError("ResponseCode: 404");
    EXPECT_EQ(Restore("wrong"), Localized("Message/AccountTab/LoadProgressFailed"));
    EXPECT_FALSE(IsQuitting());
    EXPECT_EQ(Restore(Code()), Localized("Message/AccountTab/LoadProgressSuccessfull"));
    EXPECT_TRUE(IsQuitting());
    EXPECT_EQ(first.values.GetInt("PlayerSaveBackupVersion"), 2);
    JsonCloudDataStorage backup;
    backup.DeserializeData(first.values.GetString("playerSaveBackup_2"));
    EXPECT_EQ(backup.GetInt("BackupNumberForAppVersion"), 2);
    EXPECT_EQ(backup.GetString("AppVersion"), "1.2.3");
}

// The last request, which moves the account to this phone, is refused.
TEST_F(AccountPageTest, PlayerKnowsThatAFailedRestoreClosesTheGame) {
    Save();
    game.server.Next("POST /cloud/api/player/501/update/", {.status = 500});
    ExpectError("ResponseCode: 500");
    EXPECT_EQ(Restore(Code()), Localized("Message/AccountTab/LoadProgressFailedAndCloses"));
    EXPECT_TRUE(IsQuitting());
}

TEST_F(AccountPageTest, GameThatIsFurtherIsReplacedOnlyOnceThePlayerKnows) {
    const auto save = [this](int level) {
        Profile().SetLastUnlockedLevel(level);
        Save();
        return game.server.cloudAccounts.front().saveData;
    };
    const std::string later = save(31);
    save(30);
    Profile().SetLastUnlockedLevel(32);
    const auto ask = [this](const char* term) {
        BeginToRestore(Code());
        const std::string question = Localized(std::string("Message/AccountTab/") + term, 31, 33);
        game.RunUntil([&] { return game.Says("messageText") == question; });
        game.Run(0.5f);
        EXPECT_TRUE(IsYesRed()) << term;
    };
    ask("RestoreEarlierLevelConfirmation");
    game.stage.Tap("cancelButton");
    game.Run(0.5f);
    EXPECT_FALSE(game.manager->CurrentPopup());
    EXPECT_FALSE(services->cloudSave->MustRestart());
    SaveOnAnotherDevice();
    ask("RestoreEarlierLevelOrStopSaving");
    game.server.cloudAccounts.front().saveData = later;  // another device saves while the player thinks about it
    game.stage.Tap("confirmButton");
    EXPECT_EQ(Message(), Localized("Message/AccountTab/LoadProgressSuccessfull"));
    EXPECT_EQ(Profile().LastUnlockedLevel(), 31);
}

TEST_F(AccountPageTest, EachVersionBacksUpTheGameOnce) {
    for (const auto& [version, backups] : {std::pair("1.2.3", 1), std::pair("1.2.3", 1), std::pair("1.3", 2)}) {
        game.device.version = version;
        PlayerSaveBackupController();
        game.Step();
        EXPECT_EQ(first.values.GetInt("PlayerSaveBackupVersion"), backups) << version;
    }
}

TEST_F(AccountPageTest, FailedRestoreFromThePhonesGameServicesIsReported) {
    actions.reset();
    backups.reset();
    game.services.assets.texts["server/config/cloudSaveServiceConfig"] = PhonesOwnServices;
    Provided<PhoneGames> games;
    games->reading = CloudSaveRequestStatus::BadInputError;
    Use(first);
    backups.emplace(services->cloudSave->Handlers());
    actions.emplace(*services->cloudSave);
    (*actions)->AskForCodeAndRestore();
    game.Run(0.5f);
    EXPECT_EQ(Message(), Localized("Message/AccountTab/RestoreAccountConfirmation"));
    EXPECT_EQ(Message(), Localized("Message/AccountTab/LoadProgressFailed"));
    EXPECT_FALSE(IsQuitting());
}

TEST_F(AccountPageTest, AccountIsDeletedOnlyOnceTheServerConfirms) {
    game.services.events.Propagate(GameOpenEvent());
    game.device.isOnline = false;
    AskToDelete();
    EXPECT_EQ(Message(), Localized("Message/Network/ServerNotResponse"));  // then it asks again
    EXPECT_EQ(first.values.GetInt("kept"), 1);
    EXPECT_FALSE(game.device.notifications.empty());
    EXPECT_FALSE(IsQuitting());
    game.device.isOnline = true;
    EXPECT_EQ(Message(), Localized("Message/AccountTab/DeleteAccountConfirmation"));
    game.RunUntil([this] { return IsQuitting(); });
    EXPECT_EQ(first.values.GetInt("kept"), 0);
    EXPECT_TRUE(game.device.notifications.empty()) << "no notification is left for the deleted account";
    EXPECT_EQ(first.values.GetSecret("BRISQUEL_JWT_LOGIN_INFO_STORAGE_KEY_USERNAME"), "");
}

TEST_F(AccountPageTest, ExpiredLoginDoesNotCountAsADeletedAccount) {
    ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler().RefreshCredentials({}, {});
    game.RunUntil([this] { return !game.server.players.empty(); });
    game.Run(0.1f);
    game.server.ExpireAccessTokens();
    game.server.Next("POST /token/player/token/refresh/", {.status = 401, .body = R"({"detail": "Expired"})"});
    AskToDelete();
    EXPECT_EQ(Message(), Localized("Message/Network/ServerNotResponse"));
    EXPECT_EQ(first.values.GetInt("kept"), 1);
    EXPECT_FALSE(IsQuitting());
}

TEST_F(AccountPageTest, SaveCodeIsCopiedAndMailedOnlyOnce) {
    Save();
    game.Open<Popup_SaveCode>();
    game.stage.Tap("copyButton");
    EXPECT_EQ(game.device.clipboard, "SAVE501");
    const auto send = [this](const char* address) {
        game.Write("emailInput", address);
        game.stage.Tap("emailButton");
        game.Run(0.2f);
        return Message();
    };
    EXPECT_EQ(send("ann"), Localized("Message/SaveCode/NoMailAddress"));
    EXPECT_EQ(send("ann+game@example.org "), Localized("Message/SaveCode/MailSent"))
        << "blank behind the address is ignored";
    EXPECT_EQ(send("ann+game@example.org"), Localized("Message/SaveCode/MailAlreadySent"));
    EXPECT_EQ(game.server.mails.size(), 1u);
}

TEST_F(AccountPageTest, CodePageCannotBeClosedDuringItsScreenshot) {
    game.Open<Popup_SaveCode>();
    for (const char* error : {"could not be written", "cannot be stored"}) ExpectError(error);  // nothing is drawn
    game.stage.Tap("screenshotButton");
    EXPECT_TRUE(game.IsOpen<Popup_TouchDisabler>());
    game.Run(0.6f);
    EXPECT_FALSE(game.manager->CurrentPopup());
}

TEST(SaveCodeTest, ScreenshotIsTakenBeforeTheFrameIsShown) {
    CloudPhones phones(Stage::Show::Pictures);
    phones.game.device.dataFolder = phones.first.folder;
    Image& page = phones.game.stage.Root().AddChild("page").AddScript<Image>();
    page.GetNode().SetSize({600, 600});
    page.SetTouchable(false);
    phones.game.Open<Popup_SaveCode>();
    phones.game.stage.Tap("screenshotButton");
    Renderer& renderer = phones.game.stage.GetRuntime().GetRenderer();
    glDisable(GL_RASTERIZER_DISCARD);  // a stage draws only for saved pictures
    for (int frames = 0; frames < 40; ++frames) {
        phones.game.Step();
        renderer.Clear(Color::Black);  // the window may have other content after a frame
    }
    const std::optional<Picture> taken = Picture::Load(phones.first.folder / "BrisquelCloudSaveAuthKeyBackup.png");
    ASSERT_TRUE(taken);
    EXPECT_EQ(taken->At(taken->Width() / 2, taken->Height() / 2)[0], 255);
}

TEST_F(AccountPageTest, NewCodeNeedsANewScreenshotAndMail) {
    game.device.dataFolder = first.folder;
    const auto picture = first.folder / "BrisquelCloudSaveAuthKeyBackup.png";
    std::ofstream(picture) << "SAVE501";
    Save();
    game.server.cloudAccounts.push_back(game.server.cloudAccounts.front());
    game.server.cloudAccounts.back().id = 777;
    game.server.cloudAccounts.back().saveCode = "SAVE777";
    const PersistentString mailedTo("PlayerSentEmail_ZelvaneCloudSave");
    for (const auto& [code, known] : {std::pair("save501", "ann@example.org"), std::pair("save777", "")}) {
        mailedTo.Set("ann@example.org");
        EXPECT_EQ(Restore(code), Localized("Message/AccountTab/LoadProgressSuccessfull"));
        EXPECT_EQ(mailedTo.Get(), known);
        EXPECT_EQ(std::filesystem::exists(picture), *known != 0);
    }
    EXPECT_TRUE(std::filesystem::exists(first.folder / "BrisquelCloudSaveAuthKeyBackup-former.png"))
        << "screenshot of the former code is kept under another name";
}

TEST_F(AccountPageTest, WarnsOfAnotherDeviceThreeTimesPerRun) {
    CloudSaveMessenger messenger(*services->cloudSave);
    Save();
    SaveOnAnotherDevice();
    SignIn();
    for (int opening = 0; opening < 5; ++opening) {
        menu->Execute({}, {});
        game.Run(0.5f);
        EXPECT_EQ(game.Says("messageText"), opening < 3 ? Localized("Message/CloudSave/OtherDevice") : "") << opening;
        game.manager->ClosePopup(true);
        menu->Stop();
    }
}

TEST_F(AccountPageTest, WarnsOnceEachTimeSigningInIsGivenUp) {
    CloudSaveMessenger messenger(*services->cloudSave);
    for (const int failedRuns : {3, 4, 0, 3}) {
        PersistentInt("ServerAuthenticationFailedIterations").Set(failedRuns);
        game.services.events.Propagate(MainMenuOpenEvent());
        menu->Execute({}, {});
        game.Run(0.5f);
        EXPECT_EQ(game.Says("messageText"), failedRuns == 3 ? Localized("Message/CloudSave/SignInProblem") : "");
        game.manager->ClosePopup(true);
        menu->Stop();
    }
}

TEST_F(AccountPageTest, SignsInAtTheMenuAfterAnOfflineStart) {
    CloudSaveMessenger messenger(*services->cloudSave);
    game.device.isOnline = false;
    services->cloudSave->AuthenticateAtStart(false);
    game.device.isOnline = true;
    const std::string signUp = "POST /cloud/api/player/signup/";
    game.server.Next(signUp, {.status = 500, .times = 3});
    for (int opening = 0; opening < 4; ++opening) {
        if (opening < 3) ExpectError("ResponseCode: 500");
        EXPECT_FALSE(services->cloudSave->HasGivenUp()) << "errors of the server do not count as failed sign-ins";
        game.services.events.Propagate(MainMenuOpenEvent());
        game.RunUntil([this] { return !services->cloudSave->IsAuthenticationInProgress(); });
    }
    EXPECT_EQ(services->cloudSave->Status(), AuthenticationStatus::Successful);
}

// This happens in a hotel's network, or while the phone's clock is years off.
TEST_F(AccountPageTest, UnreachableServerDoesNotCountAsAFailedSignIn) {
    URLs urls = ServiceLocator::Find<URLRepositoryService>().CurrentUrls();
    urls.CloudSaveServer = "http://127.0.0.1:1";
    ServiceLocator::Find<URLRepositoryService>().SetCurrentUrls(urls);
    CloudSaveService cloudSave;
    cloudSave.AuthenticateAtStart(false);
    game.RunUntil([&] { return cloudSave.Status() == AuthenticationStatus::AuthenticationFailed; });
    EXPECT_EQ(PersistentInt("ServerAuthenticationFailedIterations").Get(), 0);
}

TEST_F(AccountPageTest, SavesAutomaticallyOnTheMap) {
    CloudSaveAutomaticSavingService saving(*services->cloudSave);
    const auto saves = [this] {
        game.Run(0.3f);
        return game.server.Asked("POST /cloud/api/player/501/update/").size() / 2;
    };
    SignIn();
    game.services.events.Propagate(TaskDoneEvent());
    EXPECT_EQ(saves(), 0u) << "nothing is saved without an open map";
    ASSERT_TRUE(services->maps->OpenMap("behestan"));
    game.services.events.Propagate(MapEnteredEvent(true));
    EXPECT_EQ(saves(), 0u) << "nothing is saved at the first map after the start";
    game.services.events.Propagate(MapEnteredEvent(false));
    EXPECT_EQ(saves(), 1u);
    game.services.events.Propagate(PurchaseSuccessEvent());
    EXPECT_EQ(saves(), 2u);
    game.services.events.Propagate(TaskDoneEvent());
    EXPECT_EQ(saves(), 3u);
    game.services.events.Propagate(LookChosenEvent());
    EXPECT_EQ(saves(), 4u);
    for (int task = 0; task < 5; ++task) game.services.events.Propagate(TaskDoneEvent());
    saves();
    saves();
    EXPECT_EQ(saves(), 6u) << "what is done during a save is saved together";
}

}  // namespace
