/*
 * Shows the pool filling up and pours experience from it into heroes. The figures live in the
 * city's ExpPool: its renewed signal rebuilds the list of heroes, and changed updates the water
 * and the amount. A row calls pour, which works out the amount and sends the request after a short
 * pause, and a good answer leads to celebrate. isPouring_ holds back further requests in the
 * meantime.
 */
#include "base/Random.h"
#include "base/Undo.h"
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/altar/views/older/PoolHeroRow.h"
#include "game/lord/UserLordMgr.h"
#include "game/vip/VipMgr.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/effects/QVExpWater.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Views.h"
#include "ui/sound/MusicManager.h"

#include <algorithm>

namespace {

/// The altar's pool of experience. A tap on a hero pours some of it into him, and a hold goes on with it.
class UnitingView : public QVCommonFrame {
public:
    UnitingView() : QVCommonFrame({.title = "build_name_B16", .style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("expPool.layout"));
        water_ = &page_->part("water").make<QVExpWater>(0.0f);
        // Must run before showProduce, which divides by the limit_ that is read here.
        showGathering();
        pool().renewed.connect(scope(), [this] { createHeroList(); });
        pool().changed.connect(scope(), [this] { showProduce(); });
        showProduce();
        // Asked last, when both signals are connected and can carry the answer to the screen.
        pool().requestView();
    }

    static ExpPool& pool() { return gCityMgr->expPool; }

    void showGathering() {
        const Data effect = gCityMgr->getEffect(building::altar);
        limit_ = effect["exp_limit"].number();
        // The effect is per second and the label per hour, so 0.5 becomes 1800/h.
        const double speed = effect["add_exp_speed"].number() * 3600;
        // The bonuses are shares of the basic speed and are added together before they are
        // applied. Shares of 0.1, 0.05 and 0.05 make 0.2, which at 1800/h shows as +360/h. A
        // missing VIP effect counts as 0.
        const double bonus = gVipMgr->getVipEffect("add_exp_speed").value_or(0) +
                             effect["add_exp_speed_union"].number() + effect["add_exp_speed_tech"].number();
        page_->part<Label>("limit").setText(
            Finished{_TC("practice_upperLimit").text + " " + _N(limit_).text});
        page_->part<Label>("speed").setText(
            Finished{_TC("word_add_exp_speed").text + " " + _N(speed).text + "/h"});
        page_->part("bonus").setVisible(bonus > 0);
        page_->part<Label>("bonus").setText(Finished{"+" + _N(speed * bonus).text + "/h"});
        // Comes after the texts and the visibility of the bonus, since the places of the parts
        // depend on them.
        page_->part<LayoutBox>("speeds").layOut();
    }

    void showProduce() {
        const double produce = double(pool().produce());
        // 3000 of 12000 fills a quarter. Without a limit the vessel shows empty instead of
        // dividing by zero.
        water_->setRate(limit_ > 0 ? float(produce / limit_) : 0);
        page_->part<Label>("produce").setText(Finished{_N(produce).text + "/" + _N(limit_).text});
    }

    void createHeroList() {
        // The rows are about to be replaced, so the new ones start without a pour that holds them
        // back.
        isPouring_ = false;
        std::vector<std::pair<std::string, HeroLevel>> ranked;
        for (const auto& [id, hero] : pool().hero_list()) ranked.emplace_back(id, hero.level);
        // The highest level comes first, and a stable sort keeps heroes of the same level in the
        // order of hero_list.
        std::ranges::stable_sort(ranked, std::greater(), [](const auto& hero) { return hero.second.lv; });
        auto& list = page_->part<ListView>("heroes");
        list.removeRows();
        for (const auto& [id, level] : ranked)
            list.addRow(
                std::make_unique<PoolHeroRow>(id, level, [this](PoolHeroRow& row) { return pour(row); }));
        list.scrollToTop();
    }

    /// Returns what is being poured.
    std::int64_t pour(PoolHeroRow& row) {
        constexpr float pause = 0.2f;
        const HeroLevel& hero = pool().hero_list().at(row.id()).level;
        const int lordLv = int(gLordMgr->getLordLv());
        // This only tells the player. Whether anything is poured depends on the amount below, for
        // which the lord's level is handed on.
        if (hero.lv >= lordLv) showMsg("practice_heroClassMAX");
        const std::int64_t amount = ExpPool::amountFor(hero, lordLv, pool().produce());
        // The amount is returned even when another pour is under way and nothing is sent, because
        // the row's hold subtracts it from the pool to see whether to go on.
        if (amount <= 0 || isPouring_) return amount;
        isPouring_ = true;
        // Takes the block off again however the pour ends. The timer and then the answer's handler
        // carry a copy, so no path has to reset isPouring_ by hand, be it a refusal or a row that
        // has gone.
        const Undo wait(scope(), [this] { isPouring_ = false; });
        // The list may be rebuilt during the pause or before the answer, so the row is held
        // weakly. Its id is copied, and thus the request still goes out when the row is gone and
        // only the celebration is left out.
        after(pause, [this, amount, wait, id = row.id(), row = Weak<PoolHeroRow>(row)] {
            pool().pour(id, amount, {scope(), [this, row, wait](bool isPoured) {
                                         if (isPoured && row) celebrate(*row.get());
                                     }});
        });
        return amount;
    }

    /// Stars fly from the vessel to the hero, who then shows his new level.
    void celebrate(PoolHeroRow& row) {
        constexpr int stars = 8;
        constexpr float gap = 0.2f, fade = 0.1f, flight = 1, untilRise = 1.2f;
        gMusic->playEffect("click_B16_useexp.mp3");
        row.flash();
        const Vec2 start = page_->part("vesselTop").position();
        // The stars are children of page_, so the portrait's place on the screen has to be turned
        // into the page's coordinates.
        const Vec2 end = page_->fromScreen(row.portraitOnScreen());
        const float top = engine().screen().height;
        for (int i = 0; i < stars; ++i) {
            auto& star = page_->make<Sprite>("city_uniting_star.png");
            star.setPosition(start);
            star.setOpacity(0);
            const Vec2 middle = (start + end) * 0.5f;
            // The random control point gives each star its own curve. With the middle at y = 340
            // and the top at 640, an up of 8 bends it to 580, and an up of 3 counts downwards, to
            // 250. An across of 3 moves it 180 to the right.
            const int across = random_.upTo(10), up = random_.upTo(10);
            const Vec2 control{middle.x + 60.0f * float(across),
                               middle.y + (top - middle.y) * float(up < 5 ? -up : up) / 10};
            star.run(act::sequence({act::wait(gap * float(i)), act::fadeIn(fade),
                                    act::bezierTo(flight, start, control, end), act::fadeOut(fade),
                                    act::remove()}));
        }
        // The first star arrives after 0.1 + 1 = 1.1 seconds, so the level changes just behind it,
        // while later stars still fly. The timer belongs to the row, so the reference holds when
        // it fires, and the level is read only then.
        row.after(untilRise, [&row] { row.showLevel(pool().hero_list().at(row.id()).level); });
    }

    Layout* page_ = nullptr;
    QVExpWater* water_ = nullptr;
    double limit_ = 0;
    bool isPouring_ = false;
    Random random_{1};
};

const ViewRow<UnitingView> row{"app.city.view.UnitingView", ExperiencePool{}};

}  // namespace
