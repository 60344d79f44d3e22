#include "map/story/ScenarioConfig.h"

#include "kit/ValueType.h"

void ScenarioDialogueData::Describe(Fields& field) {
    field("characterName", characterName, {.formerly = {"character"}});
    field("characterState", characterState);
    field("characterLocalizedString", characterLocalizedString);
    field("isCharacterOnLeft", isCharacterOnLeft);
    field("localizedAudio", localizedAudio);
}

void ScenarioItem::Describe(Fields& field) {
    field("scenarioName", scenarioName);
    field("scenarioType", scenarioType);
    field("delay", delay);
    field("goNext", goNext);
    field("character_0", character_0);
    field("int_0", int_0);
    field("int_1", int_1);
    field("float_0", float_0);
    field("isInstantly", isInstantly);
    field("vector2_0", vector2_0);
    field("vector3_0", vector3_0);
    field("scale_0", scale_0);
    field("string_0", string_0);
    field("localizedString_0", localizedString_0);
    field("audioClip_0", audioClip_0);
    field("localizedAudio_0", localizedAudio_0);
    field("dialogues", dialogues);
    field("vector3s", vector3s);
    field("scales", scales);
    field("scalesDurations", scalesDurations);
    field("characterAnim_0", characterAnim_0);
}

void ScenarioConfig::Describe(Fields& field) {
    field("configName", configName);
    field("mapId", mapId);
    field("scenarioItems", scenarioItems);
}
