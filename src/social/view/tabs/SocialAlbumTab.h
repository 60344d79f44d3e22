#pragma once

#include "foundation/platform/Base.h"
#include "map/story/TasksPopupPages.h"
#include "runtime/interface/Image.h"
#include "runtime/sound/SoundSource.h"
#include "shell/framework/GameState.h"
#include "social/SocialAlbumController.h"
#include "ui/TextAdapter.h"

// A picture in the album's list.
class SocialAlbumPostPresenter : public Base {
  public:
    void Setup(const SocialAlbumPost& post, Delegate<const SocialAlbumPost&> newOnPostClicked);
    void OnPostClicked() { onPostClicked(*myPost); }

    void Describe(Fields& field) override;

  private:
    Ref<Image> postPictureImage;
    Ref<TextAdapter> likeCountText;
    Ref<TextAdapter> commentCountText;
    Ptr<const SocialAlbumPost> myPost;
    Delegate<const SocialAlbumPost&> onPostClicked;
};

// The album's page: all unlocked pictures, and each one by itself with what people say about it.
class SocialAlbumTabController : public Base, public TasksPopupPage {
  public:
    void OnPageOpened() override;
    void ClosePost() { ShowPostPage(false); }

    void Describe(Fields& field) override;

  private:
    void OpenPost(const SocialAlbumPost& post);
    void ShowPostPage(bool isShown);

    Ref<Node> albumSectionObject;
    Ref<Node> albumEmptyDescriptionObject;
    Ref<Node> albumContentTransform;
    Ref<Node> postPageSectionObject;
    Ref<Image> postPictureImage;
    Ref<Image> postWriterPicImage;
    Ref<TextAdapter> descriptionText;
    Ref<TextAdapter> likeCountText;
    Ref<Node> comments;
    Ref<Node> commentMolde;
    bool isAlbumPostsCreated = false;
};

// Shows a new picture during a story.
class Popup_SocialAlbumPicturePresenter : public GameState {
  public:
    void Setup(const SocialAlbumPost& post);
    void Back() override;  // does nothing until the player has had a look at the picture

    void Describe(Fields& field) override;

  private:
    float canCloseTime = 0;  // seconds until it can be closed
    float closeTime = 0;     // seconds that the picture takes to leave
    Ref<Node> panel;
    Ref<SoundSource> audioSource;
    std::string closePictureSound;
    Ref<Image> pictureImage;
    Ref<TextAdapter> descriptionText;
    bool canClose = false;
    bool isClosed = false;
};
