/*
 * Shows groups of gifts as a long list of buttons below one shared count. The groups are first cut
 * into flat lines, each a title or up to four gifts, because the list asks for its rows by index.
 * `createLine` then makes the row for an index, and a tap on a button passes the gift's id and the
 * typed count to `giveTyped`.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/TextField.h"
#include "game/gm/panel/views/GmPages.h"
#include "ui/lists/LongList.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <span>

namespace {

constexpr std::size_t giftsInLine = 4;
constexpr float lineWidth = 666, titleHeight = 36, lineHeight = 54;

/// The title of a group, or some of its gifts.
struct Line {
    const char* title = nullptr;
    // Only a view into the vector of a `GmGroup`; the groups have to outlive the line and must not
    // change meanwhile.
    std::span<const GmGift> gifts;
};

std::vector<Line> linesOf(const std::vector<GmGroup>& groups) {
    std::vector<Line> lines;
    for (const GmGroup& group : groups) {
        lines.push_back({group.title, {}});
        // Ten gifts make lines of 4, 4 and 2. A group without gifts leaves only its title.
        for (std::size_t i = 0; i < group.gifts.size(); i += giftsInLine)
            lines.push_back(
                {nullptr, std::span(group.gifts).subspan(i, std::min(giftsInLine, group.gifts.size() - i))});
    }
    return lines;
}

/// Buttons by which a developer gives himself items or soldiers, as many as he has typed.
class GiftPage : public Node {
public:
    // The lines are made from the member `groups_`, not from the parameter: that one has been
    // moved from, and the spans must point into what the page keeps.
    explicit GiftPage(std::vector<GmGroup> groups) : groups_(std::move(groups)), lines_(linesOf(groups_)) {
        auto& page = add(Layout::load("gmGifts.layout"));
        page.part<Label>("caption").setText(_TC("gm_title_5"));
        count_ = &page.part<TextField>("count");
        Node& area = page.part<>("list");
        // Most rows may be of the usual height, but titles are lower, so `createLine` gives each
        // row its own size.
        auto& list = area.make<LongList>(LongListOptions{.size = area.size(), .usualHeight = lineHeight});
        list.onCreateRow([this](int index) { return createLine(lines_[std::size_t(index)]); });
        list.reload(int(lines_.size()), LongList::Show::Top);
    }

private:
    std::unique_ptr<Node> createLine(const Line& line) const {
        auto row = std::make_unique<Node>();
        row->setSize({lineWidth, line.title ? titleHeight : lineHeight});
        if (line.title)
            row->add(createLabel({.text = Words::key(line.title), .color = QVColor::darkorange}))
                .setPosition({8, titleHeight / 2});
        // The line is split into four equal cells of 166.5, with each button in the middle of its
        // own: at 83.25, 249.75 and so on. A shorter line fills from the left.
        float x = lineWidth / giftsInLine / 2;
        for (const GmGift& gift : line.gifts) {
            row->add(createGift(gift)).setPosition({x, lineHeight / 2});
            x += lineWidth / giftsInLine;
        }
        return row;
    }

    std::unique_ptr<QVButton> createGift(const GmGift& gift) const {
        auto button =
            createButton({.images = {"button_grey_160_50_pressed.png", "button_grey_160_50_normal.png"},
                          .text = LabelOptions{.text = Words::key(gift.name),
                                               .size = QVFont::qv_16,
                                               .color = gift.color,
                                               .outline = QVColor::black,
                                               .outlineWidth = 1,
                                               .box = {150, 44},
                                               .align = Align::Centre,
                                               .verticalAlign = VerticalAlign::Middle}});
        button->setName(gift.id);
        // The field is read at the tap, not when the row is made, so the latest count holds for
        // all buttons.
        button->onClicked([this, id = gift.id] { giveTyped(id, count_->text()); });
        return button;
    }

    // Has to stand before `lines_`, whose spans point into these groups: members are initialised
    // in the order of their declaration.
    const std::vector<GmGroup> groups_;
    const std::vector<Line> lines_;
    TextField* count_;
};

}  // namespace

std::unique_ptr<Node> createGiftPage(GmPage page) { return std::make_unique<GiftPage>(giftsOn(page)); }
