#include "economy/RainbowCountResetter.h"

#include <algorithm>

#include "economy/BoostersManager.h"
#include "foundation/base/Authored.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<SettingsConfigurer<RainbowCountResetterSettings>, AuthoredConfiguration> named(
    "RainbowCountResetterConfigurere");

namespace {
constexpr int DoubleBomb = 0, RainbowBooster = 1, TntRainbow = 2;
constexpr int Excess = 100;
}  // namespace

void RainbowCountResetterSettings::Describe(Fields& field) {
    field("wronglyGivenRainbowTask", wronglyGivenRainbowTask);
}

void RainbowCountResetter::Start(bool isWronglyGivenRainbowTaskDone) {
    const PersistentBool isChecked("Resetting_Wrongly_Given_Rainbows_Key");
    if (isChecked.Get()) return;
    auto& boosters = Boosters();
    const int others = std::max(boosters.GetBoosterCount(DoubleBomb), boosters.GetBoosterCount(TntRainbow));
    const bool hasTooMany =
        isWronglyGivenRainbowTaskDone && boosters.GetBoosterCount(RainbowBooster) - others >= Excess;
    KeyValues().Together([&] {
        if (hasTooMany) boosters.SetBoosterCount(RainbowBooster, others);
        isChecked.Set(true);
    });
}
