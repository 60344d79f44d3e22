#pragma once

#include "runtime/interface/Image.h"
#include "runtime/interface/InputField.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

// Here the player enters the name that others see. Changing it costs coins.
class Popup_UserProfileNameRegistration : public GameState {
  public:
    static constexpr int CHANGE_PROFILE_NAME_PRICE = 2000;

    void Setup(bool newShouldPayCoinToChangeProfileName, const std::string& currentProfileName, Delegate<> newOnSubmit,
               Delegate<> newOnCanceled);

    void TrySubmitUserProfileName();
    void Back() override;

    ScreenPlace ReportedAs() const override {
        return {.port = {"Misc", "UsernameChange"}, .inShop = "UserNameChange_Default_"};
    }
    void Describe(Fields& field) override;

  private:
    void SetConfirmButtonState(bool active);

    Ref<InputField> nameInput;
    Ref<Button> confirmButton;
    Ref<TextAdapter> confirmText;
    Ref<Node> priceElement;
    Ref<TextAdapter> priceText;
    Ref<Image> coinIcon;
    Color activeTextColor = Color::White;
    Color inactiveTextColor = Color::White;
    bool shouldPayCoinToChangeProfileName = false;
    Delegate<> onSubmit;
    Delegate<> onCanceled;
    Connection nameChanges;
};

// The player's name on the profile page, and the way to change it.
class UserProfileNamePresentation : public Base {
  public:
    void ChangeName();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override { ShowName(); }

  private:
    void ShowName();

    Ref<TextAdapter> nameText;  // asks the player to choose a name as long as he has none
};
