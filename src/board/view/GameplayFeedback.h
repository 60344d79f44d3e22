#pragma once

#include <vector>

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "runtime/templates/Reaction.h"

// A short effect that plays once and goes. Its own clip says when it is over.
class GeneralGameplayFeedBack : public Base {
  public:
    void Play(Delegate<> newOnFinished = {});
    void OnFinished();

    void Describe(Fields& field) override;

  private:
    Reaction onPlay;
    Delegate<> onFinished;
};

// Plays one of several where something big happened.
class ExplosionPresentationFeedbackHandler : public Base {
  public:
    void PlayAFeedbackIn(Vector3 position);

    void Describe(Fields& field) override;

  private:
    std::vector<Ref<GeneralGameplayFeedBack>> feedbackMoldes;
    Ref<Node> targetTransform;
};
