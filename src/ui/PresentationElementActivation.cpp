#include "ui/PresentationElementActivation.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<PresentationElementActivationHandler, Base> namedPresentationElementActivationHandler(
    "Zoror3.Presentation.PresentationElementActivationHandler");
const Named<PresentationElementActivationStateCenterConfigurer, AuthoredConfiguration>
    namedPresentationElementActivationStateCenterConfigurer(
        "Zoror3.Data.Configuration.PresentationElementActivationStateCenterConfigurer");

void PresentationElementActivationStateCenterConfigurer::Describe(Fields& field) {
    field("deactivedPresentationElements", deactivedPresentationElements);
}

void PresentationElementActivationStateCenterConfigurer::Configure(PresentationElementActivationStateCenter& center) {
    for (const PresentationElement element : deactivedPresentationElements) center.DeactiveElement(element);
}

void PresentationElementActivationHandler::Evaluate() {
    GetNode().SetActive(ServiceLocator::Find<PresentationElementActivationStateCenter>().IsActive(element));
}

void PresentationElementActivationHandler::Describe(Fields& field) {
    Base::Describe(field);
    field("element", element);
}
