/*
 * Builds the mount page of a profile: the animated mount, its name with its grade, and two lists
 * filled in one pass over the attributes. The first list shows the base value and the bonus that
 * checkLordMgr::bonusOf works out, the second the trained value behind them.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/hero/views/HeroViewTools.h"
#include "game/lord/profile/checkLordMgr.h"
#include "game/lord/profile/views/ProfilePages.h"
#include "game/lord/views/StatisticsList.h"

std::unique_ptr<Node> checkLord::mountView(const ProfileMount& mounts) {
    auto page = Layout::load("checkMountPage.layout");
    page->part("mount").add(::heroView::createLoop(mounts.on_id)).setFlipped(true, false);
    page->part<Label>("labelName")
        .setText(Finished{text::of(_T("mount_name_" + mounts.on_id), _T("panelLe_order", mounts.grade))});

    auto &totals = page->part<ListView>("totals"), &training = page->part<ListView>("training");
    for (const auto& [attribute, trained] : mounts.add_propertys) {
        const Finished name = nameOfLordAttribute(attribute);
        const auto [base, added] = checkLordMgr::bonusOf(mounts, attribute, trained);
        auto total = createListLine(totals.size().width, name, {text::of(base)}, {text::of("+", added)});
        // The row is named by its attribute before it is moved into the list, as the pointer is
        // empty afterwards.
        total->setName(attribute);
        totals.addRow(std::move(total));
        training.addRow(createListLine(training.size().width, name, {}, {text::of(trained)}));
    }
    return page;
}

Finished checkLord::nameOfLordAttribute(const std::string& attribute) {
    // The first letter gives way to "boss": "t_attack" becomes the text key "boss_attack". An
    // empty attribute is cut at 0, because substr(1) would throw on it.
    return _T(text::of("boss", attribute.substr(attribute.empty() ? 0 : 1)));
}
