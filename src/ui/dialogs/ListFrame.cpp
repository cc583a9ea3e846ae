/*
 * Puts the large frame on a screen and fills it with either a page from a layout file or a
 * scrolling list, whose sections can get headers. The frame comes from a layout file too, and the
 * caller's close function goes to its close button.
 */
#include "ui/dialogs/ListFrame.h"

#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/NineSlice.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/lists/QVScrollList.h"
#include "ui/widgets/QVButton.h"

static FrameLayout& createBigFrame(Node& screen, const char* title, std::function<void()> close) {
    auto& frame = screen.add(Layout::load("zintBigFrame.layout")).part<FrameLayout>("panel");
    frame.title().setText(title);
    frame.closeButton().onClicked(std::move(close));
    return frame;
}

Layout& createFramedPage(Node& screen, const char* title, const char* layout, std::function<void()> close) {
    FrameLayout& frame = createBigFrame(screen, title, std::move(close));
    Layout& page = frame.add(Layout::load(layout), 1);  // above the ground
    page.align(anchor::bottom, {frame.size().width / 2, 14});
    return page;
}

QVScrollList& createListFrame(Node& screen, const char* title, std::function<void()> close) {
    FrameLayout& frame = createBigFrame(screen, title, std::move(close));
    // Measured from the frame's lower left corner, the list covers 20 to 910 across and 19 to 529
    // upwards.
    auto& list = frame.make<QVScrollList>(ScrollListOptions{.viewSize = {890, 510}, .stacked = true});
    list.setName("listview");
    list.align(anchor::leftTop, {20, 529});
    return list;
}

void addHeader(QVScrollList& list, const char* key, int number, const char* remark) {
    constexpr Size size{880, 34};
    auto header = std::make_unique<Node>();
    header->setSize(size);
    // A number of 0 or less leaves the key as it is; otherwise the number becomes part of the key
    // that is looked up.
    header
        ->add(createLabel({.text = number > 0 ? Words::key(text::of(key, number)) : Words(key),
                           .size = QVFont::qv_22,
                           .color = QVColor::orange}))
        .setPosition({14, 18});
    if (remark)
        header->add(createLabel({.text = remark, .color = QVColor::green, .align = Align::Right}))
            .setPosition({size.width - 14, 18});
    header->make<NineSlice>("new_scale9_transverse_line.png", Size{size.width, 2})
        .align(anchor::leftBottom, {});
    // The count of items already in the list is part of the name, so that headers with the same
    // key and number still differ as the list grows.
    list.addBindNode(text::of("header", list.getAllBindItems().size(), key, number), std::move(header));
}
