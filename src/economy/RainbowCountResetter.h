#pragma once

class Fields;

struct RainbowCountResetterSettings {
    int wronglyGivenRainbowTask = 0;

    void Describe(Fields& field);
};

// One of the town's tasks once gave far too many rainbow boosters. From a player who did it and has at least 100 more
// rainbows than other boosters, the surplus is taken back, once for each installation.
namespace RainbowCountResetter {

void Start(bool isWronglyGivenRainbowTaskDone);

}
