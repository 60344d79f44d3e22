#include "economy/CampaignLifeConsumer.h"

#include "economy/GameProfiler.h"

void CampaignLifeConsumer::ConsumeLife() { Profile().ConsumeLifeCount(); }
