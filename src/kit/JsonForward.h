#pragma once

#include <nlohmann/json_fwd.hpp>

// A JSON document as a tree that keeps the order of its keys. Only sources include <nlohmann/json.hpp>.
using Json = nlohmann::ordered_json;
