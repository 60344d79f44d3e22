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
constexpr int Excess = 100;
}  // namespace

void RainbowCountResetterSettings::Describe(Fields& field) {
    field("wronglyGivenRainbowTask", wronglyGivenRainbowTask);
}

void RainbowCountResetter::Start(bool isWronglyGivenRainbowTaskDone) {
    const PersistentBool isChecked("Resetting_Wrongly_Given_Rainbows_Key");
    if (isChecked.Get()) return;
    auto& boosters = Boosters();
    const int others =
        std::max(boosters.GetBoosterCount(Booster::DoubleBomb), boosters.GetBoosterCount(Booster::TntRainbow));
    const bool hasTooMany =
        isWronglyGivenRainbowTaskDone && boosters.GetBoosterCount(Booster::Rainbow) - others >= Excess;
    KeyValues().Together([&] {
        if (hasTooMany) boosters.SetBoosterCount(Booster::Rainbow, others);
        isChecked.Set(true);
    });
}
