#pragma once

// Takes what it costs to play a level. Each kind of level has its own.
class LifeConsumer {
  public:
    virtual ~LifeConsumer() = default;
    virtual void ConsumeLife() = 0;
};
