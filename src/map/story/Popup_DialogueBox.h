#pragma once

#include <string>

#include "map/story/ScenarioConfig.h"
#include "runtime/sound/SoundSource.h"
#include "shell/framework/GameState.h"
#include "shell/framework/LocalText.h"

// One line of a dialogue, with its speaker. A tap goes on; the skip button ends the dialogue.
class Popup_DialogueBox : public GameState {
  public:
    void Setup(const ScenarioDialogueData& dialogue, Delegate<> onClick, Delegate<> onSkip);

    void OnButtonClick();
    void SkipButtonCallback();
    void Back() override {}

    // The portrait's clip for a mood; empty when it stands still. Some moods have several, of which one is drawn.
    static std::string GetAnimationName(CharacterName character, CharacterState state);

    void Describe(Fields& field) override;

  private:
    void InstantiateCharacter(const ScenarioDialogueData& dialogue);

    Ref<Node> objects_Left, objects_Right;
    Ref<LocalText> dialogueText, leftNameText, rightNameText;
    Ref<Node> leftCharacterObject, rightCharacterObject;
    Ref<SoundSource> audioSource;
    Delegate<> onClickCallback, onSkipCallback;
};

// Whether the lines of stories are spoken, too.
bool IsDialogueSpoken();
