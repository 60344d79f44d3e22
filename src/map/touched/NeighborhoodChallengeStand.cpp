#include "map/touched/NeighborhoodChallengeStand.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<NeighborhoodChallengeStand, Base> named("NeighborhoodChallengeStand");

namespace {
NeighborhoodChallengeManager& Challenge() { return ServiceLocator::Find<NeighborhoodChallengeManager>(); }
}  // namespace

void NeighborhoodChallengeStand::EnterChallenge() { Challenge().EnterLobby(); }

void NeighborhoodChallengeStand::Show() { stand->SetActive(Challenge().IsUnlocked()); }

void NeighborhoodChallengeStand::Describe(Fields& field) {
    Base::Describe(field);
    field("stand", stand);
    field.Call("EnterChallenge", &NeighborhoodChallengeStand::EnterChallenge);
}
