#pragma once

#include "ui/dialogs/QVFixedFrame.h"

#include <cstdint>
#include <optional>
#include <string>

class BagDetail;
class BagGrid;
class Layout;

/// The bag: five tabs, the grid of what the player holds, and the selected item with its buttons.
class BagView : public QVCommonBigFrame {
public:
    BagView() : QVCommonBigFrame(false) {}

    void showTab(int tab);
    /// A level that the lord has gained meanwhile is celebrated.
    void onClose() override;
    void onOpened() override;

private:
    void createBase() override;
    /// The bag opens at once and sends no `EnterView`.
    void onEnter() override {}
    void createTabs();
    void showSelection();
    void use();
    void askCount(const std::string& id, std::optional<int> most);

    Layout* page_ = nullptr;
    BagGrid* grid_ = nullptr;
    BagDetail* detail_ = nullptr;
    int typeIndex_ = 1;
    int openViewLordLv_ = 0;
    std::int64_t openViewLordSword_ = 0;
};
