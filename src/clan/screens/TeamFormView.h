#pragma once

#include "clan/client/TeamController.h"
#include "clan/screens/HoldableButton.h"
#include "clan/screens/TeamAvatarImage.h"
#include "runtime/interface/InputField.h"
#include "ui/TextAdapter.h"

namespace Clan {

// The form in which the owner of a team sets how it looks and who may join.
class TeamFormView : public Base {
  public:
    void Setup(const Team& team);
    TeamForm GetForm() const;  // without a name

    void SwitchType();
    void IncreaseMinimumLevel();
    void DecreaseMinimumLevel();
    void ChangeAvatar();

    void Describe(Fields& field) override;

  private:
    void ShowType();
    void ShowLevel();

    Ref<InputField> teamDescriptionInput;
    Ref<TextAdapter> teamTypeText;
    Ref<TextAdapter> selectedMinimumLevelText;
    Ref<TeamAvatarImage> teamAvatarImage;
    Ref<HoldableButton> minimumLevelRightArrowButton;
    Ref<HoldableButton> minimumLevelLeftArrowButton;
    Ref<Node> requiredLevelErrorParent;
    bool isPrivate = false;
    int selectedMinimumRequiredLevel = 0;
};

}  // namespace Clan
