#pragma once

#include <string>
#include <vector>

#include "foundation/base/Hears.h"
#include "runtime/interface/Control.h"
#include "runtime/motion/Rig.h"
#include "shell/framework/GameState.h"

struct MainMenuInFrontEvent;

// The place of one map on the world map.
class WorldMapPlace : public Base {
  public:
    const std::string& PlaceMapId() const { return placeMapId; }
    void SetOnButtonClickListener(Delegate<WorldMapPlace&> onClickAction);
    void PlayAnimation(std::string_view clip, Delegate<> onAnimationFinished = {});  // takes no taps until it ends

    void Describe(Fields& field) override;

  private:
    std::string placeMapId;
    Ref<Button> button;
    Ref<Rig> animationPlayer;
    bool canClick = true;
};

// Shows the maps that the player knows, with a pointer on the one where he is. A tap on another one takes him there.
class Popup_WorldMap : public GameState {
  public:
    void Setup(std::string_view currentMapId);

    void Describe(Fields& field) override;

  private:
    void OnWorldMapPlaceClicked(WorldMapPlace& clickedPlace);
    void GoThere();

    std::vector<Ref<WorldMapPlace>> mapPlaces;
    Ref<Node> mapPlacePointer;
    Ref<WorldMapPlace> currentPlace;
    bool isMapChanging = false;
};

// The world map's button in the main menu. It appears once the player knows more than one map.
class WorldMapButtonController : public Base {
  public:
    void OpenWorldMap();

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override { ShowButton(); }

  private:
    void ShowButton();

    Ref<Node> button;
    Hears<MainMenuInFrontEvent> menuInFront{*this, &WorldMapButtonController::ShowButton};  // also after a story
};
