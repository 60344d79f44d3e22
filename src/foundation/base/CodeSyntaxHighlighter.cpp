#include "foundation/base/CodeSyntaxHighlighter.h"

#include <fmt/format.h>
#include <regex>
#include <vector>

#include "kit/Log.h"
#include "kit/Text.h"

namespace {

enum class FontStyle { Normal, Bold, Italic };

struct WordStyleCondition {
    const char* regexPattern;
    const char* color;
    FontStyle fontStyle = FontStyle::Normal;
    std::regex::flag_type options = {};
    bool shouldDisableOtherTags = false;
};

// Applied in this order: a later rule sees the tags of the earlier ones.
const WordStyleCondition conditions[] = {
    {R"([()])", "61C2FF"},
    {R"([.])", "FFFFFF", FontStyle::Bold},
    {R"([;])", "808080"},
    {R"(\b(SceneNode)\b)", "FF9403"},
    {R"(\b(var |int |float |double |string |short |long |byte |List|HashSet|Object |Vector2|Vector3|Vector4)\b)",
     "FF9403"},
    {R"(\b(public |internal |protected |private |partial |using |readonly )\b)", "61C2FF"},
    {R"(\b(namespace |class |static |const |void )\b)", "FF3D5C"},
    {R"(\b(foreach)\b)", "BAFF61"},
    {R"(\b(if|else|else if|while|for)\b)", "BAFF61"},
    {R"(\b(true|false)\b)", "FF6B94"},
    {R"(\b(Serializable|Keepslot)\b)", "E099FF"},
    {R"(\b(Scenor)\b)", "61C2FF"},
    {R"~("(.*?)")~", "FFFC91", FontStyle::Normal, {}, true},
    {R"((\/\/.+?$|\/\*.+?\*\/))", "808080", FontStyle::Italic, std::regex::multiline, true},
};

std::string Styled(const std::string& value, const WordStyleCondition& condition) {
    static const std::regex tag("<[^>]*>");
    const std::string plain = condition.shouldDisableOtherTags ? std::regex_replace(value, tag, "") : value;
    const std::string colored = fmt::format("<color=#{}>{}</color>", condition.color, plain);
    switch (condition.fontStyle) {
        case FontStyle::Bold:
            return "<b>" + colored + "</b>";
        case FontStyle::Italic:
            return "<i>" + colored + "</i>";
        default:
            return colored;
    }
}

std::string Apply(const WordStyleCondition& condition, std::string text) {
    const std::regex pattern(condition.regexPattern, std::regex::ECMAScript | condition.options);
    std::vector<std::string> matches;
    for (std::sregex_iterator match(text.begin(), text.end(), pattern); match != std::sregex_iterator(); ++match)
        matches.push_back(match->str());
    for (const std::string& match : matches) text = Replaced(text, match, Styled(match, condition));
    return text;
}

}  // namespace

std::string CodeSyntaxHighlighter::SetWordsStylesInText(std::string text) {
    for (const WordStyleCondition& condition : conditions) {
        try {
            text = Apply(condition, text);
        } catch (const std::regex_error& error) {
            LogError(
                fmt::format("Couldn't Apply Regex to find font, wordsRegexMatchPattern: {}, text: {} | Exception: {}",
                            condition.regexPattern, text, error.what()));
        }
    }
    return text;
}

std::string CodeSyntaxHighlighter::DoCodeSyntaxHighlighting(std::string_view originalText,
                                                            std::string_view codeSectionIdentifier) {
    std::string result;
    bool isCode = false;
    for (std::string& piece : Split(originalText, codeSectionIdentifier)) {
        result += isCode ? SetWordsStylesInText(std::move(piece)) : piece;
        isCode = !isCode;
    }
    return result;
}
