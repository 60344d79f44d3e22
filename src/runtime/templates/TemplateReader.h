#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "kit/JsonForward.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/templates/Reaction.h"
#include "runtime/templates/Template.h"

// Makes a node tree from a template and those that it starts from, then binds its references and reactions.
class TemplateReader {
  public:
    std::unique_ptr<Node> Make(const Template& source);
    const std::vector<std::string>& Problems() const { return problems; }

  private:
    // Where something was written: its file, the root that "$" means there, and the path to the field.
    struct Place {
        const Template* source;
        Node* root;
        std::string field;
        std::size_t scriptEnd = 0;  // up to here `field` leads to the script

        Place At(std::string_view name) const;
        Place At(std::string_view list, std::size_t index) const;
        std::string_view InScript() const { return std::string_view(field).substr(scriptEnd); }
    };
    struct WrittenReference {
        Script* script;
        const ReferenceType* type;
        void* value;
        std::string name;
        Place place;
    };
    struct WrittenReaction {
        Script* script;
        Reaction* value;
        Place place;
    };
    class ScriptFields;
    class Binder;

    void ReadRoot(Node& node, const Template& source);
    void ReadNode(Node& node, const Json& tree, const Place& place);
    void ReadPlace(Node& node, const Json& tree, const Place& place);
    void ReadChildren(Node& node, const Json& children, const Place& place);
    void ReadScript(Script& script, const Json& tree, const Place& place);
    void ReadValue(Script& script, const Json& tree, void* value, const ValueType& type, const Place& place);
    void ReadList(Script& script, const Json& tree, void* value, const ListType& type, const Place& place);
    Script* GetScript(Node& node, std::string_view typeName, const Place& place);
    static Script* FindRootScript(Node& node, const Template& source);
    void Bind(Node& root);
    void BindLeftOut(Node& node);
    Place WhereWritten(const Script& script) const;

    template <class T>
    bool Read(const Json& tree, std::string_view key, T& value, const Place& place);
    void Report(const Place& place, std::string_view message);

    std::vector<const Template*> reading;
    std::vector<std::pair<const Script*, Place>> scripts;
    std::vector<WrittenReference> references;
    std::vector<WrittenReaction> reactions;
    std::vector<std::string> problems;
};
