/*
 * Lays out a page's text and fits a picture into the space below it. Setup has to come before
 * Illustrate, because it hides the old picture and sets the text from which the free space is
 * measured. The helpers for fading and for pausing a button serve the popups as well.
 */
#include "liveops/events/booklet/BookletPage.h"

#include <algorithm>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/CostlyTap.h"
#include "runtime/motion/Tween.h"

namespace Booklet {

const Named<BookletPage, Base> named("BookletPage");

void FadeIn(Graphic& graphic, float seconds) {
    // An earlier fade that still ran would go on changing the alpha.
    StopMotion(graphic);
    graphic.SetAlpha(0);
    FadeTo(graphic, 1, seconds).SetEase(Ease::Linear);
}

void DisableFor(Button& button, float seconds) {
    const auto enable = [&button](bool value) {
        button.SetInteractable(value);
        button.GetNode().Get<CostlyTap>()->SetEnabled(value);  // the next price has to be read anew
    };
    enable(false);
    Sequence().Wait(seconds).Call({button, [enable] { enable(true); }});
}

// Taken before ShowPicture first changes the height, which would lose the template's limit.
void BookletPage::OnCreated() { maxPictureHeight = picture->GetNode().Size().y; }

void BookletPage::Setup(std::string_view newText) {
    text->SetText(newText);
    picture->GetNode().SetActive(false);
}

void BookletPage::FadeIn(float seconds) {
    Booklet::FadeIn(*text, seconds);
    Booklet::FadeIn(*picture, seconds);
}

void BookletPage::Illustrate(const std::vector<Ref<BookletPage>>& pages, const std::string& picture) {
    if (picture.empty() || pages.empty()) return;
    // With equal space, the earlier page in the list wins.
    const auto space = [](const Ref<BookletPage>& page) { return page->FreeSpace(); };
    (*std::ranges::max_element(pages, {}, space))->ShowPicture(picture);
}

float BookletPage::FreeSpace() const { return text->GetNode().Size().y - text->PreferredSize().y; }

// Puts the picture into the middle of the space that the text leaves free.
void BookletPage::ShowPicture(const std::string& path) {
    Node& frame = picture->GetNode();
    const float space = FreeSpace();
    // With a margin of 6 and a limit of 80, a space of 100 gives height 80 and offset 10; a space
    // of 50 gives 44 and 3. Text that overflows makes the space negative, and the height stays 0.
    const float height = std::clamp(space - pictureMargin, 0.f, maxPictureHeight);
    frame.SetHeight(height);
    frame.SetAnchoredPosition({frame.AnchoredPosition().x, (space - height) / 2});
    picture->SetSprite(path);
    frame.SetActive(true);
}

void BookletPage::Describe(Fields& field) {
    Base::Describe(field);
    field("text", text);
    field("picture", picture);
    field("pictureMargin", pictureMargin);
}

}  // namespace Booklet
