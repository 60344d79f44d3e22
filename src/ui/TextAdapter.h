#pragma once

#include "shell/framework/LocalText.h"

// Screens write their texts through this type. There is only one kind of text on screens.
using TextAdapter = LocalText;
