#pragma once

#include "devtools/options/DevelopmentOptionsDefinition.h"

// Acts on the level that is played, and opens others.
class GameplayDevOptions : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override;

    static void SetLevel(int index);   // the one that is played next; held to those that there are
    static void LoadLevel(int level);  // as players count, from 1
};
