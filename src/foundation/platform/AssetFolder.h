#pragma once

#include <filesystem>

#include "foundation/base/AssetReader.h"

// The assets as files below one folder.
class AssetFolder : public AssetReader {
  public:
    explicit AssetFolder(std::filesystem::path root) : root(std::move(root)) {}
    std::optional<std::string> ReadText(std::string_view path) const override;
    std::vector<std::string> List(std::string_view folder) const override;

  private:
    std::filesystem::path root;
};
