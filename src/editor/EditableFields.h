#pragma once

#include <string>
#include <string_view>
#include <vector>

class EditorGameplaySystem;

// One of the values that a tool describes, as a row of the panel. Positions of squares have no rows, as they are chosen
// on the board.
struct EditableField {
    enum class Form { Heading, Text, Number, Switch, Choice, Command };

    std::string path;  // "firstTargetData/tileColor"; a list's own path stands for its length
    Form form;
    std::string value;
    std::vector<std::string> options;  // of a choice

    std::string Label() const;  // "Tile color"
    bool IsSameRowAs(const EditableField& other) const {
        return path == other.path && form == other.form && options == other.options;
    }
};

std::vector<EditableField> EditableFieldsOf(EditorGameplaySystem& system);

// Sets the value that was typed or chosen, or runs the command. Returns false, and changes nothing, if the text is not
// a valid value.
bool SetEditableField(EditorGameplaySystem& system, std::string_view path, const std::string& text = {});
