#include "shell/StartUp.h"

StartUp::StartUp() {
    for (Service* service :
         std::initializer_list<Service*>{&events, &scheduler, &configurations, &localization, &transitions})
        ServiceLocator::Register(*service);
    configurationMaster.RegisterSelf(configurations);
}
