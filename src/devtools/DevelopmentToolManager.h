#pragma once

#include <memory>

#include "devtools/DevLog.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "devtools/options/DevelopmentToolSettings.h"
#include "foundation/base/Provided.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/ScrollView.h"

class CommandInputPrompt;

// The developer panel: a row for each command, below a heading for each feature. All other developer tools are on the
// same node. It only exists if the settings switch the tools on, so players have none of them.
class DevelopmentToolManager : public Base {
  public:
    // Opens the panel above everything else, whatever the scene. None if the tools are off.
    static Ptr<DevelopmentToolManager> Open();

    void Toggle();
    bool IsOpen() const { return toolsPanel->IsActive(); }
    void Execute(const DevCommand& command);  // called by its row; asks for the parameters first
    void OnExecuted(const DevCommand& command);

    Signal<> onErrorDetected;
    Signal<> onToolsPanelOpened;
    Signal<> onToolsPanelClosed;

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;
    void Start() override;
    void Update() override;

  private:
    void CreateGroups();
    void CheckForErrors(const DevLog::Line& line);

    Ref<Node> toolsPanel;
    Ref<ScrollView> groupsView;
    Ref<Node> groupsContainer;
    Ref<CommandInputPrompt> commandInputPrompt;
    std::vector<DevOptionGroup> groups;
    Provided<DevLog> log;
    Connection errors;
};
