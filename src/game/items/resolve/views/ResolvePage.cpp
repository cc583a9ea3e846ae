/*
 * Shows one page of the resolve screen: a grid of candidates, a row with buttons for each picked
 * item, boxes that pick by quality, and the reward. Taps and buttons change only picks_; its
 * signal then leads to refresh, which brings all the visible parts in line with the picks and the
 * bag. The grid's cells are made once and later hidden or shown, whereas rows come and go with the
 * picks.
 */
#include "game/items/resolve/views/ResolvePage.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/CheckBox.h"
#include "game/items/UserItemMgr.h"
#include "game/items/resolve/views/EquipResolveLayout.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/dialogs/RulesView.h"
#include "ui/lists/QVScrollList.h"
#include "ui/tips/QVIconTips.h"

#include <algorithm>

namespace {

// The layout has to hold the parts "quality1" to "quality5" and "box1" to "box5".
constexpr int qualities = 5;

/// Bulgarian words need smaller letters.
void fitToLanguage(Label& label) {
    if (gLanguage->getNowLang() != "bg") return;
    LabelOptions smaller = label.options();
    smaller.size = QVFont::qv_18;
    label.setOptions(smaller);
}

}  // namespace

ResolvePage::ResolvePage(const ResolveKind& kind)
    : picks_(kind),
      page_(add(Layout::load("equipResolve.layout"))),
      grid_(page_.part("rightScroll")
                .make<QVScrollList>(ScrollListOptions{.viewSize = {520, 365}, .gridSpace = {5, 5}})),
      rows_(page_.part("leftScroll").make<QVScrollList>(ScrollListOptions{.viewSize = {367, 304}})) {
    setSize(page_.size());
    createGrid();
    createQualityBoxes();
    createFooter();
    // Keeps the picked rows in the order of the candidates, whatever the order in which they were
    // picked.
    rows_.updateSortFunction([this](const QVScrollList::Item& a, const QVScrollList::Item& b) {
        return std::ranges::find(picks_.candidates(), a.key) < std::ranges::find(picks_.candidates(), b.key);
    });
    picks_.changed.connect(scope(), [this] { refresh(); });
    gItemMgr->bag().bindUpdate(scope(), [this](const std::string& id, const Data&) {
        // Items without a cell are of no concern here, as the candidates were fixed when picks_
        // was made.
        if (grid_.find(id)) refresh();
    });
    refresh();
}

void ResolvePage::createGrid() {
    for (const std::string& id : picks_.candidates()) {
        auto cell = EquipResolveLayout::create(id, gItemMgr->getItemById(id), true);
        Node& mark = cell->make<Sprite>("button_green_33_33_right.png");
        mark.setName("mark");
        mark.align(anchor::rightTop, cell->size().at(anchor::rightTop));
        // A tap toggles: it picks all that is held, or drops the item if any of it is picked, even
        // after the count was stepped down.
        cell->onTap([this, id] { picks_.pick(id, !picks_.count(id)); });
        grid_.addBindNode(id, std::move(cell));
    }
}

void ResolvePage::createQualityBoxes() {
    for (int quality = 1; quality <= qualities; ++quality) {
        fitToLanguage(page_.part<Label>(text::of("quality", quality)));
        page_.part<CheckBox>(text::of("box", quality)).changed.connect(scope(), [this, quality](bool isOn) {
            picks_.pickQuality(quality, isOn);
        });
    }
}

void ResolvePage::createFooter() {
    page_.part<Label>("rewardTitle").setText(_TC("word_getReward"));
    auto& icon = page_.part<Sprite>("goldIcon");
    icon.setPicture(picks_.kind.reward + "_80_80.png");
    icon.onTap([this, &icon] { gTips->show({.data = ItemTips{picks_.kind.reward}, .obj = icon}); });
    page_.part<QVButton>("tipsBtn").onClicked(
        [this] { showRules({.data = {_T(picks_.kind.rules)}, .textType = RulesTextType::eHtml}); });
    // The label is fitted through the button that onClicked returns.
    fitToLanguage(*page_.part<QVButton>("resolveBtn").onClicked([this] { confirm(); }).label());
}

std::unique_ptr<Node> ResolvePage::createRow(const std::string& id) {
    auto row = Layout::load("equipResolveRow.layout");
    // The prefix keeps the row's name apart from that of the grid cell, which bears the plain id.
    row->setName("picked_" + id);
    row->part("icon").add(createIcon({.id = id}, {.skipEvent = true}));
    row->part<QVButton>("btnRemove").onClicked([this, id] { picks_.pick(id, false); });
    row->part<QVButton>("btnMinus").onClicked([this, id] { picks_.step(id, -1); });
    row->part<QVButton>("btnPlus").onClicked([this, id] { picks_.step(id, 1); });
    return row;
}

// The reward is left blank instead of showing 0 while nothing is picked, and the button is off, so
// confirm can't be reached from it with no picks.
void ResolvePage::refresh() {
    refreshGrid();
    refreshRows();
    page_.part<Label>("rewardLabel").setText(picks_.isEmpty() ? Finished{} : _N(picks_.reward()));
    page_.part<QVButton>("resolveBtn").setIsEnabled(!picks_.isEmpty());
}

void ResolvePage::refreshGrid() {
    for (const QVScrollList::Item& item : grid_.getAllBindItems()) {
        auto& cell = static_cast<Icon<ItemIconData>&>(*item.node);
        const double held = gItemMgr->getItemById(item.key);
        const bool isPicked = picks_.count(item.key) > 0;
        // Both conditions are needed: items that were sent are no candidates any more but stay in
        // the bag until the request is granted, and a candidate can run out by other means.
        cell.setVisible(held > 0 && std::ranges::count(picks_.candidates(), item.key));
        cell.update({.num = held, .bGary = isPicked});
        cell.child("mark")->setVisible(isPicked);
    }
    grid_.layout(QVScrollList::Then::Stay);
}

void ResolvePage::refreshRows() {
    // Goes through the grid and not through the picks, so that it also meets items whose pick has
    // just ended and takes their rows away. The grid knows every candidate, as its cells are never
    // removed.
    for (const QVScrollList::Item& item : grid_.getAllBindItems()) {
        const std::string& id = item.key;
        if (!picks_.count(id)) {
            rows_.removeBindItem(id);
            continue;
        }
        // An existing row is kept and only gets its new count, so its handlers are set once.
        if (!rows_.find(id)) rows_.addBindNode(id, createRow(id));
        const auto& row = static_cast<Layout&>(*rows_.find(id)->node);
        row.part<Label>("count").setText(Finished{text::of(picks_.count(id))});
        // With 5 held and 5 picked only minus is on; with 1 picked minus is off, and the row
        // leaves by its remove button instead.
        row.part<QVButton>("btnMinus").setIsEnabled(picks_.canStep(id, -1));
        row.part<QVButton>("btnPlus").setIsEnabled(picks_.canStep(id, 1));
    }
    rows_.layout(QVScrollList::Then::Stay);
}

// Nothing is sent until the question is answered, and what goes out then is whatever is picked at
// that moment.
void ResolvePage::confirm() {
    createMsgBox(scope(), {.text = "equipment_split_tip3", .prompt_key = "equip_resolve"},
                 [this](const MsgBoxAnswer& answer) {
                     picks_.resolve();
                     answer.close();
                 });
}
