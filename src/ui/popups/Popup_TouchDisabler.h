#pragma once

#include "runtime/film/FilmPlayer.h"
#include "shell/framework/GameState.h"

// Lies invisibly over everything and takes all touches, until the code that opened it closes it.
class Popup_TouchDisabler : public GameState {
  public:
    void Back() override {}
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

// Shows who made the game. Its whole content is in the template.
class Popup_Credits : public GameState {};

// Says that the neighbourhood challenge is closed. Its whole content is in the template, too.
class Popup_NeighborhoodChallengeNotAvailable : public GameState {};
