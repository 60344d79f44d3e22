/*
 * Plays the activation of a rocket box and supplies the rockets that leave it. The box keeps its
 * own rockets; callers get copies in their container.
 */
#include "board/view/pieces/RocketBoxTilePresenter.h"

#include "board/view/screen/GameplaySoundManager.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<RocketBoxTilePresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.RocketBoxTilePresenter");

void RocketBoxTilePresenter::PlayActivationEffect(Delegate<> onCompleted) {
    if (ServiceLocator::Has<GameplaySoundManager>())
        ServiceLocator::Find<GameplaySoundManager>().TryPlay(activationAudioClip, false, 1);
    Play(activationAnimation, std::move(onCompleted));
}

SeekingRocketPresenter& RocketBoxTilePresenter::TakeRocket(std::size_t index, Node& container) const {
    // More rockets can be taken than the box holds: with 3 of them, index 4 copies the second. The
    // list must not be empty, as the index is taken modulo its size.
    const Node& own = seekingRocketPresenters.at(index % seekingRocketPresenters.size())->GetNode();
    Node& rocket = own.Copy(container);
    // The container may lie elsewhere, so the place in the world is carried over too.
    rocket.SetWorldPosition(own.WorldPosition());
    return *rocket.Get<SeekingRocketPresenter>();
}

void RocketBoxTilePresenter::Describe(Fields& field) {
    TilePresenter::Describe(field);
    field("seekingRocketPresenters", seekingRocketPresenters);
    field("activationAnimation", activationAnimation);
    field("activationAudioClip", activationAudioClip);
}
