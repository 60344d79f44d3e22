#pragma once

#include <string>
#include <vector>

#include "foundation/platform/ResourceAssets.h"
#include "map/people/CharacterAnim.h"
#include "map/people/CharacterName.h"
#include "runtime/Math.h"

enum class ScenarioType {
    None = 0,
    Dialogue = 1,
    Character = 2,
    MapItem_Selector = 3,
    MapItem_SetSate = 4,
    Camera_Focus = 5,
    Screen = 6,
    Audio = 7,
    CharacterMove = 8,
    CharacterAnim = 9,
    BubbleDialogue = 10,
    ChangeMap = 11,
    SocialAlbumPost = 12,
    CharacterScale = 13
};

// One line of a dialogue.
struct ScenarioDialogueData {
    CharacterName characterName = CharacterName::Brisquel;
    CharacterState characterState = CharacterState::Normal;
    std::string characterLocalizedString;  // a term
    bool isCharacterOnLeft = false;
    std::string localizedAudio;  // also a term, as each language has its own recording

    void Describe(Fields& field);
};

// One step of a story. Its kind says which fields it reads; src/map/README.md lists them.
struct ScenarioItem {
    std::string scenarioName;  // set when the story is played
    ScenarioType scenarioType = ScenarioType::None;
    // Seconds between its end and the next step. Below -1, a MapItem_Selector shows the first look and does not ask.
    float delay = 0;
    bool goNext = false;  // the next step does not wait for its end
    CharacterName character_0 = CharacterName::Brisquel;
    int int_0 = 0;
    int int_1 = 0;
    float float_0 = 0;
    bool isInstantly = false;
    Vector2 vector2_0;
    Vector3 vector3_0;
    Vector3 scale_0{1, 1, 1};
    std::string string_0;
    std::string localizedString_0;
    ResourceAudioClipAsset audioClip_0;
    std::string localizedAudio_0;
    std::vector<ScenarioDialogueData> dialogues;
    std::vector<Vector3> vector3s;
    std::vector<Vector3> scales;
    std::vector<float> scalesDurations;
    CharacterAnim characterAnim_0 = CharacterAnim::Idle;  // only for people who read the file; the game uses int_0

    void Describe(Fields& field);
};

// A story that is played on the map, step by step.
struct ScenarioConfig {
    std::string configName;
    std::string mapId;  // where it plays, and where the player is taken first; if empty, it plays wherever he is
    std::vector<ScenarioItem> scenarioItems;

    void Describe(Fields& field);
};
