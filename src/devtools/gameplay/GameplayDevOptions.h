#pragma once

#include "devtools/options/DevelopmentOptionsDefinition.h"

// Commands for the current level, and for opening others.
class GameplayDevOptions : public DevelopmentOptionsDefinition {
  public:
    void Describe(DevOptions& option) override;

    static void SetLevel(int index);   // the one that is played next; kept within the existing ones
    static void LoadLevel(int level);  // as players count, from 1
};
