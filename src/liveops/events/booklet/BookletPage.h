#pragma once

#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

namespace Booklet {

// A page of a book, or a column of the newspaper: a text, and perhaps a picture below.
class BookletPage : public Base {
  public:
    void Setup(std::string_view text);
    void FadeIn(float seconds);

    // Of pages that are seen together, the one with most space gets the picture.
    static void Illustrate(const std::vector<Ref<BookletPage>>& pages, const std::string& picture);

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    float Space() const;
    void ShowPicture(const std::string& path);

    Ref<TextAdapter> text;
    Ref<Image> picture;  // in its template as large as it may become
    float largestPicture = 0;
    float pictureMargin = 6;
};

void FadeIn(Graphic& graphic, float seconds);
// After a purchase, so that nobody pays for what follows before he has seen what he has bought.
void LetRest(Button& button, float seconds);

}  // namespace Booklet
