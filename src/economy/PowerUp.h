#pragma once

// The tools that the player owns for levels, stored and sent by number.
enum class PowerUp { Hammer = 0, Broom = 1, Hand = 2 };
