#pragma once

#include "ui/screens/Views.h"

/// Makes a widget of another feature from its options, whose struct stands in the messages of that feature:
///
///     const WidgetRow<QVBuildSelect, BuildSelect> row;                     // QVBuildSelect.cpp
///
///     if (auto picker = importClass(BuildSelect{.slot = 3})) add(std::move(picker));
///
/// The kit's own widgets are made by `createButton`, `createLabel` and the like, beside their classes.
using Widgets = Registry<std::unique_ptr<Node> (*)(const ViewArguments& options)>;

template <class Widget, class Options>
struct WidgetRow : Widgets::Entry {
    WidgetRow() : Entry(std::string(typeName<Options>()), make) {}

private:
    static std::unique_ptr<Node> make(const ViewArguments& options) {
        return std::make_unique<Widget>(options.as<Options>());
    }
};

/// Creates the widget that is registered for these options. Logs an error and returns null if there is none.
inline std::unique_ptr<Node> importClass(const ViewArguments& options) {
    if (Widgets::has(options.name())) return (*Widgets::find(options.name()))(options);
    log::error("UiManager -importClass can not found class [ ", options.name(), " ] .");
    return nullptr;
}
