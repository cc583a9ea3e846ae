#pragma once

#include "game/hero/views/HeroTabs.h"

class Layout;

/// The tab with a hero's legion skills, one for each star, and the soldiers that his rank adds to a march.
class HeroMainTSkl : public HeroTab {
public:
    /// A preview has nothing for the tutorial.
    explicit HeroMainTSkl(bool isPreview);

    void show(const HeroRecord& hero) override;
    void registerCtrlId() override;

private:
    Layout& page_;
};
