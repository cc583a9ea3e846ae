/*
 * Shows a hero's growth at his present quality beside that of the next one, and trains him towards
 * it once he has all his stars. The view works on its own copy of his record, from which
 * `refresh()` draws the next panel and the training part. The stage and the cost are looked up
 * anew from the quality and the breakthrough value at each use, so they follow the value without
 * being stored. After a successful training only that value is taken from the store again, and a
 * training that breaks through closes the view.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/upgrade/views/UpgradeParts.h"
#include "game/hero/views/HeroViewTools.h"
#include "game/items/ItemAccessMessages.h"
#include "game/items/UserItemMgr.h"
#include "ui/icons/ItemLook.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVAtlasNum.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVProgressBar.h"
#include "ui/widgets/QVRichText.h"

#include <algorithm>

namespace {

Finished withColon(const Finished& name) { return {name.text + "："}; }

/// Compares a hero with what he is after his breakthrough, and trains him for it once he has five stars.
class HeroBreachView : public QVCommonFrame {
public:
    // Only the id is filled in here; `createBase()` replaces the whole record by the one from the
    // store.
    explicit HeroBreachView(const HeroBreach& arguments)
        : QVCommonFrame({.title = "H_Breach_tips6",
                         .style = FRAME_STYLE::eBig,
                         .size = {760, 600},
                         .hasBackground = false}),
          hero_{.id = arguments.id} {}

private:
    // `createBase()` dereferences the same lookup, so the view may be built only for a hero whom
    // the store holds.
    bool checkPrecondition() override { return gHeroMgr->store.find(hero_.id); }

    void createBase() override {
        hero_ = *gHeroMgr->store.find(hero_.id);
        page_ = &content().add(Layout::load("heroBreach.layout"));
        Node& room = page_->part("bustRoom");
        room.add(heroView::createBust(hero_.id, room.size()));
        label("heroName").setText(heroView::nameLine(hero_.id, hero_.lv));
        auto& sword = page_->part("sword").add(createAtlasNum({}));
        sword.setAnchor(anchor::centre);
        sword.setNum(double(hero_.sword), true);
        label("owned.caption").setText(withColon(_T("word_CurrentOwned")));
        label("progressCaption").setText(withColon(_T("H_Breach_tips1")));
        page_->part<QVButton>("btnTrain").onClicked([this] { onBrech(HeroActions::Training::Once); });
        page_->part<QVButton>("btnQuickTrain").onClicked([this] { onBrech(HeroActions::Training::Quick); });

        // Drawn once, because neither the stars nor the quality of the copied record change while
        // the view is open.
        showPanel("now", hero_.star, hero_.quality);
        refresh();
        // Items can come or go without a training, so the owned count follows the bag by itself.
        heroView::followBag(scope(), [this] { showOwned(); });
    }

    Label& label(std::string_view name) const { return page_->part<Label>(name); }

    /// Null when his breakthrough value lies in no stage.
    const HeroAdvanceRow* stage() const { return hero_advance::findStage(hero_.quality, hero_.brech); }
    /// The item and the count that one training spends.
    std::pair<std::string, double> cost() const {
        const auto need = hero_advance::getTrainNeed(hero_.quality, hero_.brech);
        // Only the first entry of the need counts as the price. Without one, the result is an
        // empty id and a count of 0.
        return need.empty() ? std::pair<std::string, double>() : need.front();
    }

    void refresh() {
        const bool hasStars = hero_.star >= hero::HERO_MAX_STAR;
        // Without a stage, the next panel falls back to one star.
        showPanel("next", stage() ? stage()->advance_star : 1, hero_.quality + 1);
        page_->part("hintPlate").setVisible(!hasStars);
        // There are three cases: too few stars show the hint, enough stars with a stage show the
        // training, and enough stars without a stage show neither.
        page_->part("training").setVisible(hasStars && stage());
        if (hasStars && stage()) showTraining(*stage());
    }

    void showPanel(const std::string& panel, int star, int quality) const {
        Label& name = label(panel + ".quality");
        heroView::showQuality(name, quality);
        heroView::showStars(page_->part(panel + ".stars"), "star_com_light.png", star);

        HeroAttributeList growth = hero::getGrowthRows(hero_.id, star, quality);
        // Moves the last row to the front and keeps the order of the others: a, b, c becomes c, a,
        // b. The list needs at least one row for this.
        std::ranges::rotate(growth, growth.end() - 1);  // command comes first here
        auto& rows = page_->part<LayoutBox>(panel + ".rows");
        // The next panel is filled again at each refresh, so the rows of the last time have to go
        // first.
        rows.removeChildren();
        for (const HeroAttribute& attribute : growth) {
            Layout& row = rows.add(Layout::load("heroBreachRow.layout"));
            row.setName("row_" + attribute.id);
            row.part<Label>("name").setText(withColon({attribute.name}));
            row.part<Label>("value").setText(Finished{text::ofNumber(attribute.value)});
            row.part<Label>("value").setColor(heroView::qualityColor(quality));
        }
        rows.layOut();
    }

    void showTraining(const HeroAdvanceRow& stage) const {
        auto& bar = page_->part<QVProgressBar>("progress");
        bar.setRate(hero_.brech, stage.train_limit);
        bar.text().setColor(QVColor::green);
        // The casts keep the fraction: a value of 30 with a limit of 120 gives 0.25, where a
        // division of whole numbers would give 0.
        bar.updateSale(float(hero_.brech) / float(stage.train_limit), true);

        // `refresh()` calls this method only when a stage was found for the same quality and
        // value, which is why the index is taken without a test.
        const int number = *hero_advance::getIndexByBrechValue(hero_.quality, hero_.brech);
        Node& place = page_->part("chance");
        // The text is made anew each time, because the chance depends on the stage, and the old
        // text would otherwise stay beneath it.
        place.removeChildren();
        auto& chance = place.add(createRichText({.fontColor = QVColor::ricewhite}));
        chance.setName("chanceText");
        chance.setString(
            _T("H_Breach_tips2",
               text::of("<color=QVColor.green>", _TM(text::of("H_Breach_probability_", number)), "</color>"))
                .text);
        chance.align(anchor::centre, {});

        const auto [item, count] = cost();
        for (const char* icon : {"owned.item", "btnTrain.item"})
            page_->part<Sprite>(icon).setPicture(itemPicture(item));
        label("btnTrain.count").setText(_N(count));
        showOwned();
    }

    void showOwned() const {
        label("owned.count").setText(_N(gItemMgr->getItemById(cost().first)));
        page_->part<LayoutBox>("owned").layOut();
    }

    void onBrech(HeroActions::Training type) {
        const auto [item, count] = cost();
        // Compares the bag with the price of one training, for the quick training too. When it
        // falls short, the view of the item's sources opens and no request is sent.
        if (gItemMgr->getItemById(item) < count) return void(gHeroMgr->openView(ItemAccess{item}));
        gHeroMgr->actions.breachHero(hero_.id, type, stage()->advance_star,
                                     Scoped<const HeroActions::Trained&>(
                                         scope(), [this](const auto& trained) { onTrained(trained); }));
        // The effect starts along with the request and doesn't wait for the answer. Its sprite
        // begins without a picture and removes itself when the effect has played.
        page_->part("effect").make<Sprite>(Picture()).run(
            act::sequence({heroView::playEffect("hero_breach_effect"), act::remove()}));
    }

    void onTrained(const HeroActions::Trained& trained) {
        // An empty message ends the matter silently, and any other than "success" is shown as a
        // text key; in both cases the view stays as it was.
        if (trained.msg.empty()) return;
        if (trained.msg != "success") return showMsg(Words::key(trained.msg));
        // A breakthrough ends the view's use: the copied stars and quality are not read again from
        // the store, so the panels would go on comparing the old state.
        if (trained.break_flag) return onClose();
        hero_.brech = gHeroMgr->store.find(hero_.id)->brech;
        refresh();
    }

    HeroRecord hero_;  ///< as he was at the opening; only `brech` follows the training
    Layout* page_ = nullptr;
};

const ViewRow<HeroBreachView> row{"app.hero.view.HeroBreachView", HeroBreach{"H1"}};

}  // namespace
