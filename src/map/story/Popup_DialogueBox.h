#pragma once

#include <string>

#include "map/story/ScenarioConfig.h"
#include "runtime/scene/Time.h"
#include "runtime/sound/SoundSource.h"
#include "shell/framework/GameState.h"
#include "shell/framework/LocalText.h"

// Shows one line of a dialogue, with its speaker. A tap leads to the next line; the skip button ends the dialogue.
class Popup_DialogueBox : public GameState {
  public:
    void Setup(const ScenarioDialogueData& dialogue, Delegate<> onClick, Delegate<> onSkip);

    void OnTap();          // does nothing until the player has noticed the box
    void OnButtonClick();  // goes on at once
    void SkipButtonCallback();
    void Back() override {}

    // The portrait's clip for a mood, or an empty text if the portrait does not move. If a mood has several clips, one
    // is chosen at random.
    static std::string GetAnimationName(CharacterName character, CharacterState state);

    void Describe(Fields& field) override;

  private:
    void InstantiateCharacter(const ScenarioDialogueData& dialogue);

    Ref<Node> objects_Left, objects_Right;
    Ref<LocalText> dialogueText, leftNameText, rightNameText;
    Ref<Node> leftCharacterObject, rightCharacterObject;
    Ref<SoundSource> audioSource;
    Delegate<> onClickCallback, onSkipCallback;
    const double openedAt = Time::Now();
};

// Whether the lines of stories are spoken, too.
bool IsDialogueSpoken();
