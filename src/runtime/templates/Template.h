#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "kit/JsonForward.h"
#include "runtime/scene/Script.h"

// A tree of nodes in JSON below assets/, named by its path without extension: "Moldes/UI/Popup_ConfirmBox".
class Template {
  public:
    // None if there is no such file or it is not JSON; the log says why and where.
    static Ptr<const Template> Find(std::string_view path);
    // From now on Find reads the files again.
    static void ForgetAll();
    static void Forget(std::string_view path);  // for one that is seldom needed; nobody may hold it any more

    // Adds a new copy as the last child of `parent`. If the parent is active, OnCreated and OnEnabled have been called
    // when this returns. None if anything in the template is wrong; the log says each file, line and field.
    Ptr<Node> Place(Node& parent) const;
    template <class T>
    Ptr<T> Place(Node& parent) const {
        const Ptr<Node> node = Place(parent);
        return node ? node->Find<T>(Search::Everything) : nullptr;
    }

    std::unique_ptr<Node> Make() const;  // outside the tree, so its scripts have not been called yet

    const std::string& Path() const { return path; }
    std::string_view ShortName() const { return std::string_view(path).substr(path.rfind('/') + 1); }

    ~Template();

  private:
    friend class TemplateReader;
    Template(std::string_view path, std::string text, std::unique_ptr<Json> tree);

    std::string path;
    std::string text;
    std::unique_ptr<Json> tree;
};
