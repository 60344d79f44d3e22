#pragma once

#include "runtime/film/FilmPlayer.h"
#include "shell/framework/GameState.h"

// Lies unseen over everything and takes all touches, until whoever opened it closes it.
class Popup_TouchDisabler : public GameState {
  public:
    void Back() override {}
};

// The black behind a film, and the film.
class Popup_VideoBlackUnderlay : public GameState {
  public:
    FilmPlayer& Film() const { return *film; }
    void Back() override {}

    void Describe(Fields& field) override;

  private:
    Ref<FilmPlayer> film;
};

// Who made the game. All of it stands in the template.
class Popup_Credits : public GameState {};

// Says that the competition of the neighbours is closed. All of it stands in the template, too.
class Popup_NeighborhoodChallengeNotAvailable : public GameState {};
