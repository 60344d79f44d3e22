#pragma once

#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "server/profile/UserAvatarsManager.h"

// Shows a player's avatar:
//
//     avatar->Setup(ServiceLocator::Find<UserAvatarsManager>().GetUserAvatarById(player.avatar));
class UserAvatarPresenter : public Base {
  public:
    void Setup(const UserAvatarData& avatar) { avatarIconPresenter->SetSprite(avatar.Icon()); }

    void Describe(Fields& field) override;

  private:
    Ref<Image> avatarIconPresenter;
};

// An avatar that the player can choose.
class ProfilePageUserAvatarPresenter : public UserAvatarPresenter {
  public:
    void Setup(const UserAvatarData& avatar, Delegate<> newOnClick);
    void Select() { onClick(); }

    void Describe(Fields& field) override;

  private:
    Ref<Button> selectorButton;
    Ref<Node> notCollectedSign;
    Ref<Node> appliedSign;
    Delegate<> onClick;
};

// The avatars on the profile page: those that the player has, and those that he may still earn.
class UserAvatarsGalleryPresentation : public Base {
  public:
    void SelectUserAvatar(const UserAvatarData& avatar);

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override { Draw(); }

  private:
    void Draw();

    Ref<ProfilePageUserAvatarPresenter> userAvatarPresenterMolde;  // inactive, to be copied
    Ref<Node> userAvatarsPresentersContainer;
};
