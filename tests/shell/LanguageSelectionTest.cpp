/*
 * Picks Persian twice in the language popup: closing it must bring the former language back, while
 * confirming must keep the new one.
 */
#include "tests/support/shell/PlayedGame.h"
#include "ui/language/Popup_LanguageSelection.h"

struct LanguageSelectionTest : PlayedGame {};

TEST_F(LanguageSelectionTest, ClosingWithoutConfirmingRestoresTheLanguage) {
    auto& languages = ServiceLocator::Find<LocalizationService>();
    ASSERT_TRUE(game->RunUntil([] { return bool(GameManager::Instance()->CurrentState()); }, 2));
    // A choice replaces the popup by a new one of the same type. Waiting for the type alone would
    // succeed at once on the old popup, so the wait also needs the reference to the old one to
    // become empty. It gives up after 3 seconds.
    const auto choose = [&](const char* language) {
        const Ref<Popup_LanguageSelection> before = GameManager::Instance()->GetPopup<Popup_LanguageSelection>().Get();
        game->Tap(language);
        return game->RunUntil([&] { return IsOpen<Popup_LanguageSelection>() && !before; }, 3);
    };
    GameManager::Instance()->OpenPopup<Popup_LanguageSelection>();
    game->Run(0.5f);
    ASSERT_TRUE(choose("persian"));
    game->Run(0.5f);
    EXPECT_TRUE(languages.IsPersian());
    EXPECT_TRUE(As<Popup_LanguageSelection>(GameManager::Instance()->CurrentPopup()));
    game->SavePicture("language-selection");
    game->Tap("closeButton");
    game->Run(2);
    EXPECT_FALSE(languages.IsPersian());
    EXPECT_FALSE(IsOpen<Popup_LanguageSelection>());

    GameManager::Instance()->OpenPopup<Popup_LanguageSelection>();
    game->Run(0.5f);
    ASSERT_TRUE(choose("persian"));
    game->Run(0.5f);
    game->Tap("confirmButton");
    game->Run(1);
    EXPECT_TRUE(languages.IsPersian());
}
