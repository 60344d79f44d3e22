#pragma once

#include "runtime/drawing/Font.h"

// The fonts that package.json lists. Players write emoji in chats and names, so these have a font of their own.
inline const FontFiles InstalledFonts{
    .regular = {"node_modules/vazirmatn/fonts/ttf/Vazirmatn-Medium.ttf",
                "node_modules/@expo-google-fonts/noto-emoji/500Medium/NotoEmoji_500Medium.ttf"},
    .bold = {"node_modules/vazirmatn/fonts/ttf/Vazirmatn-ExtraBold.ttf",
             "node_modules/@expo-google-fonts/noto-emoji/700Bold/NotoEmoji_700Bold.ttf"}};
