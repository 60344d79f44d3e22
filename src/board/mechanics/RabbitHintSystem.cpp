/*
 * Measures how long all rabbits have been hidden, and has a hedge bounce each time five seconds
 * are full. The rabbit is chosen when a count starts and is kept for later rounds while its hedge
 * can bounce. A rabbit that comes into view sets the count back to zero.
 */
#include "board/mechanics/RabbitHintSystem.h"

#include <vector>

namespace {

constexpr float SecondsBetweenBounces = 5;

bool CanRabbitHedgeBeBounced(Ptr<Rabbit> rabbit) {
    return rabbit && !rabbit->IsDestroyed() && Rabbits::IsFree(*rabbit) && Rabbits::GetHedgeCell(*rabbit);
}

}  // namespace

RabbitHintSystem::RabbitHintSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      rabbits(gameplayController.Shared<Rabbits>()),
      presentationHandler(gameplayController.GetPresentationHandler<RabbitHintPresentationHandler>()) {}

void RabbitHintSystem::Update(float dt) {
    DeactivateIfDone();
    if (!AreAllRabbitsHidden()) {
        secondsHidden = 0;
        return;
    }
    // PickOne needs at least one candidate, which AreAllRabbitsHidden has just confirmed.
    if (secondsHidden == 0 && !CanRabbitHedgeBeBounced(randomRabbitForHedgeBounce))
        randomRabbitForHedgeBounce = PickOne();
    secondsHidden += dt;
    if (secondsHidden < SecondsBetweenBounces) return;
    secondsHidden = 0;
    // Tested again, since the rabbit may have been caught or covered during the five seconds. That
    // round then passes without a bounce.
    if (CanRabbitHedgeBeBounced(randomRabbitForHedgeBounce) && presentationHandler)
        presentationHandler->Bounce(*Rabbits::GetHedgeCell(*randomRabbitForHedgeBounce));
}

bool RabbitHintSystem::AreAllRabbitsHidden() const {
    bool isAnyThere = false;
    for (Ptr<Rabbit> rabbit : rabbits.All()) {
        if (!CanRabbitHedgeBeBounced(rabbit)) continue;
        if (rabbit->CurrentLevel() == 1) return false;
        isAnyThere = true;
    }
    // False if no rabbit has a hedge that can bounce, so that PickOne never draws from an empty
    // list.
    return isAnyThere;
}

Ptr<Rabbit> RabbitHintSystem::PickOne() const {
    std::vector<Ptr<Rabbit>> candidates = rabbits.All();
    std::erase_if(candidates, [](Ptr<Rabbit> rabbit) { return !CanRabbitHedgeBeBounced(rabbit); });
    return candidates[gameplayController.GetRandom().Index(candidates.size())];
}
