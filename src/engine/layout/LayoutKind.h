#pragma once

#include "base/Registry.h"
#include "engine/layout/LayoutPlace.h"
#include "engine/nodes/Node.h"

#include <memory>
#include <type_traits>
#include <utility>

using MakeLayoutPart = std::unique_ptr<Node> (*)(const Data& fields, Reading& reading, LayoutPlace& place);
using LayoutKinds = Registry<MakeLayoutPart>;

/// Makes a widget known to layout files. Stands in the widget's own .cpp, below the fields of its options:
///
///     const LayoutKind<Slider, SliderOptions> kind("slider");
///
/// Then {"slider": "volume", "at": [480, 90], "most": 10} is a slider called "volume". A widget may have no
/// options.
template <class Widget, class Options = void>
struct LayoutKind : LayoutKinds::Entry {
    explicit LayoutKind(const char* name) : Entry(name, make) {}

    static std::unique_ptr<Node> make(const Data& fields, Reading& reading, LayoutPlace& place) {
        if constexpr (std::is_void_v<Options>) {
            readFields(fields, reading, place);
            return std::make_unique<Widget>();
        } else {
            Options options;
            if (!readFields(fields, reading, options, place)) return nullptr;
            return std::unique_ptr<Node>(new Widget(std::move(options)));
        }
    }
};
