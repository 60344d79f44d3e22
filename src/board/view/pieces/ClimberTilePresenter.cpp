/*
 * Switches a climbing piece between a looping "fly" clip and idling; both registered types share
 * this code, and setup starts them idling.
 */
#include "board/view/pieces/ClimberTilePresenter.h"

#include "kit/Type.h"

const Named<ButterflyTilePresenter, TilePresenter> namedButterflyTilePresenter(
    "Zoror3.Presentation.Gameplay.Tiles.ButterflyTilePresenter");
const Named<LadyBugTilePresenter, TilePresenter> namedLadyBugTilePresenter(
    "Zoror3.Presentation.Gameplay.Tiles.LadyBugTilePresenter");

void ClimberTilePresenter::PlayFlyEffect() { GetRig()->Play("fly", {.loop = true}); }

void ClimberTilePresenter::PlayIdleEffect() {
    GetRig()->Rest();
    GoOnIdling();
}
