#pragma once

#include "foundation/platform/Base.h"
#include "map/people/CharacterAnimator.h"

// Lets somebody walk to where the player taps the ground of the map. Stories come first.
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
