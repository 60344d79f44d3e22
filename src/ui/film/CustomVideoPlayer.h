#pragma once

#include <string>

#include "foundation/base/EventManager.h"
#include "kit/Delegate.h"
#include "runtime/film/FilmPlayer.h"
#include "shell/framework/GameState.h"

// A way to show a film over everything else.
class IVideoPlayer : public virtual Living {
  public:
    // Calls `onStarted` with the first picture. Calls `onFinished` once, however the film ends, with true after the
    // last picture. If there is no picture after `timeOut` seconds, the film has failed.
    virtual void Play(const std::string& videoPath, float timeOut, Delegate<> onStarted, Delegate<bool> onFinished) = 0;
    virtual void Stop() = 0;
};

// A film, and the black behind it.
class Popup_VideoBlackUnderlay : public GameState {
  public:
    FilmPlayer& Film() const { return *film; }
    void Back() override {}

    void Describe(Fields& field) override;

  private:
    Ref<FilmPlayer> film;
};

// Plays films with the game's own controls.
class CustomVideoPlayer : public IVideoPlayer {
  public:
    void Play(const std::string& videoPath, float timeOut, Delegate<> onStarted, Delegate<bool> onFinished) override;
    void Stop() override;

  private:
    void Watch();
    void CheckTimeOut();
    void Finish(bool hasPlayed);

    Ref<FilmPlayer> film;
    Ref<GameState> blackUnderlay;
    Ref<GameState> controller;
    Delegate<> started;
    Delegate<bool> finished;
};
