/*
 * Turns the raw text of a response into the typed body of HttpResponse<TBody>, whose constructor
 * asks for this after a successful status only and drops the half-filled body if the result is
 * false. An empty body or the text null gives false without a log entry.
 */
#include "server/client/HttpResponse.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/TypeName.h"
#include "kit/ValueType.h"
#include "server/AnswerReading.h"

namespace {

// Only the places are logged, as the values may be secret.
std::string PlacesOf(const JsonResult& result) {
    std::string places;
    for (const JsonProblem& problem : result.problems) {
        if (!places.empty()) places += ", ";
        places += problem.field.empty() ? "the whole answer" : problem.field;
    }
    return places;
}

}  // namespace

bool HttpResponse<>::ReadBody(void* body, const ValueType& type, const std::type_info& name,
                              std::string_view needed) const {
    if (IsEmpty()) return false;
    Json tree;
    JsonResult result = ParseJson(rawBody, tree);
    // The object check must come first, as value() throws on JSON that is no object. A needed key
    // that is there but null counts as missing.
    const bool isOtherKind = (type.GetKind() == ValueType::Kind::Object && !tree.is_object()) ||
                             (!needed.empty() && tree.value(needed, Json()).is_null());
    if (result && !isOtherKind) result = ReadAnswer(tree, body, type);
    if (result && !isOtherKind) return true;
    LogError(
        fmt::format("Parsing Server Response to Supposed ResponseBody Failed. ResponseType: HttpResponse<{0}> | "
                    "Supposed ResponseType: {0} | Not as expected: {1}",
                    TypeName(name), isOtherKind ? "the whole answer" : PlacesOf(result)));
    return false;
}
