/*
 * Holds the settings of a team while they are edited: Setup loads them, and GetForm collects them
 * for sending. Type and level live in fields here, and each change is followed by ShowType or
 * ShowLevel, while description and badge are read back from their controls. The level moves one
 * step at a time between the configured unlock level and the player's last unlocked level.
 */
#include "clan/screens/TeamFormView.h"

#include "clan/game/ClanErrorUtilities.h"
#include "clan/game/ClanServerConfig.h"
#include "clan/screens/Popup_TeamBadge.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"

namespace Clan {

const Named<TeamFormView, Base> named("TeamFormView");

void TeamFormView::Setup(const Team& team) {
    teamDescriptionInput->SetText(team.description);
    teamAvatarImage->SetupBasedFromServerResponse(team.avatar);
    isPrivate = team.isPrivate;
    // Taken as it is, without being forced into the bounds; the two arrow methods deal with a
    // level outside them.
    selectedMinimumRequiredLevel = team.minLevelToJoin;
    ShowType();
    ShowLevel();
}

TeamForm TeamFormView::GetForm() const {
    return {.avatar = ClanAvatarsUtilities::ConvertSpriteNamesToServerAvatarPath(teamAvatarImage->GetAvatarSprites()),
            .description = teamDescriptionInput->GetText(),
            .minLevelToJoin = selectedMinimumRequiredLevel,
            .isPrivate = isPrivate};
}

void TeamFormView::SwitchType() {
    isPrivate = !isPrivate;
    ShowType();
}

// The stored level may lie outside the bounds, as they may have changed since.
void TeamFormView::IncreaseMinimumLevel() {
    // Freed before the bound is checked, as the way down is worth trying again even if this step
    // up is refused.
    minimumLevelLeftArrowButton->SetInteractable(true);
    // The arrow goes off when a step is refused, not when the bound is reached: with a last level
    // of 30, a press at 29 gives 30, and the next one shows the error. A stored 35 can't rise
    // either, but can be lowered step by step.
    if (selectedMinimumRequiredLevel >= ClanUnlocknessUtilities::GetLastUnlockedLevel()) {
        minimumLevelRightArrowButton->SetInteractable(false);
        return ClanErrorUtilities::ShowAnimatedError(Localized("Clan/Error/CreateTeam/HigherThanYourOwnLevel"),
                                                     *requiredLevelErrorParent);
    }
    ++selectedMinimumRequiredLevel;
    ShowLevel();
}

void TeamFormView::DecreaseMinimumLevel() {
    minimumLevelRightArrowButton->SetInteractable(true);
    const int unlockLevel = ClanServerConfig::Current().unlockLevel;
    // A stored level below the bound is refused too, but not corrected: with an unlockLevel of 20,
    // a stored 15 stays 15 until it is increased.
    if (selectedMinimumRequiredLevel <= unlockLevel) {
        minimumLevelLeftArrowButton->SetInteractable(false);
        return ClanErrorUtilities::ShowAnimatedError(Localized("Clan/Error/CreateTeam/LowerThanMinLevel", unlockLevel),
                                                     *requiredLevelErrorParent);
    }
    --selectedMinimumRequiredLevel;
    ShowLevel();
}

void TeamFormView::ChangeAvatar() {
    // Changes only the image, from which GetForm later reads the badge. The popup calls this on OK
    // alone, so closing it in another way keeps the old badge.
    const auto change = [this](const ClanAvatarsUtilities::TeamAvatarSprites& chosen) {
        teamAvatarImage->SetImageFromAvatarSprites(chosen);
    };
    GameManager::Instance()->OpenPopup<Popup_TeamBadge>(
        teamAvatarImage->GetAvatarSprites(), Delegate<const ClanAvatarsUtilities::TeamAvatarSprites&>(*this, change));
}

void TeamFormView::ShowType() {
    teamTypeText->SetText(Localized(isPrivate ? "Clan/Tab/CreateTeam/Close" : "Clan/Tab/CreateTeam/Open"));
}

void TeamFormView::ShowLevel() { selectedMinimumLevelText->SetText(std::to_string(selectedMinimumRequiredLevel)); }

void TeamFormView::Describe(Fields& field) {
    Base::Describe(field);
    field("teamDescriptionInput", teamDescriptionInput);
    field("teamTypeText", teamTypeText);
    field("selectedMinimumLevelText", selectedMinimumLevelText);
    field("teamAvatarImage", teamAvatarImage);
    field("minimumLevelRightArrowButton", minimumLevelRightArrowButton);
    field("minimumLevelLeftArrowButton", minimumLevelLeftArrowButton);
    field("requiredLevelErrorParent", requiredLevelErrorParent);
    field.Call("SwitchType", &TeamFormView::SwitchType);
    field.Call("IncreaseMinimumLevel", &TeamFormView::IncreaseMinimumLevel);
    field.Call("DecreaseMinimumLevel", &TeamFormView::DecreaseMinimumLevel);
    field.Call("ChangeAvatar", &TeamFormView::ChangeAvatar);
}

}  // namespace Clan
