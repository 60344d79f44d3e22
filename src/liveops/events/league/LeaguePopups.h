#pragma once

#include "liveops/events/league/PlayerLeagueView.h"
#include "shell/framework/GameState.h"

namespace ObjectiveLeague {

class ObjectiveLeagueEventController;

class Popup_ObjectiveLeagueInfo : public GameState {};        // how it is played
class Popup_ObjectiveLeagueLeagueInfo : public GameState {};  // which leagues there are

// Explains how everybody on a board reaches the group's rewards together, with the avatars of some players.
class Popup_DizudaRiroGroupRewardInfo : public GameState {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    std::vector<std::string> avatars;
    std::vector<Ref<Image>> images;
};

// The result of the league: the player's place with its box, and the league in which he plays next time.
class Popup_ObjectiveLeagueFinish : public GameState {
  public:
    void Setup(const ObjectiveLeagueEventController& league, Delegate<> newOnClose);
    void Back() override;

    void Describe(Fields& field) override;

  private:
    Delegate<> onClose;
    Ref<TextAdapter> placeText;
    std::vector<std::string> boxSprites;  // from the best place on; the last one is for all other places
    Ref<Image> box;
    Ref<LeagueChangeView> changeView;
    Ref<TextAdapter> changeText;
};

}  // namespace ObjectiveLeague
