#pragma once

#include "board/mechanics/ArtifactWithRocketActivationSystem.h"
#include "board/mechanics/RocketBoxActivationSystem.h"
#include "board/view/ports/SeekingRocketPresenter.h"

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
    Vector2 artifactRocketOffsetBound;  // how far from its middle they start at most, up and to the right
    Ref<Node> targetTransform;
    Ref<Node> rocketTargetIconMolde;
    std::string explosionParticleMolde;  // a kind of burst, as the next but one
    std::string explosionAudioClip;
    std::string artifactExplosionParticleMolde;
    float artifactExplosionSFXDelay = 0;
    std::vector<Ref<SeekingRocketPresenter>> rockets;  // of artifacts; each looks another way
};
