#pragma once

#include "runtime/interface/Text.h"

// For plain Text elements. LocalText does the same by itself.
namespace TextEx {

// With `autoRtl` the text is aligned to the side on which it begins. Persian text gets its own digits and letters.
// `forcePersian` gives them to other text such as numbers, too, but not to names and codes in Latin letters.
void SetText(Text& element, std::string_view text, bool autoRtl = false, bool forcePersian = false);
// Prepares a player's name for use within a sentence. Its punctuation ("Ali!") stays where the player wrote it, even if
// the sentence runs in the other direction, and its digits stay as they are.
std::string AsWritten(std::string_view name);
// Aligns the text to the right or to the left. Centred text stays centred, and the vertical alignment stays.
void FitAlignment(Text& element, bool rtl);

}  // namespace TextEx
