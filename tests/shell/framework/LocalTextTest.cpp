/*
 * Checks how texts are chosen, filled in and laid out for the player's language. Terms come from
 * the files under terms, numbered texts from the language kits, and Filled puts arguments into
 * placeholders. Most tests add a LocalText with JSON fields, change the language and read the text
 * or its alignment again. Two other tests go through the asset files themselves and fail when a
 * language lacks a term or a text.
 */
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

#include "kit/Json.h"
#include "kit/ValueType.h"
#include "shell/framework/LocalText.h"
#include "shell/framework/LocalizationKit.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/shell/ScreenStage.h"

namespace {

struct LocalTextTest : testing::Test {
    LocalText& Add(std::string_view fields) {
        Node& node = stage.Root().AddChild("text");
        // The node is inactive while the fields are read, so the text does not start before it has
        // its term, number or alignment.
        node.SetActive(false);
        node.SetSize({200, 40});
        LocalText& text = node.AddScript<LocalText>();
        EXPECT_TRUE(FromJson(fields, text));
        node.SetActive(true);
        return text;
    }
    ScreenStage stage;
};

}  // namespace

TEST(CompositeTextTest, FillsPlaceholdersAndKeepsOtherBraces) {
    // A number is padded to the zeros of its format, so {0:00} turns 7 into 07, and doubled braces
    // become single ones. An index without an argument stays as written, and a stray brace leaves
    // the whole text unfilled, even its valid {0}.
    struct {
        std::string text, filled;
    } const cases[] = {
        {"Level {0}", "Level 7"},
        {"{1}/{0}", "12/7"},
        {"{0:00}:{1:00}", "07:12"},
        {"{{{0}}}", "{7}"},
        {"plain", "plain"},
        {"a } stray {0}", "a } stray {0}"},
        {"{0} {", "{0} {"},
        {"{2}", "{2}"},
        {"{x}", "{x}"},
        {"{}", "{}"},
    };
    for (const auto& [text, filled] : cases) EXPECT_EQ(Filled(text, 7, 12), filled);
    // The result starts with an invisible left-to-right mark, because the Persian word in front
    // would otherwise set the direction of the whole line.
    EXPECT_EQ(Filled("{0} is here.", "گل"), "\u200Eگل is here.")
        << "English text with a Persian word first begins at the left";
    // Digits and a slash are not English words, so no mark is added here.
    EXPECT_EQ(Filled("{0} 2/{1}", "گل", 3), "گل 2/3");
}

TEST_F(LocalTextTest, ShowsItsTermInThePlayersLanguage) {
    LocalText& text = Add(R"({"term": "UI/General/Yes"})");
    LocalText& literal = Add(R"({"term": "UI/General/Yes"})");
    // A text set by hand cuts the tie to the term, so the later change of language must not
    // overwrite it.
    literal.SetText("mine");
    EXPECT_EQ(text.GetText(), "Yes");
    stage.localization.SetCurrentLanguageCode("fa");
    EXPECT_EQ(text.GetText(), "بله");
    EXPECT_EQ(literal.GetText(), "mine");

    EXPECT_EQ(Localization().CurrentLanguageCode(), "fa");  // what the next start would use
    ExpectError("The language xx is not in assets/terms/Languages.json");
    // An unknown code is reported and the language stays Persian.
    stage.localization.SetCurrentLanguageCode("xx");
    EXPECT_EQ(Localized("UI/General/Yes"), "بله");
    // A term that is not found is returned as its own text, so the gap can be seen on the screen.
    EXPECT_EQ(Localized("No/Such/Term"), "No/Such/Term");
}

TEST_F(LocalTextTest, EveryLanguageHasEveryTerm) {
    for (const std::string& file : stage.assets.List("terms/en")) {
        std::map<std::string, std::string> first, other;
        ASSERT_TRUE(ReadAsset(file, &first, ValueTypeOf<decltype(first)>()));
        for (const std::string& code : stage.localization.AllLanguageCodes()) {
            // Keeps the file's name and changes the folder: terms/en/Menu would become
            // terms/fa/Menu.
            const std::string path = "terms/" + code + file.substr(file.rfind('/'));
            if (!ReadAsset(path, &other, ValueTypeOf<decltype(other)>())) {
                ADD_FAILURE() << "assets/" << path << ".json is missing";
                continue;
            }
            // Compared in both directions, so a term that exists only in the other language is
            // found as well.
            for (const auto& [term, words] : first) EXPECT_TRUE(other.contains(term)) << path << " lacks " << term;
            for (const auto& [term, words] : other) EXPECT_TRUE(first.contains(term)) << file << " lacks " << term;
        }
    }
}

// Players would see nothing where their language is missing.
TEST_F(LocalTextTest, TextsInDataAreInEveryLanguage) {
    for (const auto& file : std::filesystem::recursive_directory_iterator("assets")) {
        if (file.path().extension() != ".json") continue;
        std::ifstream stream(file.path());
        const std::string json(std::istreambuf_iterator<char>(stream), {});
        for (const std::string& code : stage.localization.AllLanguageCodes()) {
            bool isThere = true;
            // Looks at the raw text between the key and the next closing bracket, and each such
            // list must hold the code in quotes. The quotes keep a code from matching inside a
            // word. A closing bracket inside one of the strings would end the list early. Stepping
            // on by one keeps the search from finding the same key again.
            for (std::size_t at = 0; (at = json.find("\"localizedStrings\"", at)) != json.npos; ++at)
                isThere &= json.substr(at, json.find(']', at) - at).find('"' + code + '"') != json.npos;
            EXPECT_TRUE(isThere) << file.path() << " has localizedStrings without " << code;
        }
    }
}

TEST_F(LocalTextTest, ReadsNumberedTextsFromTheLanguageKit) {
    // Put in place before the service is first asked for. The language field holds several names
    // of a kit, and each of them selects it: both en and english do.
    stage.assets.texts["Localization/LocalizationService"] = R"({"currentKit": "fa", "kits": [
        {"language": "en english", "strings": [{"i": 5, "s": "{0} coins"}]},
        {"language": "fa persian farsi", "strings": [{"i": 5, "s": "{0} سکه"}]}]})";
    Quorvix::LocalizationService& kits = Quorvix::LocalizationService::Instance();
    EXPECT_TRUE(kits.IsPersian());
    LocalText& text = Add(R"({"stringId": 5})");
    LocalText& literal = Add(R"({"text": "as it is"})");
    text.SetFormatedText({"20"});
    EXPECT_EQ(text.GetText(), "20 سکه");
    // Names are compared with their case, so the current kit stays.
    kits.SetLanguageKit("EN");  // there is no kit of this name
    EXPECT_EQ(text.GetText(), "20 سکه");
    kits.SetLanguageKit("english");
    // The argument 20 is kept and filled into the text of the new kit.
    EXPECT_EQ(text.GetText(), "20 coins");
    EXPECT_EQ(literal.GetText(), "as it is");
    text.SetText("bare");
    kits.SetLanguageKit("en");
    // The number still ties the text to the kit, so a change of kit replaces "bare".
    EXPECT_EQ(text.GetText(), "{0} coins");  // the arguments belonged to the earlier text
    EXPECT_EQ(kits.GetString(6), "6");
}

TEST_F(LocalTextTest, PersianTextsAreAlignedToTheRight) {
    // The first letter decides the side; tags, digits and quotation marks before it are skipped. A
    // text without letters, such as "12 < 13", goes to the left. Centred texts stay centred. In
    // English nothing is changed unless checkLanguageForRtl is false, and without autoRtl the
    // alignment stays as set.
    struct {
        std::string fields, language, text;
        TextAlignment alignment;
    } const cases[] = {
        {R"({"autoRtl": true, "alignment": "UpperLeft"})", "fa", "سلام", TextAlignment::UpperRight},
        {R"({"autoRtl": true, "alignment": "UpperLeft"})", "fa", "<b>سلام</b>", TextAlignment::UpperRight},
        {R"({"autoRtl": true, "alignment": "UpperLeft"})", "fa", "«12 <i>سکه</i>» OK", TextAlignment::UpperRight},
        {R"({"autoRtl": true, "alignment": "LowerRight"})", "fa", "<b>Hello</b>", TextAlignment::LowerLeft},
        {R"({"autoRtl": true, "alignment": "LowerRight"})", "fa", "12 < 13", TextAlignment::LowerLeft},
        {R"({"autoRtl": true, "alignment": "LowerRight"})", "fa", "Hello", TextAlignment::LowerLeft},
        {R"({"autoRtl": true, "alignment": "MiddleCenter"})", "fa", "سلام", TextAlignment::MiddleCenter},
        {R"({"autoRtl": true, "alignment": "UpperLeft"})", "en", "سلام", TextAlignment::UpperLeft},
        {R"({"autoRtl": true, "alignment": "UpperLeft", "checkLanguageForRtl": false})", "en", "سلام",
         TextAlignment::UpperRight},
        {R"({"alignment": "UpperLeft"})", "fa", "سلام", TextAlignment::UpperLeft},
    };
    for (const auto& [fields, language, shown, alignment] : cases) {
        stage.localization.SetCurrentLanguageCode(language);
        LocalText& text = Add(fields);
        text.SetText(shown);
        EXPECT_EQ(text.Style().alignment, alignment) << fields << language;
    }

    stage.localization.SetCurrentLanguageCode("fa");
    LocalText& text = Add(R"({"autoRtl": true, "alignment": "UpperLeft", "term": "UI/General/Yes"})");
    EXPECT_EQ(text.Style().alignment, TextAlignment::UpperRight);
    stage.localization.SetCurrentLanguageCode("en");
    // Back in English the text returns to the alignment from its fields.
    EXPECT_EQ(text.Style().alignment, TextAlignment::UpperLeft);
}

TEST_F(LocalTextTest, TheFrameGrowsWithTheTextAndKeepsItsMargins) {
    LocalText& text = *stage.Open<LocalText>("../tests/shell/framework/assets/Bubble");
    const Node& bubble = *text.GetNode().Parent();
    for (const char* words : {"short", "quite a long text in a bubble", "two\nlines"}) {
        text.SetText(words);
        // The frame follows the text's new size during layout, so it is measured after two steps.
        stage.Step(2);
        // The margins add 40 to the width and 20 to the height: a text 100 wide needs a bubble of
        // 140.
        EXPECT_NEAR(bubble.Size().x, text.PreferredSize().x + 40, 0.01f) << words;
        EXPECT_NEAR(bubble.Size().y, text.PreferredSize().y + 20, 0.01f) << words;
    }
}
