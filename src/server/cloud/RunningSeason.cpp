#include "server/cloud/RunningSeason.h"

std::string RunningSeason::StorageKey() { return {}; }
bool RunningSeason::LacksGoldenTicket() { return false; }
void RunningSeason::GiveGoldenTicket(Delegate<> onCelebrated) { onCelebrated(); }
