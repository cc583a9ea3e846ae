#pragma once

#include "ui/widgets/QVButton.h"

#include <vector>

struct PageBarOptions {
    int cur_page = 1;
    int max_page = 1;
    float interval = 22;   ///< the distance between two dots
    bool isDebug = false;  ///< see `showDebugArea`
    ButtonOptions btn = {.images = {"btn_page_1_normal.png", "btn_page_1_pressed.png"}};
};

/// A dot for each page; that of the present one stands out.
class QVPageBar : public Node {
public:
    explicit QVPageBar(PageBarOptions options = {});

    void setCurPage(int page);
    void setMaxPage(int pages);

private:
    void build();

    PageBarOptions options_;
    std::vector<QVButton*> dots_;
};
