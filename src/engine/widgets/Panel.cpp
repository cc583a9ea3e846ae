/*
 * Draws an optional nine-slice behind the children and, through setSize, keeps it as large as the
 * panel and aligned with it.
 */
#include "engine/widgets/Panel.h"

#include "engine/layout/LayoutKind.h"
#include "engine/nodes/NineSlice.h"

template <>
Fields<PanelOptions> fieldsOf() {
    return {{"size", &PanelOptions::size}, {"image", &PanelOptions::image}};
}

namespace {

const LayoutKind<Panel, PanelOptions> kind("panel");

}  // namespace

Panel::Panel(const PanelOptions& options) {
    // Comes before setSize, which gives the still empty background its size.
    if (!options.image.empty()) background_ = &add(std::make_unique<NineSlice>(options.image, Size{}), -1);
    setSize(options.size);
}

void Panel::setSize(Size size) {
    Node::setSize(size);
    if (!background_) return;
    background_->setSize(size);
    background_->setPosition(size.at(background_->anchor()));
}
