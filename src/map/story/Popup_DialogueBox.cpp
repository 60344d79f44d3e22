/*
 * Shows one line of dialogue with the speaker's portrait and name on the left or the right, and
 * with audio if that is enabled. Setup fills the box and stores two callbacks, and
 * InstantiateCharacter places the portrait and plays a clip that fits the mood. Taps go through
 * OnTap, which ignores early ones, to the click callback, while the skip button goes straight to
 * its own. What follows the line is left to these callbacks.
 */
#include "map/story/Popup_DialogueBox.h"

#include <array>
#include <fmt/format.h>
#include <map>
#include <vector>

#include "kit/Random.h"
#include "kit/Text.h"
#include "kit/ValueType.h"
#include "map/MapLogTag.h"
#include "map/people/CharactersManager.h"
#include "runtime/motion/Rig.h"
#include "server/ServerConfigManager.h"
#include "shell/framework/Localization.h"

const Named<Popup_DialogueBox, GameState> named("Popup_DialogueBox");

namespace {

constexpr double SecondsToNotice = 0.4;  // the box fades in during the first 0.25

struct ScenarioDialoguesAudioServerConfig {
    bool playDialogueAudio = false;
    void Describe(Fields& field) { field("playDialogueAudio", playDialogueAudio); }
};

// The names of the clips for each mood, in the order of the moods. Several clips are separated by "|".
using Moods = std::array<std::string_view, 8>;
// The map is static, so it is built once, on the first call, and the reference stays valid. A
// CharacterState serves as the index into Moods, so the eight entries must keep the order of that
// enum. The clip names reach Rig::Play as they stand, so their varied spelling and case matter.
const std::map<CharacterName, Moods>& PortraitClips() {
    using enum CharacterName;
    static const Moods man{"normal_1",        "smile_1",         "sad_1",           "laugh_1",
                           "angry_1|angry_2", "think_1|think_2", "think_1|think_2", "phone_1"};
    static const Moods woman{"normal_1",        "laugh_1", "sad_1|sad_2", "laugh_1",
                             "angry_1|angry_2", "think_1", "suprise_1",   ""};
    static const Moods parrot{"normal", "happy", "sad", "surprized", "angry", "think", "surprized", "normal"};
    static const Moods baby{"1", "2", "4", "2", "5", "3", "1", "1"};
    static const Moods horse{"normal", "happy", "sad", "happy", "angry", "think", "surprized", "normal"};
    static const std::string_view calmPost = "1|2|3|4|5", calmDriver = "5|6|7|8";
    static const std::map<CharacterName, Moods> all{
        {Brisquel, man},
        {Brisquel_Scifi, man},
        {Woman, woman},
        {UglyWoman, woman},
        {Mother, {"normal_1", "normal_1", "normal_1", "normal_1", "normal_1", "normal_1", "normal_1", "phone_1"}},
        {Postman, {calmPost, "6|7|8|9|10", calmPost, calmPost, calmPost, calmPost, calmPost, calmPost}},
        {Duruz, parrot},
        {FemaleDuruz, parrot},
        {Plumber, {"1|3|7|9", "1", "1", "1", "1", "1", "4|6", "2|8"}},
        {CarDriver, {calmDriver, "1|2|3|4", calmDriver, calmDriver, calmDriver, calmDriver, calmDriver, calmDriver}},
        {Dududuzo, {"1|3", "4|6", "1|3", "1|3", "1|3", "1|3", "1|3", "2|5"}},
        {SideCharacterA, {"4", "2", "5", "6", "3", "4", "4", "1"}},
        {Dad, {"smile", "smile", "sad", "happy", "angry", "thinking", "surprise", "smile"}},
        {SideCharacterB, {"3", "3", "6", "2", "5", "3", "4", "1"}},
        {SideCharacterC, {"1", "2|5", "3", "1", "1", "1", "4", "1"}},
        {SideCharacterD, {"Smile", "Smile", "sad", "happy", "angry", "Smile", "Surprise", "phone"}},
        {BabyBoy, baby},
        {BabyGirl, baby},
        {Pirate, {"normal", "happy", "sad", "surprize", "angry", "thinking", "wonder", "phone"}},
        {Monkey, {"Normal", "Happy", "Sad", "Happy", "Angry", "Think", "Suprise", "normal"}},
        {Horse, horse},
        {Horse_Kid, horse}};
    return all;
}

// The term of the character's name. A few terms are not called like the character.
std::string NameTerm(CharacterName character) {
    using enum CharacterName;
    // A character without portrait clips has no term, and Setup then shows an empty name. For
    // Duruz the result is "Misc/CharacterNames/Parrot".
    if (!PortraitClips().contains(character)) return {};
    static const std::map<CharacterName, std::string_view> others{
        {Brisquel, "Man"}, {Duruz, "Parrot"}, {Brisquel_Scifi, "ManScifi"}, {FemaleDuruz, "FemaleParrot"}};
    const auto other = others.find(character);
    return fmt::format("Misc/CharacterNames/{}", other == others.end() ? NameOf(character) : other->second);
}

}  // namespace

bool IsDialogueSpoken() {
    return ServerConfig::Block<ScenarioDialoguesAudioServerConfig>("scenarioDialoguesAudioServerConfig")
        .playDialogueAudio;
}

std::string Popup_DialogueBox::GetAnimationName(CharacterName character, CharacterState state) {
    const auto moods = PortraitClips().find(character);
    if (moods == PortraitClips().end()) return {};
    // For "angry_1|angry_2" one of the two clips is drawn at random. The call to at() throws if
    // the state lies beyond the eight moods.
    const std::vector<std::string> clips = Split(moods->second.at(std::size_t(state)), "|");
    return clips.empty() ? "" : clips[Random::Shared().Index(clips.size())];
}

void Popup_DialogueBox::Setup(const ScenarioDialogueData& dialogue, Delegate<> onClick, Delegate<> onSkip) {
    // Needs both a term for the audio and the server's switch, so speech can be turned off without
    // changing the dialogues.
    if (!dialogue.localizedAudio.empty() && IsDialogueSpoken())
        audioSource->PlayOnce(Localized(dialogue.localizedAudio));
    const std::string text =
        dialogue.characterLocalizedString.empty() ? "" : Localized(dialogue.characterLocalizedString);
    dialogueText->SetText(text);
    objects_Left->SetActive(dialogue.isCharacterOnLeft);
    objects_Right->SetActive(!dialogue.isCharacterOnLeft);
    const std::string term = NameTerm(dialogue.characterName);
    const std::string name = term.empty() ? "" : Localized(term);
    // Both sides get the name, but only one of them was made active above.
    leftNameText->SetText(name);
    rightNameText->SetText(name);
    InstantiateCharacter(dialogue);
    onClickCallback = std::move(onClick);
    onSkipCallback = std::move(onSkip);
    // Logged last, when the box is already filled and its callbacks are stored, so an empty text
    // does not stop the dialogue.
    if (text.empty())
        DebugPro::LogError<MapLogTag>(
            fmt::format("Trying to show a dialogue popup with an empty string | characterName: {}",
                        NameOf(dialogue.characterName)));
}

void Popup_DialogueBox::InstantiateCharacter(const ScenarioDialogueData& dialogue) {
    // Both holders are emptied, because the former speaker may have been on the other side. This
    // happens before loading, so a missing template leaves no portrait at all instead of the
    // former one.
    for (const Ref<Node>& holder : {leftCharacterObject, rightCharacterObject})
        if (const Ptr<Rig> former = holder->Find<Rig>()) former->GetNode().Destroy();
    const Ptr<const Template> molde =
        ServiceLocator::Find<CharactersManager>().LoadCharacterRigbone(dialogue.characterName);
    if (!molde) return;
    Node& holder = dialogue.isCharacterOnLeft ? *leftCharacterObject : *rightCharacterObject;
    const Ptr<Rig> portrait = molde->Place<Rig>(holder);
    const std::string clip = GetAnimationName(dialogue.characterName, dialogue.characterState);
    // Without a clip for this mood, the portrait is still placed but no clip is started.
    if (portrait && !clip.empty()) portrait->Play(clip);
}

// A tap in the first moment was not meant for the box, and would skip its first line unread.
void Popup_DialogueBox::OnTap() {
    // With SecondsToNotice at 0.4, a tap 0.3 seconds after opening is dropped, and one after 0.5
    // seconds counts.
    if (Time::Now() - openedAt >= SecondsToNotice) OnButtonClick();
}

void Popup_DialogueBox::OnButtonClick() {
    // Stopped before the callback, so that audio which the callback may start is not cut off.
    audioSource->Stop();
    onClickCallback();
}

// Has no waiting time: unlike a tap, skipping works from the first moment.
void Popup_DialogueBox::SkipButtonCallback() {
    audioSource->Stop();
    onSkipCallback();
}

void Popup_DialogueBox::Describe(Fields& field) {
    GameState::Describe(field);
    field("objects_Left", objects_Left);
    field("objects_Right", objects_Right);
    field("dialogueText", dialogueText);
    field("leftNameText", leftNameText);
    field("rightNameText", rightNameText);
    field("leftCharacterObject", leftCharacterObject);
    field("rightCharacterObject", rightCharacterObject);
    field("audioSource", audioSource);
    // Taps are registered with OnTap and not with OnButtonClick, which would bypass the time
    // check.
    field.Call("OnTap", &Popup_DialogueBox::OnTap);
    field.Call("SkipButtonCallback", &Popup_DialogueBox::SkipButtonCallback);
}
