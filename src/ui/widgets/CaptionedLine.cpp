/*
 * Finds both labels by the line's name, as in "food.caption", and lays out the box last, when
 * their texts have their new widths.
 */
#include "ui/widgets/CaptionedLine.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/text/Label.h"

void showLine(const Layout& page, std::string_view line, const char* caption, std::string value) {
    page.part<Label>(text::of(line, ".caption")).setText(_TC(caption));
    page.part<Label>(text::of(line, ".value")).setText(Finished{std::move(value)});
    page.part<LayoutBox>(line).layOut();
}
