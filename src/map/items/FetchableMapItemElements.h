#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "kit/Describe.h"

class MapItem_Element;
class Node;

// An additional look for a map item. Its template may have to be downloaded first.
struct FetchableMapItemElementData {
    std::string mapId;
    int itemId = 0;
    std::string iconReference;
    std::string elementMoldeReference;

    void Describe(Fields& field);
    bool operator==(const FetchableMapItemElementData&) const = default;
};

// Keeps which of these looks the player has, by map and item.
class FetchableMapItemElementsController : public virtual Living {
  public:
    FetchableMapItemElementsController();

    void RegisterUserSelectFetchableElement(const FetchableMapItemElementData& data);
    std::vector<FetchableMapItemElementData> GetUserSelectFetchableElements(std::string_view mapId, int itemId) const;
    bool HasUserSelectFetchableElement(std::string_view mapId, int itemId) const;

    // Creates an element below `parent` that stands in for the look until it is loaded.
    Ptr<MapItem_Element> CreateFetchableMapItemWithLoader(Node& parent, const FetchableMapItemElementData& data) const;

  private:
    static std::string GetElementGeneralId(std::string_view mapId, int itemId);
    bool Insert(const FetchableMapItemElementData& data);
    void Save() const;

    std::vector<std::string> generalIds;  // in the order in which they were added
    std::map<std::string, std::vector<FetchableMapItemElementData>, std::less<>> userSelectFetchableElements;
};
