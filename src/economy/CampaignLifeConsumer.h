#pragma once

#include "board/engine/LifeConsumer.h"

// A campaign level costs a life.
class CampaignLifeConsumer : public LifeConsumer {
  public:
    void ConsumeLife() override;
};
