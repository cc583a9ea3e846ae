/*
 * Lists what a technology level requires, one line for each condition and up to two costs in a
 * line. createNeedItem rebuilds the list from the top, and while doing so remembers the first
 * unmet line, which flashFirstUnmet later outlines. The conditions come from the level's row and
 * are checked against the player's resources, institute and technologies. A research under way
 * adds a last line that counts down and then removes itself.
 */
#include "game/research/views/ResearchNeeds.h"

#include "core/language/TimeTexts.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Shapes.h"
#include "engine/nodes/Sprite.h"
#include "game/city/BuildingTable.h"
#include "game/city/BuildingTexts.h"
#include "game/items/views/QVResourceNumBtn.h"
#include "game/research/HTechnologyCommand.h"
#include "game/research/TechnologyMgr.h"
#include "game/research/TechnologyTable.h"
#include "game/research/views/ResearchTexts.h"
#include "game/research/views/RunningResearch.h"
#include "game/research/views/TechnologyNode.h"
#include "net/ProxyManager.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr float lineHeight = 45;
constexpr float costIndent = 36;
// In a list 640 wide each half has 320, which leaves a cost 320 - 190 = 130.
constexpr float plusFromRight = 190;  // with it a cost's plus button ends where the arrows do

/// A met condition has a tick in the place of its arrow.
void showCondition(const Layout& line, const Finished& text, bool isMet, std::function<void()> go) {
    line.part<Label>("text").setText(text);
    // The colour for an unmet condition is borrowed from the line's time label, so the layout
    // decides it.
    if (!isMet) line.part<Label>("text").setColor(line.part<Label>("time").options().color);
    auto& arrow = line.part<QVButton>("btnGo").onClicked(std::move(go));
    arrow.setVisible(true);
    arrow.setIsEnabled(!isMet);
}

}  // namespace

ResearchNeeds::ResearchNeeds(ResearchNeedsOptions options)
    : ListView({.size = options.size}), options_(std::move(options)) {
    setName("needs");
}

void ResearchNeeds::createNeedItem(const TechnologyRow& level) {
    removeRows();
    // Cleared with the rows, because it refers to a line of the old list. The order of the calls
    // below then decides which unmet line is the first.
    firstUnmet_ = {};
    createCosts(level);
    createConditionBuilding(level.up_need_buildlv);
    for (const auto& [id, lv] : level.need_tech) createConditionItem(id, lv);
    // Must stay the last line added: createResearchItem removes the list's last row when the time
    // is up.
    if (const std::string id = runningTechnology(); technologies::getConfigById(id)) createResearchItem(id);
    scrollToTop();
}

Layout& ResearchNeeds::addLine(std::string name, bool isMet) {
    auto made = Layout::load("techNeedLine.layout");
    Layout& line = *made;
    line.setName(std::move(name));
    line.setSize({options_.size.width, lineHeight});
    line.part("rule").setSize({options_.size.width, 2});
    line.part("right").setPosition(line.size().at(anchor::right));
    // Just the first unmet line is kept; later ones leave it alone. `line` stays valid after the
    // move below, which passes on the ownership and not the object.
    if (!isMet && !firstUnmet_) firstUnmet_ = line;
    addRow(std::move(made));
    return line;
}

// Even counts go left and open a new line, odd ones go right on the same line. Three costs thus
// make two lines, the second with its right half empty.
void ResearchNeeds::createCosts(const TechnologyRow& level) {
    const float half = options_.size.width / 2;
    Layout* line = nullptr;
    int count = 0;
    for (const auto& [code, amount] : level.cost().need_res) {
        const bool isLeft = count++ % 2 == 0;
        if (isLeft) {
            line = &addLine("costs", true);
            line->part("divider").setVisible(true);
            line->part("divider").setPosition(line->size().at(anchor::centre));
        }
        // The line was added as met because it can hold two costs, so each cost is checked here.
        // Either of them can mark the line.
        if (gUser->getItem(code) < amount && !firstUnmet_) firstUnmet_ = *line;
        auto& cost =
            line->make<QVResourceNumBtn>(ResourceNumOptions{.id = code,
                                                            .num = amount,
                                                            .subfix = options_.isOlder ? "40_40" : "28_28",
                                                            .width = half - plusFromRight});
        cost.setName("cost" + code);
        cost.setPosition({costIndent + (isLeft ? 0 : half), lineHeight / 2});
    }
}

void ResearchNeeds::createConditionBuilding(int lv) {
    const HTechnologyCommand& institute = *_GPHC<HTechnologyCommand>();
    // An institute without an id counts as unmet, whatever level is asked for.
    const bool isMet = !institute.getIdu().empty() && institute.getLv() >= lv;
    const Layout& line = addLine("needInstitute", isMet);
    line.part("icon").make<Sprite>("B19_34_34.png");
    showCondition(line, withLevel(buildingName(building::institute), lv), isMet, options_.toInstitute);
}

void ResearchNeeds::createConditionItem(const std::string& id, int lv) {
    const bool isMet = options_.isOlder ? TechnologyMgr::shownLevel(id) >= lv
                                        : TechnologyMgr::checkTechnologyIsGetLv(id, lv);
    const Layout& line = addLine("need" + id, isMet);
    showTechnology(line, id);
    // The older list passes true to keep the usual colour, but addLine above got the real state,
    // so an unmet prerequisite can still be flashed.
    showCondition(line, withLevel(technologyName(id), lv), isMet || options_.isOlder,
                  [go = options_.toPrerequisite, id] { go(id); });
    // Being shown as met has disabled the arrow, and the older list wants it to work in both
    // cases.
    if (options_.isOlder) line.part<QVButton>("btnGo").setIsEnabled(true);
}

void ResearchNeeds::createResearchItem(const std::string& id) {
    Layout& line = addLine("needRest", true);
    showTechnology(line, id);
    auto& time = line.part<Label>("time");
    line.part<Label>("text").setText(
        Finished{text::of(technologyName(id).text, " ", _T("word_beingStudied").text)});
    if (!options_.isOlder) line.part<Label>("text").setColor(time.options().color);
    line.part<QVButton>("btnHurry").onClicked(options_.toSpeedUp).setVisible(true);
    // The countdown runs on the line itself and ends with it, which keeps the reference to its
    // time label valid.
    followResearch(line, id, [this, &time](double left) {
        time.setText(Finished{getTimeString(left)});
        // Rows count from 1, so this is the last one. It comes after setText because the label
        // goes with the row.
        if (left <= 0) removeRow(rowCount());
    });
}

void ResearchNeeds::showTechnology(const Layout& line, const std::string& id) const {
    const TechnologyRow* first = technologies::getConfigByIdLv(id, 1);
    // The picture is taken from level 1. With no row or no key there, the id itself names the
    // icon.
    const std::string key = !first ? "" : options_.isOlder ? first->pic_key : first->mb_pic_key;
    line.part("icon").make<Sprite>(technologyIcon(key.empty() ? id : key)).setScale(0.25f);
}

bool ResearchNeeds::flashFirstUnmet() {
    if (!firstUnmet_) return false;
    // An outline that still blinks is left to finish, so quick repeated calls don't stack several.
    // It removes itself at the end, and the next call can draw a new one.
    if (firstUnmet_->child("outline")) return true;
    auto& outline = firstUnmet_->make<Shapes>();
    outline.setName("outline");
    outline.frame({0, 0, options_.size.width, lineHeight}, QVColor::red);
    outline.run(act::sequence({act::blink(3, 3), act::remove()}));
    return true;
}
