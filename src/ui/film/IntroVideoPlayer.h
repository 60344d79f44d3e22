#pragma once

#include <memory>

#include "foundation/base/ServiceLocator.h"
#include "ui/film/CustomVideoPlayer.h"

// The game's opening film, which the first map shows once, and the settings whenever the player likes. Each language
// may have its own.
class IntroVideoPlayer : public virtual Service {
  public:
    explicit IntroVideoPlayer(bool isFirstTimePlay) : isFirstTimePlay(isFirstTimePlay) {}

    bool IsFirstTimePlay() const { return isFirstTimePlay; }
    // Tells once: true when the film has played to its end. One that plays already goes on, and the call tells false.
    void Play(Delegate<bool> onFinished = {});

  private:
    void GoOn(bool hasPlayed);

    const bool isFirstTimePlay;
    std::unique_ptr<IVideoPlayer> videoPlayer;  // while it plays
    bool isFallback = false;
    Delegate<bool> finished;
};
