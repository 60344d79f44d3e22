#pragma once

#include <string>
#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"
#include "kit/Describe.h"
#include "kit/Ptr.h"

struct SocialAlbumComment {
    std::string person;   // the name of this person's avatar picture
    std::string comment;  // a term

    void Describe(Fields& field);
};

// A picture that somebody in town has put into the album.
struct SocialAlbumPost {
    std::string postId;
    bool isDefaultUnlocked = false;
    std::string postWriter;
    std::string picture;
    // The same picture with each other look of an item that is visible in it. The player sees the look that he has
    // chosen.
    std::vector<std::string> otherPictures;
    std::string mapId;
    int itemId = 0;
    std::string description;  // a term
    std::vector<SocialAlbumComment> comments;
    int likes = 0;

    const std::string& SeenPicture() const;
    void Describe(Fields& field);
};

struct SocialAlbumPostsDataBase {
    std::vector<SocialAlbumPost> albumPosts;  // in their order

    void Describe(Fields& field);
};

// The town's album. The story unlocks its pictures one by one, and shows each of them then.
class SocialAlbumController : public virtual Service {
  public:
    explicit SocialAlbumController(SocialAlbumPostsDataBase dataBase) : posts(std::move(dataBase.albumPosts)) {}

    const std::vector<SocialAlbumPost>& GetAllPosts() const { return posts; }
    std::vector<Ptr<const SocialAlbumPost>> GetUnlockedPosts() const;
    Ptr<const SocialAlbumPost> TryGetPost(std::string_view postId) const;
    bool IsPostUnlocked(std::string_view postId) const;  // by the story
    void UnlockPost(std::string_view postId) const;

    // `onClosed` is called when the player has closed the picture, or at once if there is nothing to show. The code
    // that can show pictures registers with SetPresenter.
    void ShowPicture(std::string_view postId, Delegate<> onClosed) const;
    void SetPresenter(Delegate<const SocialAlbumPost&, Delegate<>> newPresenter) {
        presenter = std::move(newPresenter);
    }

  private:
    const std::vector<SocialAlbumPost> posts;
    Delegate<const SocialAlbumPost&, Delegate<>> presenter;
};
