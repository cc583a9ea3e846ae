#pragma once

#include "engine/widgets/Panel.h"

#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>

/// A screen, a cell or another piece of one, made from a file under `assets/layout/`.
///
///     auto page = Layout::load("guildPublicNode.layout");
///     page->part<PushButton>("btnJoin").onClicked([this] { join(); });
///
/// A part is an object whose first key is its kind, with its name as value. The other keys are the fields of
/// the widget's options and those that every part has, see `LayoutPlace`:
///
///     {"panel": "root", "size": [960, 640], "children": [
///       {"include": "frame", "title": "word_prompt"},
///       {"button": "btnJoin", "at": [480, 90], "keep": "bottom", "image": "button_green_160_50_normal"}]}
///
/// An included file shows what it is given where it says "$title".
///
/// A layout of 960 x 640 takes the size of the screen, and its parts keep to the edges that they name.
class Layout : public Panel {
public:
    /// A file that can't be read gives an empty layout, unless a later root has it too; what is wrong in it
    /// is left out and logged.
    static std::unique_ptr<Layout> load(std::string_view file);

    Layout(std::string file, const PanelOptions& options) : Panel(options), file_(std::move(file)) {}

    /// Of the size for which whole screens are drawn.
    bool isFullScreen() const { return size() == Size{960, 640}; }

    /// The part of this name that lies nearest to the root; the later one of two in the same node. "bg.title"
    /// is the title in the part bg. Throws when there is none, or one of another kind.
    template <class T = Node>
    T& part(std::string_view name) const {
        Node* found = find(name);
        if (auto* part = dynamic_cast<T*>(found)) return *part;
        fail(name, found, typeid(T));
    }
    /// Nothing when there is none.
    Node* find(std::string_view name) const;

private:
    [[noreturn]] void fail(std::string_view name, const Node* found, const std::type_info& wanted) const;

    std::string file_;
};
