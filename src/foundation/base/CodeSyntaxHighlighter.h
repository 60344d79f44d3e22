#pragma once

#include <string>
#include <string_view>

// Colours the source code within a text, using the text renderer's tags.
namespace CodeSyntaxHighlighter {

// The identifier stands before and after each piece of code, and does not appear in the result.
std::string DoCodeSyntaxHighlighting(std::string_view originalText, std::string_view codeSectionIdentifier);
std::string SetWordsStylesInText(std::string text);

}  // namespace CodeSyntaxHighlighter
