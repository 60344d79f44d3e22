#pragma once

#include <vector>

#include "runtime/interface/Toggle.h"
#include "shell/framework/GameState.h"

// One of the languages to choose from, named in its own words.
class LanguageBlock : public Base {
  public:
    const std::string& Language() const { return language; }
    Toggle& GetToggle() const { return *toggle; }

    void Describe(Fields& field) override;

  private:
    std::string language;
    Ref<Toggle> toggle;
};

// Lets the player choose the game's language, at the first start and in the settings. In the settings each choice
// reloads the map, with the selection above it, and leaving without a confirmation restores the language before.
class Popup_LanguageSelection : public GameState {
  public:
    // For the first start, before there is a game. The popup stays until the player confirms.
    void SetupForStart(Delegate<> newOnConfirm) { onConfirm = std::move(newOnConfirm); }
    // Continues a selection in a new popup.
    void Setup(const std::string& languageBefore) { activeLanguage = languageBefore; }

    void Confirm();
    void Back() override;

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void Choose(const std::string& language);

    std::vector<Ref<LanguageBlock>> languageBlocks;
    std::string activeLanguage;  // the one in use when the selection began
    Delegate<> onConfirm;        // only at the first start
    std::vector<Connection> choices;
};
