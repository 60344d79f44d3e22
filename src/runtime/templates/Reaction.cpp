#include "runtime/templates/Reaction.h"

#include <algorithm>

#include "kit/Log.h"
#include "runtime/scene/FrameCalls.h"
#include "runtime/templates/References.h"

namespace {

class MethodFinder : public Fields {
  public:
    explicit MethodFinder(std::string_view name) : wanted(name) {}
    DescribedMethod found;

  protected:
    void Visit(std::string_view, void*, const ValueType&, const FieldOptions&) override {}
    void VisitMethod(std::string_view name, const DescribedMethod& method) override {
        if (name == wanted) found = method;
    }

  private:
    std::string_view wanted;
};

// Empty if the script describes no method of that name.
DescribedMethod FindMethod(Script& script, std::string_view name) {
    MethodFinder finder(name);
    script.Describe(finder);
    return finder.found;
}

std::string_view WithoutSpaces(std::string_view text) {
    const std::size_t from = text.find_first_not_of(' ');
    return from == text.npos ? std::string_view() : text.substr(from, text.find_last_not_of(' ') + 1 - from);
}

// Cuts off and returns what stands before the separator.
std::string_view CutAt(std::string_view& text, char separator) {
    const std::size_t place = std::min(text.find(separator), text.size());
    const std::string_view before = text.substr(0, place);
    text.remove_prefix(std::min(place + 1, text.size()));
    return WithoutSpaces(before);
}

}  // namespace

bool Reaction::FromText(std::string_view text, Reaction& reaction) {
    reaction.text = text;
    reaction.targets.clear();
    return true;
}

std::string Reaction::Bind(Node& own, Node& root) {
    targets.clear();
    for (std::string_view rest = text; !rest.empty();) {
        std::string_view call = CutAt(rest, ';');
        if (call.empty()) continue;
        const std::string_view whole = call;
        const std::string_view nodeName = CutAt(call, '.');
        const std::string_view method = CutAt(call, '(');
        const std::string argument(call.substr(0, call.rfind(')')));
        const Ptr<Node> node = FindNear(own, root, nodeName);
        if (!node) return "no node is called " + std::string(nodeName);
        Target target;
        for (const auto& script : node->Scripts())
            if (!target.method) target = {*script, std::string(method), FindMethod(*script, method), argument};
        if (!target.method) return "no script describes the method of " + std::string(whole);
        targets.push_back(std::move(target));
    }
    return {};
}

void Reaction::Rebind(const std::function<Living*(Living*)>& copyOf) {
    for (Target& target : targets)
        if (Living* copy = copyOf(target.script.Get())) target.script = As<Script>(copy).Get();
}

void Reaction::Call(const std::string& given) const {
    const std::vector<Target> called = targets;  // the call may destroy this reaction's owner
    for (const Target& target : called) {
        if (!target.script) continue;
        const std::string& argument = target.argument.empty() ? given : target.argument;
        RunGuarded(*target.script, target.name, [&] {
            if (!target.method(*target.script, argument))
                throw std::invalid_argument("it cannot be called with \"" + argument + "\"");
        });
    }
}
