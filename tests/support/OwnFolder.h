#pragma once

#include <filesystem>
#include <fmt/format.h>
#include <string_view>
#include <unistd.h>

// A folder below build/ for a test's files. It starts empty and is deleted afterwards. Its name has the process's id,
// because tests run side by side in processes of their own.
class OwnFolder {
  public:
    explicit OwnFolder(std::string_view name) : name(fmt::format("test-{}-{}", name, getpid())) {
        std::filesystem::remove_all(Path());
        std::filesystem::create_directories(Path());
    }
    ~OwnFolder() { std::filesystem::remove_all(Path()); }
    OwnFolder(const OwnFolder&) = delete;

    std::filesystem::path Path() const { return "build/" + name; }

    const std::string name;
};
