/*
 * Turns whatever a tool describes into rows of text for editing, and writes a changed row back.
 * Reading and writing share one walk, which gives each value a path such as "targets/2/count":
 * FieldReader collects the rows, and FieldWriter looks for a single path. A path from
 * EditableFieldsOf therefore leads SetEditableField to the same value, as long as no list has
 * changed in between. Commands are rows too, and setting one runs it.
 */
#include "editor/EditableFields.h"

#include <algorithm>
#include <cctype>
#include <fmt/format.h>

#include "editor/EditorGameplaySystem.h"
#include "kit/Numbers.h"
#include "kit/Text.h"
#include "kit/ValueType.h"

namespace {

// Limits what can be typed as a list's size: 250 becomes 99, and -3 becomes 0.
constexpr std::int64_t LongestList = 99;

// Goes through everything that a tool describes, and calls OnField or OnCommand once for each row.
class FieldWalk : public Fields {
  public:
    using Form = EditableField::Form;

    explicit FieldWalk(EditorGameplaySystem& system) : system(system) {}
    void Run() { system.Describe(*this); }

  protected:
    // `value` points at the tool's own data, so writing through it changes the tool directly.
    virtual void OnField(EditableField field, void* value, const ValueType& type) = 0;
    virtual void OnCommand(const std::string& path, const DescribedMethod& method) = 0;

    EditorGameplaySystem& system;

  private:
    void Visit(std::string_view name, void* value, const ValueType& type, const FieldOptions&) override {
        // Fields with this name are skipped at every depth, because the fields of nested objects
        // come through here as well.
        if (name != "cellIndex") Walk(parent + std::string(name), name, value, type);
    }
    void VisitMethod(std::string_view name, const DescribedMethod& method) override {
        OnCommand(parent + std::string(name), method);
    }

    void Walk(const std::string& path, std::string_view name, void* value, const ValueType& type) {
        using Kind = ValueType::Kind;
        // Options are looked up by the bare name, not by the path. The elements of a list keep the
        // list's name, so they all get the same options.
        const std::vector<std::string> options = system.OptionsOf(name);
        switch (type.GetKind()) {
            case Kind::Bool:
                return OnField({path, Form::Switch, *static_cast<bool*>(value) ? "true" : "false", {}}, value, type);
            case Kind::Text:
                return OnField({path, options.empty() ? Form::Text : Form::Choice, *static_cast<std::string*>(value),
                                WithCurrent(options, *static_cast<std::string*>(value))},
                               value, type);
            case Kind::Whole:
                return OnField(
                    {path, Form::Number, fmt::format("{}", static_cast<const WholeType&>(type).Get(value)), {}}, value,
                    type);
            case Kind::Choice: {
                const auto& choice = static_cast<const ChoiceType&>(type);
                const std::vector<std::string_view> names = choice.Names();
                // Options from the tool replace the enum's own names; without any, all names are
                // offered.
                return OnField({path, Form::Choice, std::string(choice.GetName(value)),
                                options.empty() ? std::vector<std::string>(names.begin(), names.end()) : options},
                               value, type);
            }
            case Kind::Object:
                // An IntVector2 gets no heading of its own, just the rows of its parts.
                if (&type != &ValueTypeOf<IntVector2>()) OnField({path, Form::Heading, {}, {}}, value, type);
                return Within(path, [&] { static_cast<const ObjectType&>(type).Describe(value, *this); });
            case Kind::List:
                return WalkList(path, name, value, static_cast<const ListType&>(type));
            default:
                return;
        }
    }

    void WalkList(const std::string& path, std::string_view name, void* value, const ListType& list) {
        // Lists of IntVector2 get no rows at all, not even one for their size.
        if (&list.Element() == &ValueTypeOf<IntVector2>()) return;
        // The list's own row holds its size. The elements follow, counted from 1: a list "targets"
        // of two gives "targets", "targets/1" and "targets/2". FieldWriter may resize the list in
        // this call, so the size is read again afterwards.
        OnField({path, Form::Number, fmt::format("{}", list.Size(value)), {}}, value, list);
        for (std::size_t i = 0; i < list.Size(value); ++i)
            Walk(fmt::format("{}/{}", path, i + 1), name, list.At(value, i), list.Element());
    }

    template <class Action>
    void Within(const std::string& path, Action action) {
        // The outer prefix is put back at the end, so that the fields after a nested object do not
        // get its path.
        const std::string outer = std::exchange(parent, path + '/');
        action();
        parent = outer;
    }

    // The level's current value stays among the options, even if it would not be offered.
    static std::vector<std::string> WithCurrent(std::vector<std::string> options, const std::string& current) {
        // An empty list stays empty, since Walk takes that as free text rather than a choice.
        if (!options.empty() && std::ranges::find(options, current) == options.end()) options.push_back(current);
        return options;
    }

    // Empty at the top level, otherwise the path of the enclosing object with a slash at its end.
    std::string parent;
};

class FieldReader final : public FieldWalk {
  public:
    using FieldWalk::FieldWalk;
    std::vector<EditableField> found;

  private:
    void OnField(EditableField field, void*, const ValueType&) override { found.push_back(std::move(field)); }
    void OnCommand(const std::string& path, const DescribedMethod&) override {
        found.push_back({path, Form::Command, {}, {}});
    }
};

class FieldWriter final : public FieldWalk {
  public:
    FieldWriter(EditorGameplaySystem& system, std::string_view path, const std::string& text)
        : FieldWalk(system), path(path), text(text) {}
    bool isSet = false;
    DescribedMethod command;

  private:
    void OnField(EditableField field, void* value, const ValueType& type) override {
        // After a successful write no further row is tried. A text that does not fit leaves
        // `isSet` false.
        if (!isSet && field.path == path) isSet = Set(field, value, type);
    }
    void OnCommand(const std::string& commandPath, const DescribedMethod& method) override {
        // Only remembered here. SetEditableField runs it after the walk, so the command cannot
        // change lists while they are being walked.
        if (commandPath == path) command = method;
    }

    bool Set(const EditableField& field, void* value, const ValueType& type) const {
        switch (type.GetKind()) {
            case ValueType::Kind::Bool:
                *static_cast<bool*>(value) = text == "true";
                return true;
            case ValueType::Kind::Text:
                *static_cast<std::string*>(value) = text;
                return true;
            case ValueType::Kind::Choice:
                return static_cast<const ChoiceType&>(type).SetName(value, text);
            case ValueType::Kind::Whole: {
                // Text that is not a number leaves the value as it was, and the write fails.
                const std::optional<std::int64_t> number = ToNumber<std::int64_t>(text);
                return number && static_cast<const WholeType&>(type).Set(value, *number);
            }
            case ValueType::Kind::List: {
                const std::optional<std::int64_t> size = ToNumber<std::int64_t>(text);
                if (size)
                    static_cast<const ListType&>(type).Resize(
                        value, static_cast<std::size_t>(std::clamp<std::int64_t>(*size, 0, LongestList)));
                return size.has_value();
            }
            default:
                return false;
        }
    }

    std::string_view path;
    // Refers to the caller's string, as `path` does, so a writer must not outlive the call that
    // made it.
    const std::string& text;
};

}  // namespace

// Makes a readable name from the end of the path: "goal/maxMoves" becomes "Max moves",
// "board/size/x" becomes "Size x" and "targets/3" becomes "Targets 3".
std::string EditableField::Label() const {
    const std::vector<std::string> parts = Split(path, "/");
    // "x" or "3" says too little without the name of the value to which it belongs.
    const bool needsOuter = parts.size() > 1 && (parts.back().size() == 1 || std::isdigit(parts.back().front()));
    const std::string name = needsOuter ? parts[parts.size() - 2] + " " + parts.back() : parts.back();
    std::string label;
    for (const char letter : name) {
        // Each capital starts a new word unless a space is already there, so a run of capitals is
        // split into single letters.
        const bool startsWord = std::isupper(letter) && !label.empty() && label.back() != ' ';
        if (startsWord) label += ' ';
        label += static_cast<char>(label.empty() ? std::toupper(letter) : std::tolower(letter));
    }
    return label;
}

std::vector<EditableField> EditableFieldsOf(EditorGameplaySystem& system) {
    FieldReader reader(system);
    reader.Run();
    // `found` is a member, not a local variable, so without the move it would be copied.
    return std::move(reader.found);
}

bool SetEditableField(EditorGameplaySystem& system, std::string_view path, const std::string& text) {
    FieldWriter writer(system, path, text);
    writer.Run();
    // A command reports its own success, and OnEdited is not called for it here. For a field,
    // OnEdited follows only if the value was accepted.
    if (writer.command) return writer.command(system, {});
    if (writer.isSet) system.OnEdited();
    return writer.isSet;
}
