#pragma once

#include "runtime/interface/Text.h"

// For plain texts; LocalText does the same by itself.
namespace TextEx {

// With `autoRtl` the text is aligned to the side on which it begins. Persian gets its own digits and letters, and
// `forcePersian` gives them to any text, numbers included.
void SetText(Text& element, std::string_view text, bool autoRtl = false, bool forcePersian = false);
// Left and right change places; the row and what is centred stay.
void FitAlignment(Text& element, bool rtl);

}  // namespace TextEx
