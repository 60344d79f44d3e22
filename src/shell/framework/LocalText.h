#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/interface/Text.h"

// The text element of the game's screens. It shows the text that the screen sets or, if it has a term, the term's words
// in the player's language:
//
//     {"name": "title", "LocalText": {"term": "UI/Settings/Title", "size": 40}}
class LocalText : public Text {
  public:
    // Shows the text as it is. For the words of a term use Localized("…").
    void SetText(std::string_view value);
    // Fills in the places {0}, {1} … of the text. If it has a number in the language kit, it is read again from there.
    void SetFormatedText(std::vector<std::string> arguments);

    static bool IsPersian();
    static void LanguageChanged();  // reads every text that has a term or a number again

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void OnSizeChanged() override;

  private:
    void Reload();
    void Display(std::string_view value);
    void FitFrame();

    std::string term;
    int stringId = 0;  // in the language kit; 0 for none
    std::vector<std::string> localargs;
    bool checkLanguageForRtl = true;  // Persian texts are treated as such only while the game is in Persian
    bool autoRtl = false;             // Persian texts are aligned to the right, others to the left
    bool autoWidth = false;           // the frame takes the text's size and keeps its margins
    bool autoHeight = false;
    std::optional<TextAlignment> authoredAlignment;  // restored when the text is no longer Persian
    Ref<Node> frame;                                 // by default the text's own node
};
