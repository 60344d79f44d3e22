#pragma once

#include <memory>
#include <string_view>

#include "kit/JsonForward.h"

struct BrisquelEventMetaData;

namespace EventMetaDataReader {

// An empty record of the kind that data name, or none when this game has no such kind.
std::unique_ptr<BrisquelEventMetaData> Make(std::string_view typeName);

// An event from a server's words. One that cannot be read is stood in for.
std::unique_ptr<BrisquelEventMetaData> Read(std::string_view typeName, Json data);

// An EmptyEventMetaData with the same id and times, so that the server can be told when it is over.
std::unique_ptr<BrisquelEventMetaData> StandInFor(const Json& data);

// Puts the cohort's values in place of those that the data have.
void TryUpdateMetaDataJson(std::string_view typeName, Json& data);

// Adds the keys of another object. One that stands in both is an error: nobody could say which counts.
void AddKeys(Json& data, const Json& more);

}  // namespace EventMetaDataReader
