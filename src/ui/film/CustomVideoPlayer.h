#pragma once

#include <string>

#include "foundation/base/EventManager.h"
#include "kit/Delegate.h"
#include "runtime/film/FilmPlayer.h"
#include "shell/framework/GameState.h"

// A way to show a film over everything else.
class IVideoPlayer : public virtual Living {
  public:
    // The first call comes with the first picture; the second once, however it ends: true after the last picture. When
    // there is no picture after `timeOut` seconds, it has failed.
    virtual void Play(const std::string& videoPath, float timeOut, Delegate<> onStarted, Delegate<bool> onFinished) = 0;
    virtual void Stop() = 0;
};

// With the game's own controls.
class CustomVideoPlayer : public IVideoPlayer {
  public:
    void Play(const std::string& videoPath, float timeOut, Delegate<> onStarted, Delegate<bool> onFinished) override;
    void Stop() override;

  private:
    void Watch();
    void GiveUp();
    void Finish(bool hasPlayed);

    Ref<FilmPlayer> film;
    Ref<GameState> blackUnderlay;
    Ref<GameState> controller;
    Delegate<> started;
    Delegate<bool> finished;
};
