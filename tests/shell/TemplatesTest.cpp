#include <filesystem>
#include <fstream>

#include "runtime/templates/Template.h"
#include "tests/support/shell/GameStage.h"

// If a template logs an error, this test fails with its file, line and field.
TEST(TemplatesTest, EveryTemplateOfTheGameCanBeMade) {
    MemoryStore store;
    GameStage stage(store);
    int count = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator("assets/Moldes")) {
        const std::string path = std::filesystem::relative(file.path(), "assets").replace_extension();
        // Parts cannot be made alone, as they call methods of the popups that contain them.
        if (file.path().extension() != ".json" || path.starts_with("Moldes/parts/")) continue;
        const Ptr<const Template> molde = Template::Find(path);
        ASSERT_TRUE(molde) << path;
        EXPECT_TRUE(molde->Make()) << path;
        ++count;
    }
    EXPECT_GT(count, 100);
}

// Nobody would notice a missing sound.
TEST(TemplatesTest, EverySoundNamedInAssetsExists) {
    constexpr std::string_view Named = "\"sounds/";
    for (const auto& file : std::filesystem::recursive_directory_iterator("assets")) {
        if (file.path().extension() != ".json") continue;
        std::ifstream stream(file.path());
        const std::string text(std::istreambuf_iterator<char>(stream), {});
        for (std::size_t at = text.find(Named); at != text.npos; at = text.find(Named, at + 1)) {
            const std::string sound = text.substr(at + 1, text.find('"', at + 1) - at - 1);
            EXPECT_TRUE(std::filesystem::exists("build/" + sound + ".ogg")) << file.path() << ": " << sound;
        }
    }
}
