#include "social/view/tabs/SocialAlbumTab.h"

#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "runtime/templates/Template.h"
#include "shell/framework/Localization.h"

const Named<SocialAlbumPostPresenter, Base> namedPost("SocialAlbumPostPresenter");
const Named<SocialAlbumTabController, Base> namedTab("SocialAlbumTabController");
const Named<Popup_SocialAlbumPicturePresenter, GameState> namedPicture("Popup_SocialAlbumPicturePresenter");

namespace {
std::string PortraitOf(const std::string& person) { return "menu/avatar-" + person; }
}  // namespace

void SocialAlbumPostPresenter::Setup(const SocialAlbumPost& post, Delegate<const SocialAlbumPost&> newOnPostClicked) {
    myPost = post;
    onPostClicked = std::move(newOnPostClicked);
    postPictureImage->SetSprite(post.SeenPicture());
    likeCountText->SetText(std::to_string(post.likes));
    commentCountText->SetText(std::to_string(post.comments.size()));
}

void SocialAlbumPostPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("postPictureImage", postPictureImage);
    field("likeCountText", likeCountText);
    field("commentCountText", commentCountText);
    field.Call("OnPostClicked", &SocialAlbumPostPresenter::OnPostClicked);
}

void SocialAlbumTabController::OnPageOpened() {
    ShowPostPage(false);
    if (std::exchange(isAlbumPostsCreated, true)) return;
    const auto posts = ServiceLocator::Find<SocialAlbumController>().GetUnlockedPosts();
    albumEmptyDescriptionObject->SetActive(posts.empty());
    const Ptr<const Template> molde = Template::Find("Moldes/social/AlbumPost");
    for (const Ptr<const SocialAlbumPost> post : posts)
        if (const auto cell = molde ? molde->Place<SocialAlbumPostPresenter>(*albumContentTransform) : nullptr)
            cell->Setup(*post, {*this, &SocialAlbumTabController::OpenPost});
}

void SocialAlbumTabController::OpenPost(const SocialAlbumPost& post) {
    ShowPostPage(true);
    postPictureImage->SetSprite(post.SeenPicture());
    postWriterPicImage->SetSprite(PortraitOf(post.postWriter));
    descriptionText->SetText(Localized(post.description));
    likeCountText->SetText(std::to_string(post.likes));
    while (comments->ChildCount() > 0) comments->ChildAt(0).DestroyNow();
    for (const SocialAlbumComment& comment : post.comments) {
        Node& line = commentMolde->Copy(*comments);
        line.SetActive(true);
        line.FindNode("writer")->Get<Image>()->SetSprite(PortraitOf(comment.person));
        line.FindNode("words")->Get<TextAdapter>()->SetText(Localized(comment.comment));
    }
}

void SocialAlbumTabController::ShowPostPage(bool isShown) {
    albumSectionObject->SetActive(!isShown);
    postPageSectionObject->SetActive(isShown);
}

void SocialAlbumTabController::Describe(Fields& field) {
    Base::Describe(field);
    field("albumSectionObject", albumSectionObject);
    field("albumEmptyDescriptionObject", albumEmptyDescriptionObject);
    field("albumContentTransform", albumContentTransform);
    field("postPageSectionObject", postPageSectionObject);
    field("postPictureImage", postPictureImage);
    field("postWriterPicImage", postWriterPicImage);
    field("descriptionText", descriptionText);
    field("likeCountText", likeCountText);
    field("comments", comments);
    field("commentMolde", commentMolde);
    field.Call("ClosePost", &SocialAlbumTabController::ClosePost);
}

void Popup_SocialAlbumPicturePresenter::Setup(const SocialAlbumPost& post) {
    pictureImage->SetSprite(post.SeenPicture());
    descriptionText->SetText(Localized(post.description));
    DelayCall(Seconds(canCloseTime), [this] { canClose = true; });
}

void Popup_SocialAlbumPicturePresenter::Back() {
    if (!canClose || std::exchange(isClosed, true)) return;
    audioSource->PlayOnce(closePictureSound);
    ScaleTo(*panel, 0, closeTime).SetEase(Ease::InBack);
    DelayCall(Seconds(closeTime), [this] { Close(); });
}

void Popup_SocialAlbumPicturePresenter::Describe(Fields& field) {
    GameState::Describe(field);
    field("canCloseTime", canCloseTime);
    field("closeTime", closeTime);
    field("panel", panel);
    field("audioSource", audioSource);
    field("closePictureSound", closePictureSound);
    field("pictureImage", pictureImage);
    field("descriptionText", descriptionText);
}
