#include <gtest/gtest.h>

#include "tests/ui/UiStage.h"
#include "ui/CounterUI.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/popups/Popup_Credits.h"
#include "ui/popups/Popup_FetchableWrapper.h"
#include "ui/popups/Popup_Generic.h"
#include "ui/popups/Popup_WaitBox.h"

using namespace std::chrono_literals;

TEST(PopupPicturesTest, SavesPictures) {
    UiStage stage(UiStage::Show::Pictures);
    GameManager& manager = *stage.manager;
    stage.SavePictures("popup-confirm-box", [&] {
        manager.OpenPopup<Popup_ConfirmBox>()->Setup({Localized("Message/Network/AskForInternet"),
                                                      Localized("UI/General/Again"), Localized("UI/General/Cancel")},
                                                     true);
    });
    stage.SavePictures("popup-loss-confirm-box", [&] {
        Popup_ConfirmBox::AskBeforeLoss(Localized("Message/AccountTab/DeleteAccountConfirmation"), {});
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

TEST(WidgetPicturesTest, SavesPictures) {
    UiStage stage(UiStage::Show::Pictures);
    const Ptr<Node> gallery = Template::Find("../tests/ui/assets/Gallery")->Place(stage.Root());
    ASSERT_TRUE(gallery);
    gallery->Find<CounterUI>()->Setup({stage.events, [] { return 12500; }});
    gallery->Find<TimedCounterUI>()->Setup({stage.events, [] { return 4; }}, {stage.events, [] { return 1234; }},
                                           {stage.events, [] { return true; }});
    gallery->FindNode("hours")->Get<RemainedTimePresenter>()->StartTimer(
        {stage.events, [] { return 17h + 42min + 5s; }});
    gallery->FindNode("days")->Get<RemainedTimePresenter>()->StartTimer({stage.events, [] { return 72h; }});
    stage.Touch("pressed");
    stage.SavePicture("widgets");
}
