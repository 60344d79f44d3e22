#pragma once

#include <vector>

#include "runtime/interface/Toggle.h"
#include "shell/framework/GameState.h"

// One language of the choice, in its own words.
class LanguageBlock : public Base {
  public:
    const std::string& Language() const { return language; }
    Toggle& GetToggle() const { return *toggle; }

    void Describe(Fields& field) override;

  private:
    std::string language;
    Ref<Toggle> toggle;
};

// The player chooses the game's language, at the first start and in the settings. There each choice opens the map anew,
// with the selection above it, and leaving without a confirmation goes back to the language before.
class Popup_LanguageSelection : public GameState {
  public:
    // Before there is a game; it stays until the player confirms.
    void SetupForStart(Delegate<> newOnConfirm) { onConfirm = std::move(newOnConfirm); }
    // A selection that goes on in a new popup.
    void Setup(const std::string& languageBefore) { activeLanguage = languageBefore; }

    void Confirm();
    void Back() override;

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void Choose(const std::string& language);

    std::vector<Ref<LanguageBlock>> languageBlocks;
    std::string activeLanguage;  // that in effect when the selection began
    Delegate<> onConfirm;        // only at the start
    std::vector<Connection> choices;
};
