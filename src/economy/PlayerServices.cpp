#include "economy/PlayerServices.h"

PlayerServices::PlayerServices() {
    for (Service* service : std::initializer_list<Service*>{&lifeManager, &profiler, &boosters, &levelSession})
        ServiceLocator::Register(*service);
}
