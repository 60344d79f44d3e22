#pragma once

#include <memory>

#include "devtools/DevLog.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "devtools/options/DevelopmentToolSettings.h"
#include "foundation/base/Provided.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/ScrollView.h"

class CommandInputPrompt;

// The developer panel: each feature's commands under a heading, a row a command. All other developer tools stand on its
// node, which is only there when the settings say so: players have none of them.
class DevelopmentToolManager : public Base {
  public:
    // Above everything, whatever the scene. None when the tools are off.
    static Ptr<DevelopmentToolManager> Open();

    void Toggle();
    bool IsOpen() const { return toolsPanel->IsActive(); }
    void Execute(const DevCommand& command);  // from its row; asks first for what it needs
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
