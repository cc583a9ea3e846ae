#pragma once

#include "game/formation/views/DragBoxBase.h"
#include "game/hero/HeroRecords.h"
#include "ui/icons/QVIcons.h"

/// One hero of a `HeroList`.
class HeroListHead : public DragBoxBase {
public:
    HeroListHead(const HeroRecord& hero, bool bShowHpAnger);

    const std::string& getId() const { return id_; }
    /// A placed hero is grey and ticked; a fallen one is grey in any case.
    void setPlaced(bool placed);
    bool isPlaced() const { return placed_; }
    void showSelect(bool selected) { icon_->data().bSelect = selected; }

private:
    std::string id_;
    bool fallen_;
    bool placed_ = false;
    Icon<HeroIconData>* icon_;
};
