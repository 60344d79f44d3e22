#pragma once

#include <memory>

#include "foundation/base/ServiceLocator.h"
#include "ui/film/CustomVideoPlayer.h"

// The game's opening film. The first map shows it once, and the settings whenever the player likes. Each language may
// have its own film.
class IntroVideoPlayer : public virtual Service {
  public:
    explicit IntroVideoPlayer(bool isFirstTimePlay) : isFirstTimePlay(isFirstTimePlay) {}

    bool IsFirstTimePlay() const { return isFirstTimePlay; }
    // Calls `onFinished` once, with true if the film has played to its end. If a film is already playing, that one goes
    // on, and `onFinished` gets false at once.
    void Play(Delegate<bool> onFinished = {});

  private:
    void OnFilmEnded(bool hasPlayed);

    const bool isFirstTimePlay;
    std::unique_ptr<IVideoPlayer> videoPlayer;  // while it plays
    bool isFallback = false;
    Delegate<bool> finished;
};
