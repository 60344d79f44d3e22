#include "shell/BaseServices.h"

#include "foundation/base/AssetReader.h"
#include "foundation/base/Authored.h"
#include "foundation/base/BrisquelLogsActivenessConfig.h"
#include "foundation/base/DebugPro.h"
#include "kit/ValueType.h"

namespace {

struct AppStoreSettings {
    void Describe(Fields& field) {
        field("store", store);
        field("developerId", developerId);
    }
    Store store = Store::GooglePlay;
    std::string developerId;
};

const Named<SettingsConfigurer<AppStoreSettings>, AuthoredConfiguration> namedStore("AppStoreConfigurer");

struct DownloadSettings {
    void Describe(Fields& field) { field("url", url); }
    std::string url;  // the folder with the catalogue; empty if all assets came with the game
};

const Named<SettingsConfigurer<DownloadSettings>, AuthoredConfiguration> namedDownloads("FetchableAssetsConfigurer");

std::unique_ptr<FetchableAssets> MakeAssets(Web& web) {
    const std::string url = Authored<DownloadSettings>().url;
    if (url.empty()) return std::make_unique<ShippedAssets>();
    return std::make_unique<WebAssets>(web, url, ServiceLocator::Find<Device>().CacheFolder() / "assets");
}

}  // namespace

BaseServices::BaseServices() : assets(MakeAssets(*web)), fetchableAssets(*assets) { playerStats->OpenNewSession(); }

BaseServices::Configurations::Configurations() { master.RegisterSelf(*manager); }

BaseServices::Logs::Logs() {
    // Tags that the file does not name write everything.
    auto activeness = Load<BrisquelLogsActivenessConfig>("logs");
    if (!activeness) activeness = std::make_unique<BrisquelLogsActivenessConfig>();
    DebugPro::Setup(*activeness);
}

BaseServices::AppStore::AppStore()
    : links(ServiceLocator::Find<Device>()),
      manager(Authored<AppStoreSettings>().store, ServiceLocator::Find<Device>().AppId(),
              Authored<AppStoreSettings>().developerId, links) {}
