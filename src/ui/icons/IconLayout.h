#pragma once

#include "base/Registry.h"
#include "base/TypeName.h"
#include "ui/icons/QVIcons.h"

#include <memory>

class Label;
class PushButton;

/// The nodes inside an icon. Parts are created at the start or on first use; those that a style lacks are
/// null.
class IconLayout : public Node {
public:
    explicit IconLayout(const IconOptions& options) : zoom(options.size / 80) {
        setSize({options.size, options.size});
        setCascade(true, false);
    }

    const float zoom;              ///< the parts are drawn for 80 x 80
    PushButton* iconBg = nullptr;  ///< takes the touches
    Node* icon = nullptr;          ///< the picture
    Label* numLabel = nullptr;
    Label* level = nullptr;
    std::string item;  ///< the id of the item shown, for the tip
};

/// The icon layouts, by data type and style.
using IconLayouts = Registry<std::unique_ptr<IconLayout> (*)(const IconOptions& options, void* data)>;

/// Registers a layout, in its own source file: `const IconRow<ItemIcon, ItemIconData> row{ICON_TYPE::ITEM};`
template <class Layout, class Data>
struct IconRow : IconLayouts::Entry {
    explicit IconRow(ICON_TYPE style) : Entry(text::of(typeName<Data>(), int(style)), make) {}

private:
    static std::unique_ptr<IconLayout> make(const IconOptions& options, void* data) {
        return std::make_unique<Layout>(options, *static_cast<Data*>(data));
    }
};
