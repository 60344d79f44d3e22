#pragma once

#include "runtime/interface/Text.h"

// For plain texts; LocalText does the same by itself.
namespace TextEx {

// With `autoRtl` the text is aligned to the side on which it begins. Persian gets its own digits and letters, and
// `forcePersian` gives them to numbers, too, but not to names and codes in Latin letters.
void SetText(Text& element, std::string_view text, bool autoRtl = false, bool forcePersian = false);
// The name that somebody gave himself, for a place in a sentence. Its signs stay where he wrote them, "Ali!", also in
// one that is read the other way, and its digits stay as they are.
std::string AsWritten(std::string_view name);
// Left and right change places; the row and what is centred stay.
void FitAlignment(Text& element, bool rtl);

}  // namespace TextEx
