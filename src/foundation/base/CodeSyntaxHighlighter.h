#pragma once

#include <string>
#include <string_view>

// Colours the program source in a text for the text renderer's tags.
namespace CodeSyntaxHighlighter {

// Code stands between two of the identifiers, which do not appear in the result.
std::string DoCodeSyntaxHighlighting(std::string_view originalText, std::string_view codeSectionIdentifier);
std::string SetWordsStylesInText(std::string text);

}  // namespace CodeSyntaxHighlighter
