#pragma once

#include "shell/framework/LocalText.h"

// What screens write their texts through. There is one kind of text on screens.
using TextAdapter = LocalText;
