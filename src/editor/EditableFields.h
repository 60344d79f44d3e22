#pragma once

#include <string>
#include <string_view>
#include <vector>

class EditorGameplaySystem;

// What a tool describes, as rows of a panel. Squares are left out: they are chosen on the board.
struct EditableField {
    enum class Form { Heading, Text, Number, Switch, Choice, Command };

    std::string path;  // "firstTargetData/tileColor"; a list's own path stands for how long it is
    Form form;
    std::string value;
    std::vector<std::string> options;  // of a choice

    std::string Label() const;  // "Tile color"
    bool IsSameRowAs(const EditableField& other) const {
        return path == other.path && form == other.form && options == other.options;
    }
};

std::vector<EditableField> EditableFieldsOf(EditorGameplaySystem& system);

// Takes what was typed or chosen, or runs the command. False when the text is no such value; then nothing has changed.
bool SetEditableField(EditorGameplaySystem& system, std::string_view path, const std::string& text = {});
