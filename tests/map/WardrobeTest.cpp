/*
 * Drives the wardrobe from the menu button to the worn skin: who may open it, which characters it
 * lists, how skins are bought with coins or in the shop, and how the previewed figure turns. The
 * fixture feeds a server configuration to the stage, then a menu is opened, its button raised and
 * the popup handed to the test. Purchases are checked on the skin data and not only on the screen,
 * since a shop payment may complete after the view that started it has gone.
 */
#include "board/engine/Events.h"
#include "economy/GameProfiler.h"
#include "map/wardrobe/Popup_Wardrobe.h"
#include "map/wardrobe/WardrobeSkinsHandler.h"
#include "server/TimeManager.h"
#include "tests/map/MapStage.h"
#include "tests/support/ExpectedErrors.h"
#include "ui/menu/MainMenu.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/Popup_ClaimReward.h"

namespace {

struct WardrobeTest : testing::Test {
    explicit WardrobeTest(MapStage::Show show = MapStage::Show::Nothing) : stage(show) { Offer(Clothes); }

    // Both entries cover versions 1 to 999, but only the second takes the given skins and level.
    // The skins are JSON objects separated by commas, as they are pasted straight into the array.
    void Offer(const std::string& availableSkin, int level = 3) {
        stage.serverConfig->Take(R"({"config": {"wardrobeServerConfigData": {"wardrobeConfigs": [
            {"minBundleVersion": 0, "maxBundleVersion": 999, "minLevelRequired": 1, "characters": [1], "availableSkin": []},
            {"minBundleVersion": 1, "maxBundleVersion": 999, "minLevelRequired": )" +
                                 std::to_string(level) + R"(, "characters": [0, 3, 99, 1], "availableSkin": [)" +
                                 availableSkin + "]}]}}}");
    }
    void OpenMenu() {
        // Destroyed at once, so that only the new button hears the event sent below.
        if (button) button->GetNode().DestroyNow();
        Node& menu = stage.Root().AddChild("menu");
        Node& place = menu.AddChild("wardrobeMainMenuButton");
        // Starts hidden, so a visible button proves that it has shown itself in answer to the
        // event.
        place.SetActive(false);
        button = place.AddScript<WardrobeMainMenuButton>();
        // Comes last, because a button added after the event would miss it.
        stage.events.Propagate(MainMenuOpenEvent(menu.AddScript<Base>()));
    }
    Popup_Wardrobe& Open() {
        // Level 5 is above the required 3, so the button has no reason to stay hidden.
        stage.player->profiler.SetLastUnlockedLevel(5);
        OpenMenu();
        button->OnClick.Raise();
        return *stage.manager->GetPopup<Popup_Wardrobe>();
    }
    CharactersSkinsManager& Skins() { return *stage.people->skins; }
    CharacterSkinData& Skin(std::string_view id) { return *Skins().available.GetCharacterSkinById(id); }
    // Finds the card by the name written on it, not by the skin's id. If no card bears that name
    // nothing is clicked and nothing fails, so tests have to check the effect.
    void TapCard(std::string_view skinName, std::string_view buttonName) {
        for (const auto& card : Scenes::Current().FindAll<WardrobeSkinElement>())
            if (card->GetNode().FindNode("skinNameText")->Get<Text>()->GetText() == skinName)
                card->GetNode().FindNode(buttonName)->Get<Button>()->Click();
    }

    static bool IsSeenFromBehind() { return Scenes::FindNode("previewParent")->FindNode("back")->IsActive(); }

    // One skin for each way of paying: 300 coins, or a shop package that the test pays by its sku.
    static constexpr const char* Clothes =
        R"({"skinID": "brisquel-baker", "coinCost": 300}, {"skinID": "nila-feast", "shopPackage": {"identifier": "feast", "sku": "feast"}})";
    MapStage stage;
    Provided<TimeManager> time;
    Ref<WardrobeMainMenuButton> button;
};

struct WardrobePictures : WardrobeTest {
    WardrobePictures() : WardrobeTest(MapStage::Show::Pictures) {}
};

}  // namespace

TEST_F(WardrobeTest, CharactersWearTheirFirstSkinUntilTheyGetAnother) {
    EXPECT_TRUE(Skin("nila-usual").IsCurrentlyApplied());
    EXPECT_FALSE(Skin("nila-feast").IsAvailable());
    // Both errors come from the one reward applied below, and they are announced before it. The
    // skin is neither available nor collected at that point.
    ExpectError("it's not available yet");
    ExpectError("it's not collected");
    CharacterSkinReward("nila-feast").Apply();

    stage.Open("behestan");
    const auto wrapper = stage.maps->mapCharacters->GetCharacterWrapper(CharacterName::Woman);
    // Placed somewhere definite, so that the check below can tell whether the figure in new
    // clothes takes over the old one's place.
    wrapper->GetCharacterAnimator()->SetPosition({150, 0, -30});
    Skins().available.MakeCharacterSkinAvailable("nila-feast");
    CharacterSkinReward("nila-feast").Apply();
    EXPECT_FALSE(Skin("nila-usual").IsCurrentlyApplied());
    EXPECT_EQ(wrapper->GetCharacterAnimator()->GetNode().Name(), "nila-feast")
        << "character wears the new skin on the map, too";
    EXPECT_EQ(wrapper->GetCharacterAnimator()->GetPosition(), Vector3(150, 0, -30));
    // Withdrawing a collected skin is refused with an error; after the restart it is still
    // available.
    ExpectError("an collected skin can't be marked as not available");
    Skins().available.MakeCharacterSkinNotAvailable("nila-feast");

    // After the restart the skin must come back from what was saved, not from memory.
    stage.Restart();
    EXPECT_TRUE(Skin("nila-feast").IsAvailable());
    EXPECT_EQ(ServiceLocator::Find<CharactersManager>().LoadCharacterAnimator(CharacterName::Woman)->ShortName(),
              "nila-feast");
}

TEST_F(WardrobeTest, ButtonRequiresALevelAndSkinsToChooseFrom) {
    const auto isShown = [this](int lastUnlockedLevel) {
        stage.player->profiler.SetLastUnlockedLevel(lastUnlockedLevel);
        OpenMenu();
        return button->GetNode().IsActive();
    };
    // With level 3 required, a last unlocked level of 2 is enough and 1 is not, so the stored
    // number counts as one below the level it is compared with.
    EXPECT_FALSE(isShown(1));
    EXPECT_TRUE(isShown(2));
    stage.Restart();
    // The only skin on offer is the one the character wears from the start, so there is nothing to
    // choose, however high the level.
    Offer(R"({"skinID": "nila-usual"})");
    EXPECT_FALSE(isShown(9));
    Offer("");
    EXPECT_FALSE(isShown(9));
}

// This includes a character of a later version of the game.
TEST_F(WardrobeTest, CharactersWithoutSkinsAreNotListed) {
    Open();
    // Four character ids are offered, but the skins belong to two people, so two cards remain.
    EXPECT_EQ(Scenes::Current().FindAll<WardrobeCharacterElementPresentation>().size(), 2u);
}

TEST_F(WardrobeTest, CharacterInUnknownClothesIsShownInHisFirstOnes) {
    // Leaves him with no skin marked as worn; the card must then fall back to his first clothes
    // and not stay empty.
    Skin("brisquel-usual").SetCurrentlyApplied(false);
    Open();
    const Node& card = Scenes::Current().Find<WardrobeCharacterElementPresentation>()->GetNode();
    EXPECT_EQ(card.FindNode("characterSprite")->Get<Image>()->SpritePath(), "people/brisquel/clothes-worn");
}

TEST_F(WardrobeTest, BoughtSkinsAreWornAtOnce) {
    // One coin short of the price of 300, to test the limit from below; the exact price follows
    // later and must leave 0.
    stage.player->profiler.SetCoinCount(299);
    Popup_Wardrobe& wardrobe = Open();
    wardrobe.GotoWardrobeSkinSelectState(CharacterName::Brisquel);
    // Answers at most one box with yes. A box that is open afterwards is left to the test, like
    // the notice about too few coins.
    const auto buy = [&](std::string_view name) {
        TapCard(name, "purchaseButton");
        if (const auto question = stage.manager->GetPopup<Popup_ConfirmBox>()) question->OnButtonClick(true);
    };
    TapCard("The baker", "card");
    buy("The baker");
    EXPECT_FALSE(Skin("brisquel-baker").IsCollected());
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>()) << "player is told that he has too few coins";
    // Closed by hand, as the next purchase would otherwise find this notice when it looks for its
    // question.
    stage.manager->GetPopup<Popup_ConfirmBox>()->Close();
    stage.player->profiler.SetCoinCount(300);
    buy("The baker");
    EXPECT_EQ(stage.player->profiler.CoinCount(), 0);
    EXPECT_TRUE(Skin("brisquel-baker").IsCurrentlyApplied());
    // No check follows: this just shows that clicking to buy a skin already owned, with no coins
    // left, runs through.
    buy("The baker");

    wardrobe.GotoWardrobeSkinSelectState(CharacterName::Woman);
    buy("For the feast");
    EXPECT_FALSE(Skin("nila-feast").IsCollected());
    wardrobe.Close();
    // Two frames let the wardrobe go, so the payment completes without any popup to receive it.
    stage.Step(2);
    stage.market->Pay("feast");
    EXPECT_TRUE(Skin("nila-feast").IsCurrentlyApplied()) << "skin is worn even if its payment completes late";
}

TEST_F(WardrobeTest, SkinPaidLateIsNotPreviewedAmongTheCharacters) {
    Popup_Wardrobe& wardrobe = Open();
    wardrobe.GotoWardrobeSkinSelectState(CharacterName::Woman);
    TapCard("For the feast", "purchaseButton");
    // Leaves the choice of clothes while the payment is still open, and the two seconds below let
    // the change of view finish.
    wardrobe.GotoWardrobeCharacterSelectState();
    stage.Run(2);
    stage.market->Pay("feast");
    EXPECT_TRUE(Skin("nila-feast").IsCurrentlyApplied());
    // The skin is put on all the same, but no figure may appear in the view of character cards.
    EXPECT_FALSE(wardrobe.GetNode().Find<CharacterAnimator>());
}

TEST_F(WardrobeTest, OnlyTheBackButtonIsShownAfterAQuickChoice) {
    Popup_Wardrobe& wardrobe = Open();
    stage.Run(0.7f);
    // Kept from before the choice, so the check concerns the card that is leaving.
    const Ptr<Image> leaving = Scenes::FindNode("characterSprite")->Get<Image>();
    wardrobe.GotoWardrobeSkinSelectState(CharacterName::Woman);
    stage.Run(0.1f);
    EXPECT_FALSE(leaving->IsGrey());
    EXPECT_EQ(Scenes::FindNode("previewPresentation")->Scale().x, 0)
        << "skin preview stays hidden until the character cards have left";
    stage.Run(2);
    EXPECT_EQ(Scenes::FindNode("exitButton")->Scale().x, 0);
    EXPECT_EQ(Scenes::FindNode("backButton")->Scale().x, 1);
}

TEST_F(WardrobeTest, ShortTapsOnAnArrowTurnTheFigure) {
    Open().GotoWardrobeSkinSelectState(CharacterName::Woman);
    stage.Run(2);
    // Each tap is a quarter turn, and two of the four sides show the back. Four taps give back,
    // back, front, front, and the figure stands as it began.
    for (const bool isBehind : {true, true, false, false}) {
        stage.Tap("rightRotate");
        EXPECT_EQ(IsSeenFromBehind(), isBehind);
    }
    stage.Touch("rightRotate");
    stage.Run(1.6f);
    Input::Release(0, Input::Position());
    stage.Step();
    EXPECT_FALSE(IsSeenFromBehind()) << "figure stays as it is when the player lets go after a whole turn";
}

TEST_F(WardrobeTest, EachTapOnAnArrowTurnsTheFigureByOneSide) {
    Open().GotoWardrobeSkinSelectState(CharacterName::Woman);
    stage.Run(2);
    stage.Touch("rightRotate");
    const Vector2 right = Input::Position();
    // The fifth tap starts a second round, so the back is seen again. The first press is made
    // before the loop; each pass ends one tap and begins the next.
    for (const bool isBehind : {true, true, false, false, true}) {
        stage.Run(0.1f);
        // No frame runs between release and press, so comparing the pressed state from frame to
        // frame would miss this tap.
        Input::Release(0, right);
        Input::Press(0, right);
        stage.Step();
        EXPECT_EQ(IsSeenFromBehind(), isBehind) << "tap counts even if the next one begins in the same frame";
    }
    Input::Release(0, right);
    stage.Touch("leftRotate");
    stage.Run(0.3f);
    // A second pointer taps the right arrow while the first still holds the left one.
    Input::Press(1, right);
    stage.Step();
    Input::Release(1, right);
    stage.Step();
    EXPECT_TRUE(IsSeenFromBehind()) << "tap counts for one side even while the other arrow is pressed";
}

TEST_F(WardrobePictures, SavesPictures) {
    for (const char* language : {"en", "fa"}) {
        // Set before the wardrobe opens, so that its texts are made in this language.
        stage.localization.SetCurrentLanguageCode(language);
        Popup_Wardrobe& wardrobe = Open();
        stage.Run(2);
        stage.SavePicture(std::string("wardrobe-people-") + language);
        wardrobe.GotoWardrobeSkinSelectState(CharacterName::Woman);
        stage.Run(3);
        stage.SavePicture(std::string("wardrobe-clothes-") + language);
        wardrobe.Close();
        // Lets the closed wardrobe go before the next language opens its own.
        stage.Step(2);
    }
}
