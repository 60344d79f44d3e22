/*
 * Registers the type name of the gameplay log tag.
 */
#include "board/model/CoreGameplayLogTag.h"

#include "kit/Type.h"

const Named<CoreGameplayLogTag, LogTag> named("Zoror3.Game.Gameplay.CoreGameplayLogTag");
