#pragma once

#include "server/Events.h"

// What the player gets between a start and its end comes from there.
struct GiftCodeRewardGivingStartedEvent : GameEvent {};
struct GiftCodeRewardGivingFinishedEvent : GameEvent {};
struct FireBaseNotificationRewardGivingStartedEvent : GameEvent {};
struct FireBaseNotificationRewardGivingFinishedEvent : GameEvent {};
