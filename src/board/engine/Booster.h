#pragma once

// What the player can take into a level, stored and sent by number.
enum class Booster { DoubleBomb = 0, Rainbow = 1, TntRainbow = 2 };
