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

    // Shows a picture on whichever of the pages has the most space left.
    static void Illustrate(const std::vector<Ref<BookletPage>>& pages, const std::string& picture);

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    float FreeSpace() const;
    void ShowPicture(const std::string& path);

    Ref<TextAdapter> text;
    Ref<Image> picture;  // its size in the template is the largest it may have
    float maxPictureHeight = 0;
    float pictureMargin = 6;
};

void FadeIn(Graphic& graphic, float seconds);
// Disables the button for a while after a purchase, so that nobody pays for the next step before he has seen this one.
void DisableFor(Button& button, float seconds);

}  // namespace Booklet
