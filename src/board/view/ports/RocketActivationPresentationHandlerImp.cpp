/*
 * Launches rockets at target squares for two mechanics and reports the hits to the rules. A box
 * plays its activation effect first and then gives up its own rockets, while an artifact waits for
 * a delay, bursts, and sends out copies picked at random. Both ways meet in Launch, which marks
 * the target, flies the rocket there and, on arrival, clears the mark, shows the explosion and
 * reports the hit.
 */
#include "board/mechanics/ArtifactWithRocketActivationSystem.h"
#include "board/mechanics/RocketBoxActivationSystem.h"
#include "board/view/BoardBursts.h"
#include "board/view/BoardDimensions.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/RocketBoxTilePresenter.h"
#include "board/view/ports/SeekingRocketPresenter.h"
#include "board/view/screen/GameplaySoundManager.h"
#include "kit/Random.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

// Fires seeking rockets: from boxes, and from artifacts that hid some.
class RocketActivationPresentationHandlerImp : public Base,
                                               public RocketBoxActivationPresentationHandler,
                                               public ArtifactWithRocketActivationPort {
  public:
    void Activate(RocketBox& rocketBox, const std::vector<Ptr<CellStack>>& rocketTargets,
                  Delegate<CellStack&> onTargetHit, Delegate<> onRocketBoxDepleted) override;
    void HandleRocketActivationTo(ArtifactWithRocketMainCell& artifactCell, const std::vector<Ptr<CellStack>>& targets,
                                  Delegate<CellStack&> onTargetHit) override;
    void Describe(Fields& field) override;

  private:
    void Launch(SeekingRocketPresenter& rocket, CellStack& target, const Delegate<CellStack&>& onTargetHit);
    void PlayExplosionSound() const;

    float rocketSpeed = 0;  // units a second
    float artifactRocketDelay = 0;
    Vector2 artifactRocketOffsetBound;  // how far right of and above the artifact's middle they start at most
    // Parent of the target icons and of the copied artifact rockets; a box's view also receives it
    // when it gives up a rocket.
    Ref<Node> targetTransform;
    Ref<Node> rocketTargetIconMolde;
    std::string explosionParticleMolde;  // a kind of burst, like artifactExplosionParticleMolde
    std::string explosionAudioClip;
    std::string artifactExplosionParticleMolde;
    float artifactExplosionSFXDelay = 0;
    std::vector<Ref<SeekingRocketPresenter>> rockets;  // for artifacts; each points in another direction
};

const Named<RocketActivationPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.RocketActivationPresentationHandlerImp");

}  // namespace

void RocketActivationPresentationHandlerImp::Activate(RocketBox& rocketBox,
                                                      const std::vector<Ptr<CellStack>>& rocketTargets,
                                                      Delegate<CellStack&> onTargetHit,
                                                      Delegate<> onRocketBoxDepleted) {
    auto& view = ViewOf<RocketBoxTilePresenter>(rocketBox);
    // Activate returns before the effect has ended, so the lambda keeps its own copies of the
    // targets and callbacks.
    view.PlayActivationEffect({*this, [this, &view, rocketTargets, onTargetHit, onRocketBoxDepleted] {
                                   // The index stands for both rocket and target, so the view has
                                   // to be able to supply as many rockets as there are targets.
                                   for (std::size_t i = 0; i < rocketTargets.size(); ++i)
                                       Launch(view.TakeRocket(i, *targetTransform), *rocketTargets[i], onTargetHit);
                                   // This doesn't wait for the rockets to arrive, so hits may
                                   // still be reported afterwards. It is called even if there were
                                   // no targets.
                                   onRocketBoxDepleted();
                               }});
}

void RocketActivationPresentationHandlerImp::HandleRocketActivationTo(ArtifactWithRocketMainCell& artifactCell,
                                                                      const std::vector<Ptr<CellStack>>& targets,
                                                                      Delegate<CellStack&> onTargetHit) {
    const Node& square = ViewOf(*artifactCell.Parent());
    // MiddleOf gives a point relative to the artifact's square, and the world transform of the
    // square turns it into the place where the burst and the rockets start. It is worked out
    // before the delay, like the scale, so the delayed call doesn't need the artifact cell any
    // more.
    const Vector3 middle = square.World() * Vector3(BoardDimensions::MiddleOf(artifactCell.GetSize().internalSize));
    DelayCall(Seconds(artifactRocketDelay), [this, middle, size = artifactCell.Scale(), targets, onTargetHit] {
        // This delay is counted from the burst. With delays of 0.5 and 0.2 seconds, the burst and
        // the rockets come after 0.5 seconds and the sound after 0.7.
        DelayCall(Seconds(artifactExplosionSFXDelay), [this] { PlayExplosionSound(); });
        ServiceLocator::Find<BoardBursts>().Play(artifactExplosionParticleMolde, middle, size);
        Random& random = Random::Shared();
        for (const Ptr<CellStack> target : targets) {
            // Each rocket draws its own offset, which spreads out rockets that start in the same
            // frame. With a bound of (40, 30), one may start at (12, 25) from the middle, but not
            // to the left of it or below it.
            const Vector2 offset{random.Range(0.f, artifactRocketOffsetBound.x),
                                 random.Range(0.f, artifactRocketOffsetBound.y)};
            // The originals stay in the list for the next artifact, and one of them may be drawn
            // several times in a row. The list needs at least one rocket as soon as there is a
            // target.
            Node& rocket = rockets.at(random.Index(rockets.size()))->GetNode().Copy(*targetTransform);
            rocket.SetWorldPosition(middle + offset);
            Launch(*rocket.Get<SeekingRocketPresenter>(), *target, onTargetHit);
        }
    });
}

void RocketActivationPresentationHandlerImp::Launch(SeekingRocketPresenter& rocket, CellStack& target,
                                                    const Delegate<CellStack&>& onTargetHit) {
    // Read once at launch; the icon, the flight and the burst all use this place, even if the view
    // of the square moves later.
    const Vector3 place = ViewOf(target).WorldPosition();
    Node& icon = rocketTargetIconMolde->Copy(*targetTransform);
    icon.SetWorldPosition(place);
    // A copy of an inactive icon would otherwise stay hidden.
    icon.SetActive(true);
    // The icon is held through a Ref, because it may be destroyed by something else during the
    // flight. The burst, the sound and the report don't depend on it.
    rocket.Move(place, UnitsPerSecond(rocketSpeed), {*this, [this, place, icon = Ref(icon), &target, onTargetHit] {
                                                         if (icon) icon->Destroy();
                                                         ServiceLocator::Find<BoardBursts>().Play(
                                                             explosionParticleMolde, place);
                                                         PlayExplosionSound();
                                                         // Called last, so the explosion has started before
                                                         // the rules react to the hit.
                                                         onTargetHit(target);
                                                     }});
}

void RocketActivationPresentationHandlerImp::PlayExplosionSound() const {
    // The sound manager is optional; without one, the rockets explode in silence.
    if (ServiceLocator::Has<GameplaySoundManager>())
        ServiceLocator::Find<GameplaySoundManager>().TryPlay(explosionAudioClip, false, 1);
}

void RocketActivationPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("rocketSpeed", rocketSpeed);
    field("artifactRocketDelay", artifactRocketDelay);
    field("artifactRocketOffsetBound", artifactRocketOffsetBound);
    field("targetTransform", targetTransform);
    field("rocketTargetIconMolde", rocketTargetIconMolde);
    field("explosionParticleMolde", explosionParticleMolde);
    field("explosionAudioClip", explosionAudioClip);
    field("artifactExplosionParticleMolde", artifactExplosionParticleMolde);
    field("artifactExplosionSFXDelay", artifactExplosionSFXDelay);
    field("rockets", rockets);
}
