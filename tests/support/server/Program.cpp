#include <cstdio>
#include <ctime>
#include <fmt/format.h>
#include <poll.h>
#include <unistd.h>

#include "kit/Numbers.h"
#include "tests/support/server/LittleWorld.h"

// game_server [port]: the game's servers, for people who want to try the game online. They hold a few players and
// teams, and follow the real clock. The program ends when its standard input closes.

namespace {

bool InputIsOpen() {
    pollfd input{STDIN_FILENO, POLLIN, 0};
    char ignored[256];
    return poll(&input, 1, 10) == 0 || read(STDIN_FILENO, ignored, sizeof ignored) > 0;
}

}  // namespace

int main(int argc, char** argv) try {
    GameServer server(argc > 1 ? ToNumber<int>(argv[1]).value_or(0) : 0);
    server.time = std::time(nullptr);
    server.knowsEveryLogin = true;  // games keep their logins longer than this program runs
    Populate(server);
    fmt::print("{}\n{}\n", server.Url("/"), server.AddressList());
    std::fflush(stdout);
    while (InputIsOpen()) {
        const std::int64_t now = std::time(nullptr);
        if (now / 3600 != server.time / 3600) server.ExpireAccessTokens();
        server.time = now;
        server.Poll();
    }
} catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
