#include "shell/framework/DeviceData.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <openssl/evp.h>

#include "foundation/base/AssetReader.h"
#include "kit/Log.h"
#include "runtime/device/Device.h"

namespace {

struct SecurityOptions {
    std::string salt;
    void Describe(Fields& field) { field("salt", salt); }
};

void Empty(const std::filesystem::path& folder, const std::filesystem::path& except) {
    std::error_code error;
    // A device without a folder of its own gives the current one, which must not be emptied.
    if (folder == std::filesystem::current_path(error)) return;
    for (const auto& entry : std::filesystem::directory_iterator(folder, error)) {
        if (entry.path() == except) continue;
        std::filesystem::remove_all(entry.path(), error);
        if (error) LogWarning(fmt::format("{} could not be deleted: {}", entry.path().string(), error.message()));
    }
}

}  // namespace

std::string Quorvix::DeviceData::DeviceId() {
    std::string name = ServiceLocator::Find<Device>().Id();
    if (const auto options = Load<SecurityOptions>("Quorvix")) name += options->salt;
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    if (!EVP_Digest(name.data(), name.size(), digest, &length, EVP_md5(), nullptr))
        throw std::runtime_error("OpenSSL cannot calculate an MD5 hash");
    return fmt::format("{:02X}", fmt::join(digest, digest + length, ""));
}

std::filesystem::path Quorvix::DeviceData::StoreFolder(const Device& device) { return device.DataFolder() / "stores"; }

void Quorvix::DeviceData::Clear() {
    const Device& device = ServiceLocator::Find<Device>();
    Empty(device.DataFolder(), StoreFolder(device));
    Empty(device.CacheFolder(), StoreFolder(device));
}
