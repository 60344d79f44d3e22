#pragma once

// Spends what a level costs to play; each kind of level brings its own.
class LifeConsumer {
  public:
    virtual ~LifeConsumer() = default;
    virtual void ConsumeLife() = 0;
};
