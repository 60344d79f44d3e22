#pragma once

#include <string>

#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"

// The album into which stories put their pictures. Without one they do not wait for it.
class SocialAlbumPosts : public virtual Service {
  public:
    virtual void UnlockPost(const std::string& postId) = 0;
    // `onClosed` comes once, also when there is no such picture.
    virtual void ShowPost(const std::string& postId, Delegate<> onClosed) = 0;
};
