#pragma once

#include "runtime/scene/Script.h"

class Game;

// The base of the game's own scripts, its screens and popups among them.
class Base : public Script {
  public:
    // The game scene's root, which opens screens and popups; absent on other scenes. It sets this itself.
    static inline Ref<Game> gameManager;

    // The node's own flag.
    bool Visible() const { return GetNode().IsActive(); }
    void SetVisible(bool value) { GetNode().SetActive(value); }

    void Describe(Fields& field) override;
};
