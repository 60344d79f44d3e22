#include "board/view/ports/RocketActivationPresentationHandlerImp.h"

#include "board/view/BoardBursts.h"
#include "board/view/CellPresenter.h"
#include "board/view/CellStackPresenter.h"
#include "board/view/TilePresenter.h"
#include "board/view/screen/GameplaySoundManager.h"
#include "kit/Random.h"
#include "kit/ValueType.h"

namespace {

void PlaySound(std::string_view clip) {
    if (ServiceLocator::Has<GameplaySoundManager>()) ServiceLocator::Find<GameplaySoundManager>().PlayHitSound(clip);
}

}  // namespace

void RocketActivationPresentationHandlerImp::Activate(RocketBox& rocketBox,
                                                      const std::vector<Ptr<CellStack>>& rocketTargets,
                                                      Delegate<CellStack&> onTargetHit,
                                                      Delegate<> onRocketBoxDepleted) {
    TilePresenter& view = *PresenterOf(rocketBox);
    const Vector3 place = view.GetNode().WorldPosition();
    PlaySound("sounds/rocket");
    view.Play("charge", {*this, [this, place, rocketTargets, onTargetHit, onRocketBoxDepleted] {
                             for (std::size_t i = 0; i < rocketTargets.size(); ++i)
                                 Fire(*rockets.at(i % rockets.size()), place, *rocketTargets[i], onTargetHit);
                             onRocketBoxDepleted();
                         }});
}

void RocketActivationPresentationHandlerImp::HandleRocketActivationTo(ArtifactWithRocketMainCell& artifactCell,
                                                                      const std::vector<Ptr<CellStack>>& targets,
                                                                      Delegate<CellStack&> onTargetHit) {
    const Vector3 place = artifactCell.GetComponent<CellPresenter>()->GetNode().WorldPosition();
    DelayCall(Seconds(artifactRocketDelay), [this, place, size = artifactCell.Scale(), targets, onTargetHit] {
        ServiceLocator::Find<BoardBursts>().Play("big-explosion", place, size);
        PlaySound("sounds/bomb");
        Random& random = Random::Shared();
        for (const Ptr<CellStack> target : targets) {
            const Vector2 offset{random.Range(0.f, artifactRocketOffsetBound.x),
                                 random.Range(0.f, artifactRocketOffsetBound.y)};
            Fire(*rockets.at(random.Index(rockets.size())), place + offset, *target, onTargetHit);
        }
    });
}

void RocketActivationPresentationHandlerImp::Fire(const SeekingRocketPresenter& rocketMolde, Vector3 from,
                                                  CellStack& target, const Delegate<CellStack&>& onTargetHit) {
    const Vector3 to = target.GetComponent<CellStackPresenter>()->GetNode().WorldPosition();
    Node& icon = rocketTargetIconMolde->Copy(*targetTransform);
    icon.SetWorldPosition(to);
    icon.SetActive(true);
    Node& rocket = rocketMolde.GetNode().Copy(*targetTransform);
    rocket.SetWorldPosition(from);
    rocket.Get<SeekingRocketPresenter>()->Move(to, UnitsPerSecond(rocketSpeed),
                                               {*this, [to, icon = Ref(icon), &target, onTargetHit] {
                                                    if (icon) icon->Destroy();
                                                    ServiceLocator::Find<BoardBursts>().Play("explosion", to);
                                                    PlaySound("sounds/rocket-hit");
                                                    onTargetHit(target);
                                                }});
}

void RocketActivationPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("rocketSpeed", rocketSpeed);
    field("artifactRocketDelay", artifactRocketDelay);
    field("artifactRocketOffsetBound", artifactRocketOffsetBound);
    field("targetTransform", targetTransform);
    field("rocketTargetIconMolde", rocketTargetIconMolde);
    field("rockets", rockets);
}
