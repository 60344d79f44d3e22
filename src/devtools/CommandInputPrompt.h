#pragma once

#include <vector>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/InputField.h"

// Asks for a command's parameters, a field each.
class CommandInputPrompt : public Base {
  public:
    void Init(const DevCommand& command);
    void Execute();  // text that is not a number counts as 0
    void Close();

    void Describe(Fields& field) override;

  private:
    Ref<Node> inputFieldsContainer;
    std::vector<Ref<InputField>> inputFields;
    Ptr<const DevCommand> commandInfo;
};
