#pragma once

#include "economy/PowerUp.h"
#include "foundation/base/EventManager.h"

// The player takes a power-up in hand and is about to aim it.
struct PowerUpSelectedEvent : GameEvent {};

// The player has none left of a power-up and is offered more for coins.
struct PowerUpPurchaseEvent : GameEvent {
    explicit PowerUpPurchaseEvent(PowerUp powerUp) : powerUp(powerUp) {}

    PowerUp powerUp;
};
struct PowerUpPurchaseOpenedEvent : PowerUpPurchaseEvent {
    using PowerUpPurchaseEvent::PowerUpPurchaseEvent;
};
struct PowerUpPurchaseClosedEvent : PowerUpPurchaseEvent {  // declined
    using PowerUpPurchaseEvent::PowerUpPurchaseEvent;
};
struct PowerUpPurchaseSucceededEvent : PowerUpPurchaseEvent {
    using PowerUpPurchaseEvent::PowerUpPurchaseEvent;
};
struct PowerUpPurchaseFailedEvent : PowerUpPurchaseEvent {  // too few coins
    using PowerUpPurchaseEvent::PowerUpPurchaseEvent;
};
