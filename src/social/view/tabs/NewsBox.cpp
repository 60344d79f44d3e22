/*
 * Shows the news page and the badge that points to it. When the page is enabled it places an entry
 * for each piece of valid news, new ones first, and then has the NewsManager mark the new ones as
 * old. An entry fills itself from its News and opens the link on a tap. The badge does not know
 * the page: it looks at the NewsManager again when events say that news has arrived or grown old.
 */
#include "foundation/platform/Base.h"
#include "kit/ValueType.h"
#include "runtime/device/Device.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "runtime/templates/Template.h"
#include "social/NewsManager.h"
#include "ui/PresentationElementActivation.h"
#include "ui/TextAdapter.h"
#include "ui/menu/Notifier.h"

namespace {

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

// A page with all news. Once shown here, news no longer counts as new.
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
    // News::iconIndex is a position in this list, so reordering it changes the icons of existing
    // news.
    std::vector<std::string> newsIcons;
    // Set by Add() once an entry was really placed; it decides on the empty text and on whether
    // the page is filled again.
    bool hasNews = false;
};

// Marks a button while there is unseen news.
class NewsNotificationController : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override { Show(); }

  private:
    void Show();

    Ref<Notifier> notifier;
    Hears<NewNewsesReceivedEvent> received{*this, &NewsNotificationController::Show};
    // Lets the badge go out once the news has been seen.
    Hears<NewsesGottenOldEvent> seen{*this, &NewsNotificationController::Show};
};

const Named<NewsPresenterController, Base> namedNews("NewsPresenterController");
const Named<NewsBoxController, Base> namedBox("NewsBoxController");
const Named<NewsNotificationController, Base> namedBadge("NewsNotificationController");

NewsManager& AllNews() { return ServiceLocator::Find<NewsManager>(); }

// Hides the whole node for an empty text, not just its letters.
void ShowText(TextAdapter& shown, const std::string& text) {
    shown.GetNode().SetActive(!text.empty());
    shown.SetText(text);
}

}  // namespace

void NewsPresenterController::Setup(const News& news, const std::string& icon, bool isNew) {
    ShowText(*titleText, news.title);
    ShowText(*descriptionText, news.description);
    iconImage->GetNode().SetActive(!icon.empty());
    iconImage->SetSprite(icon);
    newTag->SetActive(isNew);
    link = news.link;
    // News without a link is shown but cannot be tapped.
    button->SetInteractable(!link.empty());
    // The entry grows by what the description lacks: a text 120 high in a box of 80 adds 40. A
    // shorter text does not shrink it. The text has to be set before this, or the layout would
    // measure the old one.
    const float missing = descriptionText->Layout().Size().y - descriptionText->GetNode().Size().y;
    if (missing > 0) GetNode().SetHeight(GetNode().Size().y + missing);
}

void NewsPresenterController::OpenLink() { ServiceLocator::Find<Device>().OpenLink(link); }

void NewsPresenterController::Describe(Fields& field) {
    Base::Describe(field);
    field("newTag", newTag);
    field("titleText", titleText);
    field("descriptionText", descriptionText);
    field("iconImage", iconImage);
    field("button", button);
    field.Call("OpenLink", &NewsPresenterController::OpenLink);
}

void NewsBoxController::OpenNewsBox() {
    // Entries stay when the page is disabled, so filling it again would show them twice. A page
    // that is still empty tries again the next time it is enabled.
    if (hasNews) return;
    for (const News& news : AllNews().GetValidNewNewses()) Add(news, true);
    for (const News& news : AllNews().GetValidOldNewses()) Add(news, false);
    newsEmptyDescriptionObject->SetActive(!hasNews);
    // Has to follow both loops. Done earlier, the new entries would no longer be listed as new and
    // would lose their tag.
    AllNews().SetNewNewsesOld();
}

void NewsBoxController::Add(const News& news, bool isNew) {
    const Ptr<const Template> molde = Template::Find("Moldes/social/News");
    const auto entry = molde ? molde->Place<NewsPresenterController>(*newsContainer) : nullptr;
    // Without an entry hasNews stays as it was, so the empty text can still appear.
    if (!entry) return;
    // The cast turns a negative index into a huge one, so the single comparison below catches both
    // ends. With 4 icons, -1 and 4 both give no icon.
    const auto icon = static_cast<std::size_t>(news.iconIndex);
    entry->Setup(news, icon < newsIcons.size() ? newsIcons[icon] : "", isNew);
    hasNews = true;
}

void NewsBoxController::Describe(Fields& field) {
    Base::Describe(field);
    field("newsEmptyDescriptionObject", newsEmptyDescriptionObject);
    field("newsContainer", newsContainer);
    field("newsIcons", newsIcons);
}

void NewsNotificationController::Show() {
    const auto& elements = ServiceLocator::Find<PresentationElementActivationStateCenter>();
    // Unseen news alone is not enough: the News element must be active too, so the badge does not
    // point to something that the player cannot use yet.
    notifier->SetNotify(elements.IsActive(PresentationElement::News) && AllNews().HaveNewNews(), *this);
}

void NewsNotificationController::Describe(Fields& field) {
    Base::Describe(field);
    field("notifier", notifier);
}
