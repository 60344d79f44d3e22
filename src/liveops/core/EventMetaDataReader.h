#pragma once

#include <memory>
#include <string_view>

#include "kit/JsonForward.h"

struct BrisquelEventMetaData;

namespace EventMetaDataReader {

// An empty record of the named type, or null if this game does not have it.
std::unique_ptr<BrisquelEventMetaData> Make(std::string_view typeName);

// Reads an event as a server sent it.
std::unique_ptr<BrisquelEventMetaData> ReadOrThrow(std::string_view typeName, const Json& data);

// The same, but if that fails, it is logged, and a stand-in is returned.
std::unique_ptr<BrisquelEventMetaData> Read(std::string_view typeName, const Json& data);

// An EmptyEventMetaData with the same id and times, so that the server can be told when it is over.
std::unique_ptr<BrisquelEventMetaData> StandInFor(const Json& data);

// Replaces values in `data` by those of the player's cohort, if it has its own.
void TryUpdateMetaDataJson(std::string_view typeName, Json& data);

// Adds the keys of another object. A key that both have is an error, as it is unclear which value counts.
void AddKeys(Json& data, const Json& more);

}  // namespace EventMetaDataReader
