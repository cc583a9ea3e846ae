#include "game/gm/login/views/LogViewer.h"

#include "base/Files.h"
#include "base/Log.h"
#include "base/LogFile.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/nodes/NineSlice.h"
#include "engine/widgets/ScrollView.h"
#include "ui/widgets/QVLabel.h"

#include <algorithm>

namespace {

constexpr const char* name = "logViewer";
constexpr std::size_t mostLines = 1001;
constexpr float lineHeight = 18, edge = 5;

}  // namespace

void toggleLogViewer(Node& parent, int order) {
    if (Node* open = parent.child(name)) return open->remove();
    log::flush();
    const auto content = files::read(todaysLogFile(engine().writableFolder()));
    if (!content) return;
    auto lines = text::split(*content, '\n');
    if (!lines.empty() && lines.back().empty()) lines.pop_back();
    if (lines.size() > mostLines) lines.erase(lines.begin(), lines.end() - mostLines);

    const Size screen = engine().screen();
    auto& viewer = parent.add(std::make_unique<NineSlice>("new_scale9_85_texture.png", screen), order);
    viewer.setName(name);
    viewer.align(anchor::centre, screen.at(anchor::centre));
    viewer.onTap([] {});  // nothing under it can be touched
    auto& scroll =
        viewer.make<ScrollView>(ScrollViewOptions{.size = screen, .direction = ScrollDirection::Both});
    scroll.setName("logLines");
    float y = lineHeight / 2, width = screen.width;
    for (auto line = lines.rbegin(); line != lines.rend(); ++line) {
        auto& shown = scroll.content().add(
            createLabel({.text = Finished{*line}, .size = 16, .color = QVColor::darkgold}));
        shown.setPosition({edge, y});
        y += lineHeight;
        width = std::max(width, shown.size().width + 2 * edge);
    }
    scroll.content().setSize({width, std::max(y, screen.height)});
    scroll.setOffset({});
}
