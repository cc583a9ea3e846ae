/*
 * Gives a loaded layout its outer size and looks up parts in the finished tree. load() lets
 * LayoutFile build the nodes and passes it a function that fits the root to the screen; if nothing
 * was built, an empty layout of the same file name takes its place. find() follows a dotted name
 * with one search for each step, and fail() tells a missing part from one of another type.
 */
#include "engine/layout/Layout.h"

#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/layout/LayoutFile.h"

#include <cxxabi.h>

#include <cstdlib>
#include <stdexcept>

namespace {

std::string nameOf(const std::type_info& type) {
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
    return name ? name.get() : type.name();
}

/// Level by level, so that a part is found before the parts of another part.
Node* findBelow(const Node& root, std::string_view name) {
    std::vector<const Node*> level{&root};
    while (!level.empty()) {
        std::vector<const Node*> next;
        for (const Node* node : level) {
            if (Node* found = node->child(name)) return found;
            for (const auto& child : node->children()) next.push_back(child.get());
        }
        level = std::move(next);
    }
    return nullptr;
}

}  // namespace

std::unique_ptr<Layout> Layout::load(std::string_view file) {
    auto layout = LayoutFile(std::string(file)).build([](Layout& root) {
        // A root of another size reports no growth. On a screen of 1136 x 640 a full-screen one
        // becomes that large and returns {176, 0}, by which its parts are then placed.
        if (!root.isFullScreen()) return Vec2{};
        const Size drawn = root.size(), screen = engine().screen();
        root.setSize(screen);
        return Vec2{screen.width - drawn.width, screen.height - drawn.height};
    });
    return layout ? std::move(layout) : std::make_unique<Layout>(std::string(file), PanelOptions{});
}

Node* Layout::find(std::string_view name) const {
    const Node* found = this;
    // Once a step finds nothing, the null stays and the later steps are passed over.
    for (const std::string& step : text::split(name, '.'))
        if (found) found = findBelow(*found, step);
    return const_cast<Node*>(found);
}

void Layout::fail(std::string_view name, const Node* found, const std::type_info& wanted) const {
    if (!found) throw std::runtime_error(text::of(file_, " has no part ", name));
    throw std::runtime_error(text::of("the part ", name, " of ", file_, " is a ", nameOf(typeid(*found)),
                                      ", no ", nameOf(wanted)));
}
