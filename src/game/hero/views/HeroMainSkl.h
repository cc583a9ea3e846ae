#pragma once

#include "game/hero/views/HeroTabs.h"

#include <vector>

class Layout;

/// The tab with a hero's own four skills, in the order in which ranks open them.
class HeroMainSkl : public HeroTab {
public:
    /// A preview begins with its first row highlighted and has nothing for the tutorial.
    HeroMainSkl(const std::string& id, bool isPreview);

    void show(const HeroRecord& hero) override;
    void registerCtrlId() override;

private:
    struct Row {
        std::string skill;
        Layout* page;
        int level = 0;  ///< the one shown; 0 while the hero lacks the skill
    };

    void addRow(int slot, const std::string& skill);
    void showRow(const Row& row, int storedLevel) const;
    void select(const Layout* page) const;

    Layout& page_;
    std::vector<Row> rows_;
    int heroLevel_ = 0;
};
