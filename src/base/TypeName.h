#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

/// The name of a type as it is written in the source: `typeName<SHOW_MAINUIVIEW>()` is "SHOW_MAINUIVIEW".
template <class T>
constexpr std::string_view typeName() {
    // "… typeName() [with T = Name; std::string_view = …]" from one compiler, "… [T = Name]" from another
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("T = ") + 4);
    return text.substr(0, text.find_first_of(";]"));
}

/// The class that an object really has: a `Node&` that is a ShipView gives "ShipView".
std::string className(const std::type_info& type);
template <class T>
std::string className(const T& object) {
    return className(typeid(object));
}
