#pragma once

#include "runtime/interface/InputField.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "tests/support/client/OnlineGame.h"
#include "tests/support/economy/TestPlayer.h"
#include "tests/support/runtime/Stage.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/transitions/PopupTransitionEffectController.h"

// An online game with screens and a player who owns something.
//
//     OnlineStage game;
//     game.Open<Popup_GiftCode>(…);
//     game.stage.Tap("getButton");
//     game.RunUntil([&] { return game.Says("errorText") != ""; });
class OnlineStage : public OnlineGame {
  public:
    explicit OnlineStage(Stage::Show show = Stage::Show::Nothing) : stage(show) {
        ServiceLocator::Replace<LocalizationService>(localization);
        manager = Template::Find("Moldes/GameManager")->Place<GameManager>(Scenes::Current()).Get();
        transitions.emplace(*manager);
    }

    void Step() override {
        OnlineGame::Step();
        stage.Step();
    }
    void Run(float seconds) {
        for (int frame = 0; frame < int(seconds * 60); ++frame) Step();
    }

    template <class T, class... Args>
    T& Open(Args&&... args) {
        T& opened = *manager->OpenPopup<T>(std::forward<Args>(args)...);
        Run(0.5f);
        return opened;
    }
    template <class T>
    bool IsOpen() {
        return bool(manager->GetPopup<T>());
    }
    // What a text on the screen says. Empty if the text cannot be seen.
    std::string Says(std::string_view node) {
        const Ptr<Node> found = Scenes::FindNode(node);
        return found && found->IsActiveInTree() ? found->Get<Text>()->GetText() : "";
    }
    static void Write(std::string_view input, std::string_view text) {
        Scenes::FindNode(input)->Get<InputField>()->SetText(text);
    }
    // Returns the text of the message box on top, and closes the box.
    std::string TakeMessage() {
        const Ptr<Popup_ConfirmBox> box = As<Popup_ConfirmBox>(manager->CurrentPopup());
        if (!box) return "";
        const std::string message = box->GetNode().FindNode("messageText")->Get<Text>()->GetText();
        box->OnButtonClick(true);
        Run(0.5f);
        return message;
    }

    Localization localization;
    Stage stage;
    Ref<GameManager> manager;
    std::optional<PopupTransitionEffectController> transitions;
    TestPlayer player;
};
