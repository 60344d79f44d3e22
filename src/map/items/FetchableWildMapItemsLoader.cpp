#include "map/items/FetchableWildMapItemsLoader.h"

#include "foundation/platform/BrisquelFetchableService.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<FetchableWildMapItemsConfig, Base> namedConfig("FetchableWildMapItemsConfig");
const Named<FetchableWildMapItemsLoader, Base> namedLoader("FetchableWildMapItemsLoader");

void FetchableWildMapItemsConfig::Describe(Fields& field) {
    Base::Describe(field);
    field("wildMapItems", wildMapItems);
}

void FetchableWildMapItemsLoader::Start() {
    if (wildMapItemsConfig.empty()) return;
    ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync(wildMapItemsConfig, GetNode(),
                                                                      {*this, &FetchableWildMapItemsLoader::PlaceAll});
}

void FetchableWildMapItemsLoader::PlaceAll(Node& config) {
    const Ptr<FetchableWildMapItemsConfig> items = config.Get<FetchableWildMapItemsConfig>();
    if (!items) return;
    for (const std::string& item : items->WildMapItems())
        ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync(item, GetNode(), {});
}

void FetchableWildMapItemsLoader::Describe(Fields& field) {
    Base::Describe(field);
    field("wildMapItemsConfig", wildMapItemsConfig);
}
