#pragma once

#include "ui/dialogs/QVCommonFrame.h"

#include <map>

/// The frame in which the player sells rank items. Its only tab leads to the first page.
class ResolveActionView : public QVCommonFrame {
public:
    enum Page { militaryEquip = 1, lordEquip = 2 };

    ResolveActionView();

    /// Shows only this page, which is built the first time.
    void createTabView(Page page);

private:
    void createBase() override;

    std::map<Page, Node*> pages_;
};
