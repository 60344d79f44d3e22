/*
 * Declares the two building blocks of the developer panel, a heading with a container and the
 * command rows placed inside it. Both get their content through Init after they are placed, and a
 * row needs it before Execute can work.
 */
#pragma once

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"
#include "runtime/interface/Text.h"

class DevelopmentToolManager;

// A command in the developer panel: a tap runs it.
class DevelopmentCommand : public Base {
  public:
    void Init(const DevCommand& command, DevelopmentToolManager& newManager);
    void Execute();

    void Describe(Fields& field) override;

  private:
    Ref<Text> commandNameText;
    Ref<Text> shortcutText;
    Ref<Image> colorBand;
    // Points to a command owned elsewhere, which has to outlive the row.
    Ptr<const DevCommand> commandInfo;
    Ptr<DevelopmentToolManager> manager;
};

// A feature's heading, with its commands below.
class DevelopmentGroup : public Base {
  public:
    void Init(const std::string& groupName) { gourpNameText->SetText(groupName); }
    void AddCommand(const DevCommand& command, DevelopmentToolManager& manager);

    void Describe(Fields& field) override;

  private:
    Ref<Text> gourpNameText;
    Ref<Node> commands;
};
