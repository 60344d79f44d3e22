#pragma once

#include "foundation/base/Hears.h"
#include "foundation/base/Provided.h"
#include "server/Events.h"
#include "social/NewsManager.h"
#include "social/SocialAlbumController.h"

// The pages beside the town's tasks: the album and the news.
struct TabServices : Living {
    TabServices();

    Provided<SocialAlbumController> album;
    Provided<NewsManager> news;

  private:
    void OnGameRestored();

    Hears<CloudServiceDataLoadFinishedEvent> restored{*this, &TabServices::OnGameRestored};
};
