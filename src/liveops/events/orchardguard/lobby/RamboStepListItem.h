#pragma once

#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/motion/Rig.h"
#include "ui/TextAdapter.h"

namespace Rambo {

struct ObjectiveOfferStep;

// What a step's guard may say when he sees a thief flee. One of the messages is picked.
struct RamboStepBubble {
    void Describe(Fields& field);

    std::vector<std::string> messages;  // terms
};

// A step of the ladder. While it is the current one its guard stands there.
class RamboStepListItem : public Base {
  public:
    void Setup(const ObjectiveOfferStep& step, int newIndex);
    void ShowGuard(bool value);  // he comes and goes in a cloud
    void JumpAnimation();        // skips to the end of that animation
    void ShowBubble();

    Node& CoinStart() const { return *coinStart; }

    void Describe(Fields& field) override;

  private:
    Routine Appear();
    Routine Disappear();
    Routine Speak();
    void PlayEffect();

    int index = 0;
    bool isVisible = false;
    RunningRoutine speech;

    float appearDelay = 0.5f;
    std::vector<RamboStepBubble> bubbleMessages;  // by step
    Ref<Node> root;                               // hidden on the first step, which everybody has reached
    Ref<TextAdapter> text;
    Ref<Rig> body;
    Ref<Node> effect;
    Ref<Node> bubble;
    Ref<TextAdapter> bubbleText;
    Ref<Node> coinStart;
};

}  // namespace Rambo
