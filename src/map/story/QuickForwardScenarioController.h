#pragma once

#include <string>
#include <vector>

#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "shell/framework/GameState.h"

// The button that plays a story fast.
class Popup_QuickForwardScenario : public GameState {
  public:
    void Setup(float blinkDelayTime, Delegate<> onQuickForwardButton);

    void QuickForward();
    void Show(bool value);  // hidden while the story waits for the player
    void Back() override {}

    void Describe(Fields& field) override;

  protected:
    void Update() override;
    void OnDisabled() override;

  private:
    Ref<Button> quickForwardButton;
    Ref<Image> buttonImage;
    Ref<Node> VHSEffectImage;
    float blinkDelay = 0.3f;
    bool isPlaying = false;
    Delegate<> onQuickForward;
};

struct QuickForwardScenarioConfig {
    float skipSpeed = 8;
    float buttonBlinkDelay = 0.3f;       // changes of the button between dark and light, per second of the game
    float dialogueSkipDelay = 0.6f;      // seconds between the taps on the dialogue box
    std::vector<int> taskExclusionList;  // tasks whose own stories always play at normal speed

    void Describe(Fields& field);
};

// Plays a story fast and taps through its dialogues, once the player asks for it. Steps that wait for the player are
// not sped up.
class QuickForwardScenarioController : public Living {
  public:
    QuickForwardScenarioController();

    // The name of the first step tells whether this is the story of a task in `taskExclusionList`.
    void OpenPopup(const std::string& scenarioNumber, const std::string& scenarioConfigName);
    void PauseQuickForward();
    void ResumeQuickForward();
    void ClosePopup();

  private:
    void Begin(const std::string& scenarioConfigName);
    Routine TapDialogues();

    const QuickForwardScenarioConfig config;
    Ref<Popup_QuickForwardScenario> popupQuickForwardScenario;
    bool isPlaying = false;
};
