#include <gtest/gtest.h>

#include "tests/ui/UiStage.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/popups/Popup_Generic.h"
#include "ui/popups/Popup_TouchDisabler.h"
#include "ui/popups/Popup_WaitBox.h"

TEST(PopupPicturesTest, EachInBothLanguages) {
    UiStage stage(UiStage::Show::Pictures);
    GameManager& manager = *stage.manager;
    stage.SavePictures("popup-confirm-box", [&] {
        manager.OpenPopup<Popup_ConfirmBox>()->Setup({Localized("Message/Network/AskForInternet"),
                                                      Localized("UI/General/Again"), Localized("UI/General/Cancel")},
                                                     true);
    });
    stage.SavePictures("popup-message", [&] {
        manager.OpenPopup<Popup_ConfirmBox>()->Setup(
            {Localized("Message/General/YouGotItBefore"), Localized("UI/General/Ok")}, true);
    });
    stage.SavePictures("popup-exit-message", [&] { manager.OpenPopup<Popup_ExitMessage>()->Setup({}); });
    stage.SavePictures("popup-ads-confirm-box", [&] {
        manager.OpenPopup<Popup_AdsConfirmBox>()->Setup({Localized("Message/Network/InternetConnectionFailedTryLater"),
                                                         Localized("UI/General/Free"), Localized("UI/General/No")},
                                                        true);
    });
    stage.SavePictures("popup-generic", [&] {
        manager.OpenPopup<Popup_Generic>()->Setup(Localized("Message/Network/InternetIsNotConnect"),
                                                  Localized("UI/General/Again"), {}, true);
    });
    stage.SavePictures("popup-wait-box",
                       [&] { manager.OpenPopup<Popup_WaitBox>()->Setup(Localized("Message/General/Wait")); });
    stage.SavePictures("popup-credits", [&] { manager.OpenPopup<Popup_Credits>(); });
}
