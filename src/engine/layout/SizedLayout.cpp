/*
 * Builds a layout whose root takes the given size whatever the file says, with the difference
 * passed on to its parts; a failed build gives an empty panel of that size.
 */
#include "engine/layout/SizedLayout.h"

#include "engine/layout/LayoutFile.h"

std::unique_ptr<Layout> loadLayout(std::string_view file, Size size) {
    auto layout = LayoutFile(std::string(file)).build([size](Layout& root) {
        const Size drawn = root.size();
        root.setSize(size);
        return Vec2{size.width - drawn.width, size.height - drawn.height};
    });
    return layout ? std::move(layout)
                  : std::make_unique<Layout>(std::string(file), PanelOptions{.size = size});
}
