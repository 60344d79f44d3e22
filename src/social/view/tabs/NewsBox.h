#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "social/NewsManager.h"
#include "ui/TextAdapter.h"
#include "ui/menu/Notifier.h"

// One piece of news; a tap opens its link.
class NewsPresenterController : public Base {
  public:
    void Setup(const News& news, const std::string& icon, bool isNew);
    void OpenLink();

    void Describe(Fields& field) override;

  private:
    Ref<Node> newTag;
    Ref<TextAdapter> titleText;
    Ref<TextAdapter> descriptionText;
    Ref<Image> iconImage;
    Ref<Button> button;
    std::string link;
};

// All news as a page. Whatever was shown here is not new any more.
class NewsBoxController : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override { OpenNewsBox(); }

  private:
    void OpenNewsBox();
    void Add(const News& news, bool isNew);

    Ref<Node> newsEmptyDescriptionObject;
    Ref<Node> newsContainer;
    std::vector<std::string> newsIcons;
    bool opened = false;
};

// Marks a button while there are new ones.
class NewsNotificationController : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override { Show(); }

  private:
    void Show();

    Ref<Notifier> notifier;
    Hears<NewNewsesReceivedEvent> received{*this, &NewsNotificationController::Show};
    Hears<NewsesGottenOldEvent> seen{*this, &NewsNotificationController::Show};
};
