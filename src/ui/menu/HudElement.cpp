#include "ui/menu/HudElement.h"

#include <algorithm>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/sound/SoundSource.h"

const Named<HudElement, Base> named("Zoror3.Presentation.HudElement");

bool HudElement::IsSuitableFor(const Type& rewardType) const {
    return std::ranges::any_of(suitableForRewards,
                               [&](const std::string& name) { return Types::All().Find(name) == &rewardType; });
}

void HudElement::Receive(int amount) {
    counter->AddDelta(amount);
    if (const Ptr<SoundSource> sound = GetNode().Get<SoundSource>()) sound->Play();
}

void HudElement::Describe(Fields& field) {
    Base::Describe(field);
    field("type", type);
    field("suitableForRewards", suitableForRewards);
    field("hudPosition", hudPosition);
    field("counter", counter);
}
