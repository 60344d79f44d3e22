#include <gtest/gtest.h>

#include "foundation/base/LanguageBasedValue.h"
#include "foundation/base/ResourceAsset.h"
#include "kit/Json.h"
#include "tests/support/TestServices.h"

namespace {

struct Sign {
    int size = 0;
    void Describe(Fields& field) { field("size", size); }
};

TEST(LanguageBasedValue, ReturnsTheValueForTheGamesLanguage) {
    TestServices services;
    LanguageBasedString greeting;
    ASSERT_TRUE(FromJson(R"({"localizedStrings": [{"languageCode": "en", "value": "Hello"},
                                                  {"languageCode": "fa", "value": "سلام"},
                                                  {"languageCode": "en", "value": "Bye"}]})",
                         greeting));
    EXPECT_EQ(greeting.GetValue(), "Hello");
    greeting.Add("en", "Hi");
    greeting.Add("de", "Hallo");
    EXPECT_EQ(*greeting.Find("en"), "Hi");
    EXPECT_EQ(*greeting.Find("de"), "Hallo");
    EXPECT_EQ(greeting.Find("EN"), nullptr);
    services.languages.current = "fr";
    EXPECT_EQ(greeting.GetValue(), "");
    EXPECT_EQ(LanguageBasedInt().GetValue(), 0);
}

TEST(LanguageBasedValue, LoadsTheAssetForTheGamesLanguage) {
    TestServices services;
    services.assets.texts = {{"Signs/Small", R"({"size": 1})"}};
    LanguageBasedResourceAsset<ResourceAsset<Sign>> signs;
    signs.Add("en", {"Signs/Small"});
    signs.Add("fa", {"Signs/Gone"});
    EXPECT_EQ(signs.GetValue().Load()->size, 1);
    EXPECT_EQ(signs.Find("fa")->Load(), nullptr);
}

TEST(LocalizationService, FirstLanguageIsTheDevicesIfSupported) {
    TestServices services;
    services.languages.device = "fa";
    SetGameLanguageAsSystemLanguage("en");
    EXPECT_TRUE(services.languages.IsPersian());
    services.languages.device = "ja";
    SetGameLanguageAsSystemLanguage("en");
    EXPECT_EQ(services.languages.current, "en");
}

}  // namespace
