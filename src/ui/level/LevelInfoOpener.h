#pragma once

#include "kit/Delegate.h"

// What a press on Play opens: the next level's information, or why there is none.
namespace LevelInfoOpener {

void TryToOpenLevelInfo(Delegate<> onPurchase);  // `onPurchase` is called when lives or boosters were bought

}  // namespace LevelInfoOpener
