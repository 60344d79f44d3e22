#include "runtime/templates/Template.h"

#include <fmt/format.h>
#include <map>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "kit/Log.h"
#include "runtime/scene/Runtime.h"
#include "runtime/storage/AssetFile.h"
#include "runtime/templates/TemplateReader.h"

namespace {

std::map<std::string, std::unique_ptr<const Template>, std::less<>>& Known() {
    static std::map<std::string, std::unique_ptr<const Template>, std::less<>> known;
    return known;
}

}  // namespace

Template::Template(std::string_view path, std::string text, std::unique_ptr<Json> tree)
    : path(path), text(std::move(text)), tree(std::move(tree)) {}
Template::~Template() = default;

Ptr<const Template> Template::Find(std::string_view path) {
    if (const auto known = Known().find(path); known != Known().end()) return known->second.get();
    const std::filesystem::path file = AssetFile(Runtime::Get().Assets(), std::string(path) + ".json");
    std::optional<std::string> text = ReadFile(file);
    if (!text) {
        LogError(fmt::format("There is no template {}", file.string()));
        return nullptr;
    }
    auto tree = std::make_unique<Json>();
    const JsonResult result = ParseJson(*text, *tree);
    if (!result.parsed || !tree->is_object()) {
        for (const JsonProblem& problem : result.problems)
            LogError(fmt::format("{}:{}: {}", file.string(), problem.line, problem.message));
        if (result.parsed) LogError(fmt::format("{}:1: a template must be an object", file.string()));
        return nullptr;
    }
    std::unique_ptr<const Template> read(new Template(path, std::move(*text), std::move(tree)));
    return Known().emplace(path, std::move(read)).first->second.get();
}

void Template::ForgetAll() { Known().clear(); }

void Template::Forget(std::string_view path) {
    if (const auto known = Known().find(path); known != Known().end()) Known().erase(known);
}

std::unique_ptr<Node> Template::Make() const {
    TemplateReader reader;
    std::unique_ptr<Node> made = reader.Make(*this);
    for (const std::string& problem : reader.Problems()) LogError(problem);
    if (!reader.Problems().empty()) return nullptr;
    return made;
}

Ptr<Node> Template::Place(Node& parent) const {
    std::unique_ptr<Node> made = Make();
    return made ? &parent.AddChild(std::move(made)) : nullptr;
}
