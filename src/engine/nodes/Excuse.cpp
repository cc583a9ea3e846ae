/*
 * Marks intended flaws by invisible child nodes, made in code by excuse() or from a layout by the
 * registered "excuse" kind. covers() then looks for such a child at a node and upwards through its
 * parents.
 */
#include "engine/nodes/Excuse.h"

#include "engine/layout/LayoutKind.h"

#include <utility>

// UnknownPicture has no name here, so a layout can't excuse it.
template <>
Choices<Flaw> choicesOf() {
    return {{"rawText", Flaw::RawText},
            {"textTooLong", Flaw::TextTooLong},
            {"overlap", Flaw::Overlap},
            {"offScreen", Flaw::OffScreen}};
}

template <>
Fields<ExcuseOptions> fieldsOf() {
    return {{"flaw", &ExcuseOptions::flaw, required}, {"because", &ExcuseOptions::because, required}};
}

namespace {

/// Unlike other parts it has no place, and stays invisible.
const LayoutKinds::Entry kind("excuse", [](const Data& fields, Reading& reading, LayoutPlace& place) {
    ExcuseOptions options;
    place.visible = false;
    // Without a readable flaw and reason no node is made.
    return std::unique_ptr<Node>(readFields(fields, reading, options) ? new Excuse(options) : nullptr);
});

}  // namespace

Excuse::Excuse(ExcuseOptions options) : options_(std::move(options)) { setVisible(false); }

// Looks at direct children only on each level: an excuse in a panel covers a label in that panel,
// but one in the label doesn't cover the panel.
bool Excuse::covers(const Node& node, Flaw flaw) {
    for (const auto& child : node.children())
        if (const auto* excuse = dynamic_cast<const Excuse*>(child.get()))
            if (excuse->options_.flaw == flaw) return true;
    return node.parent() && covers(*node.parent(), flaw);
}

void excuse(Node& node, Flaw flaw, std::string because) {
    node.make<Excuse>(ExcuseOptions{flaw, std::move(because)});
}
