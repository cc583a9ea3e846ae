/*
 * Fills the corners of the main screen from the player's records. The constructor only loads the
 * layout and sets the taps, and `bind` ties the labels to the records, so the figures come with
 * that call. Resource counts need the city's store limits too, so they are refreshed both when a
 * count changes and when a city is entered.
 */
#include "game/hud/views/older/OlderPlayerPanel.h"

#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "engine/widgets/Bar.h"
#include "game/army/ArmyMessages.h"
#include "game/city/CityMgr.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/hud/views/PlayerGauges.h"
#include "game/hud/views/older/CommunicateUIMgr.h"
#include "game/lord/talent/TalentMessages.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVAtlasNum.h"
#include "ui/widgets/QVButton.h"

#include <utility>

namespace {

// The codes name the player's items and the layout's parts, while the words are the keys that
// `getMaterial` hands out.
const std::map<std::string, std::string> materials = {
    {"G", "gold"}, {"I", "iron"}, {"R", "rice"}, {"W", "wood"}, {"S", "stone"}};

}  // namespace

OlderPlayerPanel::OlderPlayerPanel() : page_(add(Layout::load("olderPlayer.layout"))) {
    page_.part("lordGround").onTap([] {});
    page_.part("headFrame").onTap([] { gJumpEntryMgr->goTo("ancient_expedition"); });
    page_.part("powerTitle").onTap([] { _GSN(SHOW_LEGIONINFOVIEW{}); });
    page_.part("diamondCenter").onTap([] { _GSN(SHOW_LORDTALENTVIEW{}); });
    for (const char* button : {"btnAddDiamonds", "btnDiamondCenter"})
        page_.part<QVButton>(button).onClicked([] { gJumpEntryMgr->goTo("payDiamond"); });
}

void OlderPlayerPanel::bind() {
    // The flag is set in the same step as it is tested, so a second call can't attach every
    // listener twice.
    if (std::exchange(isBound_, true)) return;
    const Data player = gUser->getUserInfo(), lord = gUser->getModuleData("lordInfo");

    follow(scope(), lord, "icon",
           [this](const Data&) { showLordHead(page_.part("headFrame"), gUser->getModuleData("lordInfo")); });
    followStamina(page_.part<Bar>("stamina"), lord);
    followNumber(page_.part<Label>("level"), lord, "lv");
    // A record without a number for the power shows 100000.
    follow(scope(), lord, "sword", [this](const Data& sword) {
        constexpr double unknown = 100000;
        page_.part<Label>("power").setNum(sword.number(unknown));
    });
    for (const char* label : {"diamonds", "cornerDiamonds"})
        followNumber(page_.part<Label>(label), player["score"], "D");

    constexpr int vipDigits = 5;
    auto& vip = page_.part("vipLevel").add(createAtlasNum({.cfgId = vipDigits}));
    vip.setAnchor(anchor::left);
    follow(scope(), player, "vip_lv", [&vip](const Data& level) { vip.setNum(level.number()); });

    for (const auto& material : materials) {
        // The code is copied into the closure, which outlives this loop as a listener.
        const auto show = [this, code = material.first](const auto&) { showResource(code); };
        follow(scope(), player["score"], material.first, show);
        gEvent->addTaskListener<EnterCity>(scope(), show);
    }
}

// "materialsAside" serves as a mark in the layout: only its position is used.
void OlderPlayerPanel::addDiamond() {
    page_.part("diamondCorner").setVisible(true);
    page_.part("materials").setPosition(page_.part("materialsAside").position());
}

void OlderPlayerPanel::showResource(const std::string& code) {
    const double count = gUser->getItem(code), limit = gCityMgr->getStoreLimit(code);
    // Before the city data is there, or with a limit of 0, no count is too high. With a limit of
    // 1000, a count of 1000 stays plain and 1001 turns red.
    const bool overflows = gCityMgr->inited() && limit > 0 && count > limit;
    auto& label = page_.part<Label>(code + ".count");
    label.setText(_N(count));
    label.setColor(overflows ? QVColor::red : QVColor::ricewhite);
    // The shared flag is used up by the first resource found too high, so the others don't repeat
    // the message. It is left alone while nothing overflows, because the exchange is then not
    // reached.
    if (overflows && std::exchange(gCommunicateUIMgr->TIPS_RES_OVERFLOW, false)) showMsg("castle_tips17");
}

std::map<std::string, Weak<Node>> OlderPlayerPanel::getMaterial() const {
    std::map<std::string, Weak<Node>> icons;
    for (const auto& [code, key] : materials) icons[key] = page_.part(code + ".icon");
    return icons;
}
