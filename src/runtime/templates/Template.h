#pragma once

#include <string_view>

#include "runtime/scene/Script.h"

// A tree of nodes in JSON below assets/, named by its path without extension: "Moldes/UI/Popup_ConfirmBox".
class Template {
  public:
    // None when there is no such file or it cannot be read; the log says file, line and field.
    static Ptr<const Template> Find(std::string_view path);

    // A new copy as the last child. It has had OnCreated and OnEnabled when this returns, if the parent is active.
    // None when the template names what does not exist.
    Ptr<Node> Place(Node& parent) const;
    template <class T>
    Ptr<T> Place(Node& parent) const {
        const Ptr<Node> node = Place(parent);
        return node ? node->Find<T>(Search::Everything) : nullptr;
    }

    const std::string& Path() const;
};
