/*
 * Shows a list of help topics and, for the chosen one, a list of advice. createBase() fills the
 * topics and chooses the first; a tap on another leads to updateRight(), which moves the mark and
 * builds the advice anew. Each row looks its name up in `ways` and gets a button that leads to the
 * feature, a text with the lord level it needs, or neither.
 */
#include "game/hud/views/older/GameHelpView.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/player/FunctionUnlock.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/hud/OlderHudMessages.h"
#include "game/lord/LordMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/equip/EquipMessages.h"
#include "game/research/HTechnologyCommand.h"
#include "game/research/InstituteMessages.h"
#include "game/update/MissingPackage.h"
#include "net/ProxyManager.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <map>

namespace {

const ViewRow<GameHelpView> row{"app.communicateUI.GameHelpView", GameHelp{}};

// A true result of openPackageDownload() bars the way, so the functions below ask this before they
// open anything.
bool hasPackage() { return !openPackageDownload(); }

void showHeroes() {
    if (hasPackage()) gJumpEntryMgr->goTo("hero");
}
template <ForgeType tab>
void showForge() {
    if (hasPackage()) gLordMgr->forge.forgingView({}, tab);
}
void showFashion() {
    if (hasPackage()) gSceneMgr->getScene().openView(LordFashion{});
}
/// Only says what is missing for the mounts.
void testMounts() {
    if (hasPackage()) functions::boolUnlock("MOUNT");
}
void enterCity() { gJumpEntryMgr->goTo(EnterMainCity{}); }

void showResearch() {
    // The building is tested first, so a player without an institute isn't asked about the
    // package.
    if (!gCityMgr->buildings.hasBuilding(building::institute) || !hasPackage()) return;
    gJumpEntryMgr->inCity("institute", [] {
        Institute tree;
        // Without research under way the tree opens with its default values. The remaining time
        // can't go below 0: an end at 100 with the server at 130 gives 0.
        if (const auto* research = _GPHC<HTechnologyCommand>()->getResearch())
            tree = {std::max(research->endTime - getServerTime(), 0.0), research->tech_id};
        // The scene is asked for inside the callback, since the jump may have changed it.
        gSceneMgr->getScene().openView(tree);
    });
}

struct Way {
    // A plain function pointer, so the lambdas in the table can't capture anything.
    void (*go)();
    int lordLevel = 1;
};
/// An entry that is missing here has neither button nor lock.
const std::map<std::string_view, Way> ways = {
    {"hero_gain", {[] { gJumpEntryMgr->goTo("summon"); }}},
    {"hero_star", {showHeroes}},
    {"hero_military", {showHeroes}},
    {"hero_skill", {showHeroes}},
    {"hero_quality", {showHeroes}},
    {"hero_legion_skill", {showHeroes}},
    {"eq_intensify", {showForge<ForgeType::Strengthen>, 18}},
    {"eq_advance", {showForge<ForgeType::Advance>, 20}},
    {"fashion", {showFashion, 35}},
    {"fashion_intensify", {showFashion, 35}},
    {"lord_skill", {[] { gJumpEntryMgr->goTo("lord"); }, 20}},
    {"grade_barrack", {enterCity}},
    {"soldier_train", {[] {}}},
    {"technology_study", {showResearch}},
    {"barrier_challenge", {[] { gJumpEntryMgr->goTo("dungeon"); }}},
    {"power_buy", {[] { gJumpEntryMgr->goTo("addItem"); }}},
    {"res_building", {enterCity}},
    {"mount_gain", {testMounts}},
    {"mount_train", {testMounts}},
};

}  // namespace

void GameHelpView::createBase() {
    page_ = &content().add(Layout::load("gameHelp.layout"));
    auto& list = page_->part<ListView>("topics");
    const auto topics = f_help_system::getTitleType();
    for (const std::string& topic : topics) {
        auto entry = Layout::load("gameHelpTopic.layout");
        entry->setName(topic);
        // The row isn't in the list yet, hence the 1: the first topic takes the text
        // Help_Title_tips1, the second Help_Title_tips2. Adding the row earlier would shift the
        // numbers.
        entry->part<Label>("caption").setText(_T(text::of("Help_Title_tips", list.rowCount() + 1)));
        // The topic is captured by value, because the list it comes from ends with this method
        // while the tap comes later.
        entry->onTap([this, topic] { updateRight(topic); });
        list.addRow(std::move(entry));
    }
    // With no topics there is nothing to choose, and the advice stays as the layout has it.
    if (!topics.empty()) updateRight(topics.front());
}

void GameHelpView::updateRight(const std::string& topic) {
    // Goes over all topics and not just the new one, so that the mark of the former choice is
    // cleared.
    for (const std::string& key : f_help_system::getTitleType())
        page_->part(key + ".chosen").setVisible(key == topic);
    auto& list = page_->part<ListView>("advice");
    list.removeRows();
    for (const auto& detail : f_help_system::getDetailType(topic)) list.addRow(createRow(detail));
    // The former topic may have been scrolled down; the new one starts with its first row.
    list.scrollToTop();
}

std::unique_ptr<Node> GameHelpView::createRow(const f_help_system::Detail& detail) {
    auto cell = Layout::load("gameHelpRow.layout");
    cell->setName(detail.name);
    cell->part("icon").make<Sprite>(detail.value.icon + ".png");
    cell->part<Label>("name").setText(_T(detail.value.name));
    cell->part<Label>("describe").setText(_T(detail.value.describe));

    const auto found = ways.find(detail.name);
    if (found == ways.end()) return cell;
    const Way& way = found->second;
    // The level itself is enough: eq_intensify needs 18, so a lord of 17 sees the lock and one of
    // 18 the button.
    if (gLordMgr->getLordLv() < way.lordLevel) {
        cell->part<Label>("lock").setText(
            _T("Help_unlock_tips", text::of(_T("Lv_tips").text, way.lordLevel)));
        return cell;
    }
    cell->part<QVButton>("btnGo")
        .onClicked([this, &way] {
            // The help closes before the target opens, and nothing of this view is used after
            // that. The way is an entry of the constant map above, so it outlasts the row and the
            // view.
            gSceneMgr->getScene().removeView(*this);
            way.go();
        })
        .setVisible(true);
    return cell;
}
