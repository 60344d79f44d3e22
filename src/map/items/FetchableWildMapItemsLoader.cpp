#include <string>
#include <vector>

#include "foundation/platform/Base.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

// Lists things that are put on a map as they are. The list is in a template of its own, which can be downloaded.
class FetchableWildMapItemsConfig : public Base {
  public:
    const std::vector<std::string>& WildMapItems() const { return wildMapItems; }
    void Describe(Fields& field) override;

  private:
    std::vector<std::string> wildMapItems;  // the templates of the things
};

// Puts the listed things below its node. Those that cannot be loaded are left out.
class FetchableWildMapItemsLoader : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    void PlaceAll(Node& config);

    std::string wildMapItemsConfig;
};

const Named<FetchableWildMapItemsConfig, Base> namedConfig("FetchableWildMapItemsConfig");
const Named<FetchableWildMapItemsLoader, Base> namedLoader("FetchableWildMapItemsLoader");

}  // namespace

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
