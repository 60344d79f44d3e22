#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "kit/Describe.h"

class MapItem_Element;
class Node;

// A look that a map item gets beside its own, from a template that may have to be downloaded first.
struct FetchableMapItemElementData {
    std::string mapId;
    int itemId = 0;
    std::string iconReference;
    std::string elementMoldeReference;

    void Describe(Fields& field);
    bool operator==(const FetchableMapItemElementData&) const = default;
};

// Which of them the player has, by map and item.
class FetchableMapItemElementsController : public virtual Living {
  public:
    FetchableMapItemElementsController();

    void RegisterUserSelectFetchableElement(const FetchableMapItemElementData& data);
    std::vector<FetchableMapItemElementData> GetUserSelectFetchableElements(std::string_view mapId, int itemId) const;
    bool HasUserSelectFetchableElement(std::string_view mapId, int itemId) const;

    // Stands in for the look below `parent` until it has come.
    Ptr<MapItem_Element> CreateFetchableMapItemWithLoader(Node& parent, const FetchableMapItemElementData& data) const;

  private:
    static std::string GetElementGeneralId(std::string_view mapId, int itemId);
    bool Insert(const FetchableMapItemElementData& data);
    void Save() const;

    std::vector<std::string> generalIds;  // in the order in which they came
    std::map<std::string, std::vector<FetchableMapItemElementData>, std::less<>> userSelectFetchableElements;
};
