#pragma once

#include <vector>

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "runtime/templates/Reaction.h"

// A short effect that plays once and then disappears. Its own clip calls OnFinished at the end.
class GeneralGameplayFeedBack : public Base {
  public:
    void Play(Delegate<> newOnFinished = {});
    void OnFinished();

    void Describe(Fields& field) override;

  private:
    Reaction onPlay;
    Delegate<> onFinished;
};

// Plays a random one of several effects where something big happened.
class ExplosionPresentationFeedbackHandler : public Base {
  public:
    void PlayAFeedbackIn(Vector3 position);

    void Describe(Fields& field) override;

  private:
    std::vector<Ref<GeneralGameplayFeedBack>> feedbackMoldes;
    Ref<Node> targetTransform;
};
