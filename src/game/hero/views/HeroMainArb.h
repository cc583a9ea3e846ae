#pragma once

#include "game/hero/views/HeroTabs.h"

class Layout;

/// The tab with a hero's story, his growth and his attributes.
class HeroMainArb : public HeroTab {
public:
    explicit HeroMainArb(const std::string& id);

    void show(const HeroRecord& hero) override;

private:
    Layout& page_;
};
