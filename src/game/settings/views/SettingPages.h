#pragma once

#include "base/Registry.h"
#include "engine/nodes/Node.h"

#include <memory>
#include <vector>

/// A page of the settings by its name, which is how others ask for it: `openView(Settings{.page =
/// "account"})`. Stands in a file of its own:
///
///     const SettingPages::Entry page("language", {.row = 4, .title = {"setUp_type_4"}, .make = makePage});
struct SettingPage {
    int row = 0;                     ///< its place among the tabs
    std::vector<const char*> title;  ///< text keys; one text after the other
    std::unique_ptr<Node> (*make)() = nullptr;
    bool (*isThere)() = nullptr;            ///< none: always
    void (*refresh)(Node& page) = nullptr;  ///< each time the player chooses the page

    static constexpr Size size{675, 500};
};
using SettingPages = Registry<SettingPage>;
