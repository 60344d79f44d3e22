/*
 * Shows the stand's node only if the challenge is unlocked, and leads into its lobby through
 * EnterChallenge. Show runs on creation and again on each unlock event, so the stand appears even
 * when the unlock happens while the map is open.
 */
#include "foundation/base/Hears.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "social/NeighborhoodChallengeManager.h"

namespace {

// The challenge's stand on the map, which is there once the challenge is unlocked.
class NeighborhoodChallengeStand : public Base {
  public:
    void EnterChallenge();
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override { Show(); }

  private:
    void Show();

    Ref<Node> stand;  // its visible part
    Hears<NeighborhoodChallengeUnlockedEvent> unlocked{*this, &NeighborhoodChallengeStand::Show};
};

const Named<NeighborhoodChallengeStand, Base> named("NeighborhoodChallengeStand");

}  // namespace

void NeighborhoodChallengeStand::EnterChallenge() { Challenge().EnterLobby(); }

// Asks the manager each time, so the same method serves creation and the event.
void NeighborhoodChallengeStand::Show() { stand->SetActive(Challenge().IsUnlocked()); }

void NeighborhoodChallengeStand::Describe(Fields& field) {
    Base::Describe(field);
    field("stand", stand);
    field.Call("EnterChallenge", &NeighborhoodChallengeStand::EnterChallenge);
}
