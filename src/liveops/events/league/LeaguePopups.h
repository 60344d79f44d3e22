#pragma once

#include "liveops/events/league/PlayerLeagueView.h"
#include "shell/framework/GameState.h"

namespace ObjectiveLeague {

class ObjectiveLeagueEventController;

class Popup_ObjectiveLeagueInfo : public GameState {};        // how it is played
class Popup_ObjectiveLeagueLeagueInfo : public GameState {};  // which leagues there are

// How all on a board reach the group's rewards, with some of the faces that may stand there.
class Popup_DizudaRiroGroupRewardInfo : public GameState {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    std::vector<std::string> avatars;
    std::vector<Ref<Image>> images;
};

// What has come of the league: the player's place with its box, and the league that he plays in next time.
class Popup_ObjectiveLeagueFinish : public GameState {
  public:
    void Setup(const ObjectiveLeagueEventController& league, Delegate<> newOnClose);
    void Back() override;

    void Describe(Fields& field) override;

  private:
    Delegate<> onClose;
    Ref<TextAdapter> placeText;
    std::vector<std::string> boxSprites;  // the best place first; the last one stands for all further ones
    Ref<Image> box;
    Ref<LeagueChangeView> changeView;
    Ref<TextAdapter> changeText;
};

}  // namespace ObjectiveLeague
