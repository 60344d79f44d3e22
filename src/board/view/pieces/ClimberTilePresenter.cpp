#include "board/view/pieces/ClimberTilePresenter.h"

void ClimberTilePresenter::PlayFlyEffect() { GetRig()->Play("fly", {.loop = true}); }

void ClimberTilePresenter::PlayIdleEffect() {
    GetRig()->Rest();
    GoOnIdling();
}
