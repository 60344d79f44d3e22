#pragma once

#include <map>
#include <string>
#include <vector>

#include "foundation/base/ServiceLocator.h"

// The pages of the tasks' popup. All but the first belong to features in layers above the map.
enum class TasksPage { Tasks = 0, News = 1, Inbox = 2, SocialAlbum = 3 };

// The root of a page's template. OnPageOpened is called each time the player turns to the page.
class TasksPopupPage {
  public:
    virtual void OnPageOpened() = 0;

  protected:
    ~TasksPopupPage() = default;
};

// What features add to the tasks' popup. A page to which nothing was added has no tab. What is added to the tasks' own
// page stands below the tasks, and hides itself if it has nothing to show.
//
//     ServiceLocator::Find<TasksPopupPages>().Bring(TasksPage::News, "Moldes/news/NewsPage");
class TasksPopupPages : public virtual Service {
  public:
    void Bring(TasksPage page, std::string molde) { moldes[page].push_back(std::move(molde)); }
    const std::vector<std::string>& MoldesOf(TasksPage page) { return moldes[page]; }
    // Puts a template on the page's tab that shows whether something new waits there.
    void Mark(TasksPage page, std::string molde) { marks[page] = std::move(molde); }
    const std::string& MarkOf(TasksPage page) { return marks[page]; }

  private:
    std::map<TasksPage, std::vector<std::string>> moldes;
    std::map<TasksPage, std::string> marks;
};
