#pragma once

class Fields;

struct RainbowCountResetterSettings {
    int wronglyGivenRainbowTask = 0;

    void Describe(Fields& field);
};

// One of the town's tasks once gave far too many rainbows. What a player has of them beyond his other boosters is taken
// back, once for each installation.
namespace RainbowCountResetter {

void Start(bool isWronglyGivenRainbowTaskDone);

}
