#pragma once

#include "runtime/scene/Script.h"

class Game;

// The base of the game's own scripts, its screens and popups among them.
class Base : public Script {
  public:
    // The root of the game scene, which opens screens and popups. It sets this itself; in other scenes there is none.
    static inline Ref<Game> gameManager;

    // Whether the node itself is active, whatever its parents are.
    bool Visible() const { return GetNode().IsActive(); }
    void SetVisible(bool value) { GetNode().SetActive(value); }

    void Describe(Fields& field) override;
};
