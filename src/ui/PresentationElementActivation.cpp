#include "ui/PresentationElementActivation.h"

#include <algorithm>

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<PresentationElementActivationHandler, Base> namedPresentationElementActivationHandler(
    "Zoror3.Presentation.PresentationElementActivationHandler");
const Named<SettingsConfigurer<PresentationElementSettings>, AuthoredConfiguration> namedSettings(
    "Zoror3.Data.Configuration.PresentationElementActivationStateCenterConfigurer");

void PresentationElementSettings::Describe(Fields& field) {
    field("deactivedPresentationElements", deactivedPresentationElements);
}

bool PresentationElementActivationStateCenter::IsActive(PresentationElement element) const {
    return std::ranges::find(settings.deactivedPresentationElements, element) ==
           settings.deactivedPresentationElements.end();
}

void PresentationElementActivationHandler::Evaluate() {
    GetNode().SetActive(ServiceLocator::Find<PresentationElementActivationStateCenter>().IsActive(element));
}

void PresentationElementActivationHandler::Describe(Fields& field) {
    Base::Describe(field);
    field("element", element);
}
