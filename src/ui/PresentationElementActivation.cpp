#include "ui/PresentationElementActivation.h"

#include "kit/ValueType.h"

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
