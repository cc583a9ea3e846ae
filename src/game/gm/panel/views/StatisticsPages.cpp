/*
 * Makes two pages of the panel about resource files: one lists what was looked up and how often,
 * the other lists the files with their sizes. Each gathers its lines first, passes them to
 * `createPage` for the list, and then adds its own control to the node "top". The usage page also
 * saves its data to a file as it is made, while the folder page prints its log only at a tap.
 */
#include "base/Text.h"
#include "core/DeveloperFiles.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Excuse.h"
#include "game/gm/panel/views/GmPages.h"
#include "ui/lists/LongList.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVCheckBoxGroup.h"

#include <algorithm>
#include <cstdio>
#include <numeric>

namespace {

constexpr float lineHeight = 24, margin = 8;

struct Line {
    std::string text;
    Color color = QVColor::ricewhite;
};

// 1536 bytes with a unit of 1024 give "1.50". A text too long for the buffer is cut off by
// `snprintf`.
std::string inUnits(std::uint64_t bytes, double unit) {
    char text[32];
    std::snprintf(text, sizeof text, "%.2f", double(bytes) / unit);
    return text;
}
std::string inKB(std::uint64_t bytes) { return inUnits(bytes, 1024); }

/// A page whose list has these lines. The node "top" has room for a control.
std::unique_ptr<Layout> createPage(std::vector<Line> lines) {
    auto page = Layout::load("gmStatistics.layout");
    Node& area = page->part<>("list");
    excuse(area, Flaw::RawText, "files go by their names");
    auto& list = area.make<LongList>(LongListOptions{.size = area.size(), .usualHeight = lineHeight});
    // Counted before the lines are moved into the callback, after which `lines` can no longer be
    // relied on.
    const int count = int(lines.size());
    // The callback owns the lines, because rows are still made after this function has returned.
    list.onCreateRow([lines = std::move(lines)](int index) {
        const Line& line = lines[std::size_t(index)];
        auto row = std::make_unique<Node>();
        row->setSize({0, lineHeight});
        row->add(createLabel({.text = Finished{line.text}, .size = QVFont::qv_16, .color = line.color}))
            .setPosition({margin, lineHeight / 2});
        return row;
    });
    list.reload(count, LongList::Show::Top);
    return page;
}

std::vector<Line> linesOfUsage() {
    using Used = std::pair<std::string, Resources::Use>;
    const auto& uses = engine().resources().getFileUsedInfo();
    // Copied into a vector so that the entries can be put in an order of their own without
    // touching the engine's record.
    std::vector<Used> sorted(uses.begin(), uses.end());
    // The greatest number of lookups comes first; entries with equal numbers keep the order in
    // which the engine holds them.
    std::ranges::stable_sort(sorted, std::greater(), [](const Used& used) { return used.second.n; });
    std::vector<Line> lines;
    for (const auto& [name, use] : sorted) {
        // Each entry takes two lines: its name in orange, then its details in the usual colour.
        lines.push_back({name, QVColor::orange});
        // An entry without a `url` is shown as a file with its size, one with a `url` as a frame
        // with its source in place of a size.
        lines.push_back({use.url.empty()
                             ? text::of("查找次数:", use.n, ",类型:file,大小:", inKB(use.fs), "KB")
                             : text::of("查找次数:", use.n, ",类型:frame,from:", use.url)});
    }
    return lines;
}

}  // namespace

std::unique_ptr<Node> createUsagePage() {
    // `GMView` makes its pages anew, so the file is written each time this tab is chosen.
    saveTableDataToJsonFile("usedInfo.py", usedFiles());
    auto page = createPage(linesOfUsage());
    Node& top = page->part<>("top");
    auto& toggle = top.add(createCheckBoxGroup(
        {.isRadio = CHECK_BOX_GROUP_TYPE::eCheckBox,
         .groupBtns = {{.images = {"button_groupbtn_normal.png", "button_groupbtn_pressed.png"}}}}));
    toggle.getButtonAt(1).setName("record");
    // The caption further down is placed by the right edge of this box, so the box has to be in
    // position first.
    toggle.align(anchor::left, {margin, top.size().height / 2});
    // The tick is set before `selectChanged` is connected, so showing the present state doesn't
    // itself switch the logging.
    if (engine().resources().isLoggingFileInfo()) toggle.setCheckedAt(1);
    toggle.selectChanged.connect(
        toggle.scope(), [](const auto& change) { engine().resources().logFileInfo(change.isSelected); });
    top.add(createLabel({.text = Finished{"记录图片使用数据"}, .color = QVColor::ricewhite}))
        .setPosition({toggle.box().right() + margin, top.size().height / 2});
    return page;
}

std::unique_ptr<Node> createFolderPage() {
    const auto sizes = resourceSizes();
    // The start value sets the type of the sum. A plain 0 would make it an `int`, which large
    // totals overflow.
    const std::uint64_t total =
        std::accumulate(sizes.begin(), sizes.end(), std::uint64_t{0},
                        [](std::uint64_t sum, const auto& file) { return sum + file.second; });
    // The first line holds the totals: 3145728 bytes show as "3.00M".
    std::vector<Line> lines{
        {text::of("文件个数:", sizes.size(), ",文件大小:", inUnits(total, 1024 * 1024), "M")}};
    for (const auto& [path, size] : sizes) lines.push_back({text::of(path, "    大小:", inKB(size), "KB")});
    auto page = createPage(std::move(lines));
    Node& top = page->part<>("top");
    auto& report = top.add(createButton({.images = ButtonImages::plate("grey_230_50"),
                                         .text = Finished{"上报资源使用情况"},
                                         .size = QVFont::qv_18}));
    report.setName("btnReport");
    report.align(anchor::left, {margin, top.size().height / 2});
    report.onClicked([] { printFolderLog(); });
    return page;
}
