#include "shell/SendUserAsConvertedTask.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/client/OnlineGame.h"

namespace {

TEST(SendUserAsConvertedTest, ReportsEachPayingPlayerOnce) {
    constexpr const char* Report = "POST /token/player/set_converted/";
    OnlineGame game;
    std::optional<SendUserAsConvertedTask> task(std::in_place);
    const auto buy = [&game](const std::string& sku) {
        ShopCoinPackage package;
        package.sku = sku;
        game.services.events.Propagate(HardCurrencyPackagePurchaseSuccessEvent(package));
    };
    const auto startAnew = [&task] { task.emplace().Execute({}, {}); };

    buy("");  // a free package
    game.server.Next(Report, {.status = 500});
    ExpectError("Status: 500");
    buy("coins");
    game.RunUntil([&] { return game.server.Asked(Report).size() == 1; });
    startAnew();
    game.RunUntil([&] { return game.server.Player("advertising").hasPaid; });
    game.RunUntil([] { return PersistentBool("_SendUserAsConvertedTask_isSent").Get(); });
    buy("coins");
    startAnew();
    for (int frame = 0; frame < 30; ++frame) game.Step();
    EXPECT_EQ(game.server.Asked(Report).size(), 2u);

    game.lines->userProfile->SetGlobalUserID("player on the former phone");
    game.Start();
    game.services.events.Propagate(CloudServiceDataLoadFinishedEvent());
    startAnew();
    game.RunUntil([&] { return game.server.Player("player on the former phone").hasPaid; });
}

}  // namespace
