#include "ui/menu/Notifier.h"

#include "kit/ValueType.h"

const Named<Notifier, Base> named("Notifier");

void Notifier::SetNotify(bool notify, const Living& applicator) {
    std::erase(notifyRequests, LifeWatch(applicator));
    if (notify) notifyRequests.emplace_back(applicator);
    notifyObject->SetActive(!notifyRequests.empty());
}

void Notifier::Describe(Fields& field) {
    Base::Describe(field);
    field("notifyObject", notifyObject);
}
