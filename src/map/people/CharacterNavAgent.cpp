/*
 * Turns taps on the ground of the map into walks of one character. MapGround raises the tapped
 * place, OnTapped decides whether he may react, and MoveToPoint gets a way from the ground and
 * hands it to the CharacterAnimator. Update ends such a walk once the map is no longer in front.
 * Without a MapGround nothing here moves him.
 */
#include "foundation/platform/Base.h"
#include "kit/ValueType.h"
#include "map/State_Map.h"
#include "map/people/CharacterAnimator.h"
#include "map/people/MapGround.h"
#include "map/touched/Clickable.h"

namespace {

// Lets a character walk to where the player taps the ground of the map. Stories have priority.
class CharacterNavAgent : public Base {
  public:
    void MoveToPoint(Vector3 position);
    void SetCanInteract(bool interact) { canInteract = interact; }

    void Describe(Fields& field) override;

  protected:
    void Start() override;
    void Update() override;

  private:
    void OnTapped(Vector3 place);
    void OnArrived() { isWalking = false; }

    Ref<CharacterAnimator> characterAnimator;
    bool canInteract = true;
    bool isWalking = false;
    Vector3 destination;
    Connection taps;
};

const Named<CharacterNavAgent, Base> named("CharacterNavAgent");

Ptr<MapGround> GroundBelow(const Node& node) {
    const Ptr<State_Map> map = node.FindAbove<State_Map>();
    return map ? map->GetNode().Find<MapGround>() : nullptr;
}

}  // namespace

void CharacterNavAgent::Start() {
    if (const Ptr<MapGround> ground = GroundBelow(GetNode()))
        taps = ground->Tapped.Connect(*this, &CharacterNavAgent::OnTapped);
}

// canInteract holds back taps only: a direct call of MoveToPoint still starts a walk.
void CharacterNavAgent::OnTapped(Vector3 place) {
    if (canInteract && Clickable::IsMapInFront()) MoveToPoint(place);
}

void CharacterNavAgent::MoveToPoint(Vector3 position) {
    const Ptr<MapGround> ground = GroundBelow(GetNode());
    std::vector<Vector3> way =
        ground ? ground->WayBetween(characterAnimator->GetPosition(), position) : std::vector<Vector3>();
    // The way is also empty if the place lies in the cell where he already stands. A walk that is
    // under way then goes on unchanged.
    if (way.empty()) return;
    isWalking = true;
    // Has to be read before the way is moved from below.
    destination = way.back();
    characterAnimator->SetupMove(std::move(way), {*this, &CharacterNavAgent::OnArrived});
}

void CharacterNavAgent::Update() {
    if (!isWalking || Clickable::IsMapInFront()) return;
    isWalking = false;
    // Otherwise a story is already leading him.
    if (characterAnimator->IsOnTheWayTo(destination)) characterAnimator->Stop();
}

void CharacterNavAgent::Describe(Fields& field) {
    Base::Describe(field);
    field("characterAnimator", characterAnimator);
    field("canInteract", canInteract);
}
