#include "board/view/pieces/JamJarTilePresenter.h"

#include "board/model/kinds/JamJar.h"
#include "board/view/PieceState.h"
#include "board/view/screen/GameplaySoundManager.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<JamJarTilePresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.JamJarTilePresenter");

bool JamJarTilePresenter::TakeColor() { return jar->SetSkin(LowerNameOf(As<JamJar>(GetTile())->FilledColor())); }

void JamJarTilePresenter::InternalSetup() { jar->Play(TakeColor() ? "full" : "empty"); }

void JamJarTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    if (GetTile().IsDestroyed()) return TilePresenter::PlayHitAnimation(std::move(onCompleted));
    if (!TakeColor()) return onCompleted();
    if (ServiceLocator::Has<GameplaySoundManager>())
        ServiceLocator::Find<GameplaySoundManager>().PlayHitSound(fillingSound);
    jar->Play("fill", {}, std::move(onCompleted));
}

void JamJarTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("jar", jar);
    field("fillingSound", fillingSound);
}
