#pragma once

#include "engine/layout/Layout.h"
#include "ui/dialogs/QVPanelBase.h"
#include "ui/widgets/QVButton.h"

/// A dialog whose frame is part of its layout.
class SampleFrame : public QVPanelBase {
protected:
    Layout& load(const char* layout) {
        Layout& page = add(Layout::load(layout));
        page.part<QVButton>("btnClose").onClicked([this] { onClose(); });
        return page;
    }
};
