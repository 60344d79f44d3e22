#pragma once

#include <string>
#include <vector>

#include "foundation/platform/Base.h"

// Names things that are put on a map as they are. It stands in a template of its own, which can be downloaded.
class FetchableWildMapItemsConfig : public Base {
  public:
    const std::vector<std::string>& WildMapItems() const { return wildMapItems; }
    void Describe(Fields& field) override;

  private:
    std::vector<std::string> wildMapItems;  // the templates of the things
};

// Brings them to its place, when there are any. What does not come is left out.
class FetchableWildMapItemsLoader : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    void PlaceAll(Node& config);

    std::string wildMapItemsConfig;
};
