#include <filesystem>

#include "runtime/templates/Template.h"
#include "tests/support/shell/GameStage.h"

// An error that a template logs fails this, with its file, line and field.
TEST(TemplatesTest, EveryTemplateOfTheGameCanBeMade) {
    MemoryStore store;
    GameStage stage(store);
    int count = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator("assets/Moldes")) {
        const std::string path = std::filesystem::relative(file.path(), "assets").replace_extension();
        // Parts call methods of the popups that they are put into.
        if (file.path().extension() != ".json" || path.starts_with("Moldes/parts/")) continue;
        const Ptr<const Template> molde = Template::Find(path);
        ASSERT_TRUE(molde) << path;
        EXPECT_TRUE(molde->Make()) << path;
        ++count;
    }
    EXPECT_GT(count, 100);
}
