/*
 * Finds album posts, remembers which ones are unlocked, and hands a post to the registered
 * presenter. The list of posts is fixed at construction. Unlocking only sets a persistent flag for
 * the post's id, which is why the methods that do it can be const.
 */
#include "social/SocialAlbumController.h"

#include <algorithm>
#include <fmt/format.h>

#include "economy/MapItemValues.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Log.h"
#include "kit/ValueType.h"

namespace {
// Reading and unlocking both build the key here, so they agree on it. Changing the prefix or a
// post's id would lose unlocks already stored.
PersistentBool UnlockFlag(std::string_view postId) {
    return PersistentBool(fmt::format("SocialAlbumPost_Unlocked_{}", postId));
}
}  // namespace

void SocialAlbumComment::Describe(Fields& field) {
    field("person", person);
    field("comment", comment);
}

const std::string& SocialAlbumPost::SeenPicture() const {
    // The map is asked only if other pictures exist, so a post without them needs no valid mapId
    // or itemId.
    const int look = otherPictures.empty() ? 0 : MapItemValues::SelectedOption(mapId, itemId).Get();
    // Option 0 is the main picture, so option 2 means otherPictures[1]. An option beyond the list
    // falls back to the main picture.
    return look > 0 && look <= int(otherPictures.size()) ? otherPictures[std::size_t(look - 1)] : picture;
}

void SocialAlbumPost::Describe(Fields& field) {
    field("postId", postId);
    field("isDefaultUnlocked", isDefaultUnlocked);
    field("postWriter", postWriter);
    field("picture", picture);
    field("otherPictures", otherPictures);
    field("mapId", mapId);
    field("itemId", itemId);
    field("description", description);
    field("comments", comments);
    field("likes", likes);
}

void SocialAlbumPostsDataBase::Describe(Fields& field) { field("albumPosts", albumPosts); }

// The pointers lead into `posts`, so they must not outlive the controller. The authored order is
// kept.
std::vector<Ptr<const SocialAlbumPost>> SocialAlbumController::GetUnlockedPosts() const {
    std::vector<Ptr<const SocialAlbumPost>> unlocked;
    for (const SocialAlbumPost& post : posts)
        if (post.isDefaultUnlocked || IsPostUnlocked(post.postId)) unlocked.push_back(post);
    return unlocked;
}

Ptr<const SocialAlbumPost> SocialAlbumController::TryGetPost(std::string_view postId) const {
    const auto found = std::ranges::find(posts, postId, &SocialAlbumPost::postId);
    return found == posts.end() ? nullptr : &*found;
}

// Reads only the stored flag: a post that is unlocked by default gives false here until UnlockPost
// is called for it.
bool SocialAlbumController::IsPostUnlocked(std::string_view postId) const { return UnlockFlag(postId).Get(); }

void SocialAlbumController::UnlockPost(std::string_view postId) const {
    // The id is checked first so that a mistyped one leaves no flag behind.
    if (TryGetPost(postId))
        UnlockFlag(postId).Set(true);
    else
        LogError(fmt::format("Post with ID {} to unlock has not found!", postId));
}

void SocialAlbumController::ShowPicture(std::string_view postId, Delegate<> onClosed) const {
    const Ptr<const SocialAlbumPost> post = TryGetPost(postId);
    if (post && presenter)
        presenter(*post, std::move(onClosed));
    else
        onClosed();
}
