#include <gtest/gtest.h>

#include "board/model/config/BoardConfig.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/Bot.h"
#include "tests/support/board/DrawnLevel.h"
