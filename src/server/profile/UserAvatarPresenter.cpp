/*
 * Draws avatars, alone or as a gallery from which the player picks one. The gallery makes a copy
 * of its model for each available avatar and gives it a callback that leads back to
 * SelectUserAvatar. A choice goes to UserAvatarsManager, which holds the state, and the gallery is
 * then built anew from it.
 */
#include "server/profile/UserAvatarPresenter.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<UserAvatarPresenter, Base> namedPresenter("UserAvatarPresenter");
const Named<ProfilePageUserAvatarPresenter, Base> namedPagePresenter("ProfilePageUserAvatarPresenter");
const Named<UserAvatarsGalleryPresentation, Base> namedGallery("UserAvatarsGalleryPresentation");

void UserAvatarPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("avatarIconPresenter", avatarIconPresenter);
}

void ProfilePageUserAvatarPresenter::Setup(const UserAvatarData& avatar, Delegate<> newOnClick) {
    onClick = std::move(newOnClick);
    // An avatar can be available but not collected: it is shown with this sign, and its button
    // doesn't react.
    notCollectedSign->SetActive(!avatar.IsCollected());
    appliedSign->SetActive(avatar.IsCurrentlyApplied());
    selectorButton->SetInteractable(avatar.IsCollected());
    UserAvatarPresenter::Setup(avatar);
}

void ProfilePageUserAvatarPresenter::Describe(Fields& field) {
    UserAvatarPresenter::Describe(field);
    field("selectorButton", selectorButton);
    field("notCollectedSign", notCollectedSign);
    field("appliedSign", appliedSign);
    field.Call("Select", &ProfilePageUserAvatarPresenter::Select);
}

// The old entries must leave the container at once, since the loop ends only when the child count
// reaches 0.
void UserAvatarsGalleryPresentation::Draw() {
    while (userAvatarsPresentersContainer->ChildCount() > 0) userAvatarsPresentersContainer->ChildAt(0).DestroyNow();
    for (const UserAvatarData* avatar : ServiceLocator::Find<UserAvatarsManager>().GetAllAvailableUserAvatars()) {
        Node& place = userAvatarPresenterMolde->GetNode().Copy(*userAvatarsPresentersContainer);
        // The model is inactive, and so is its copy until this call.
        place.SetActive(true);
        place.Get<ProfilePageUserAvatarPresenter>()->Setup(*avatar,
                                                           {*this, [this, avatar] { SelectUserAvatar(*avatar); }});
    }
}

void UserAvatarsGalleryPresentation::SelectUserAvatar(const UserAvatarData& avatar) {
    // The button already blocks this case, but the method is public and can be called without it.
    if (!avatar.IsCollected()) return;
    ServiceLocator::Find<UserAvatarsManager>().ApplyUserAvatar(avatar.Id());
    // Moves the applied sign from the old avatar to the new one.
    Draw();
}

void UserAvatarsGalleryPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("userAvatarPresenterMolde", userAvatarPresenterMolde);
    field("userAvatarsPresentersContainer", userAvatarsPresentersContainer);
}
