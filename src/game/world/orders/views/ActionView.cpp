/*
 * Lets the player put together an army and send it out. The choice itself lives in an ArmyDraft;
 * the view only passes on taps and slider moves, then reads back what the draft made of them. So a
 * handler changes the draft first and redraws afterwards, with refershUI for numbers or showAll
 * when heroes may have changed too. The rows of soldiers are built apart from that and only filled
 * by refershUI, which relies on their order being that of the draft.
 */
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/views/SoldierParts.h"
#include "game/guide/FunnelMessages.h"
#include "game/hero/HHerosCommand.h"
#include "game/hero/MilitaryTables.h"
#include "game/world/WorldMgr.h"
#include "game/world/orders/ArmyDraft.h"
#include "game/world/orders/views/AmountRow.h"
#include "game/world/orders/views/TargetLine.h"
#include "net/ProxyManager.h"
#include "ui/icons/QVCommonIcon.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/Controls.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <optional>

/// The army for a march: heroes and the lord on the left, beside them a slider for each kind of soldier.
class ActionView : public UiScreen<SHOW_ACTIONVIEW> {
public:
    void build() override {
        // The draft has to come first, as everything that follows in build reads it.
        army_.emplace(options());
        page_ = &add(Layout::load("actionView.layout"));
        page_->part<QVButton>("btnClose").onClicked([this] { removeUI(); });
        showTarget(*page_, options());
        // An army that hides has no target to name and no journey to time. refershUI still writes
        // the time, but into a label that isn't visible.
        if (army_->isHiding()) {
            page_->part<Label>("doing").setText("march_hide");
            page_->part<Label>("target").setText("");
            page_->part<QVButton>("btnMarch").setText("march_hide_now");
            for (const char* part : {"clock", "time"}) page_->part(part).setVisible(false);
        }
        listSoldiers();
        // The barracks may change while the screen is open. New rows start at 0, so refershUI has
        // to follow listSoldiers to put the chosen amounts back. When countSoldiers returns zero
        // or false, nothing is rebuilt.
        _GPHC<HBarracksCommand>()->changed.connect(contentScope(), [this] {
            if (!army_->countSoldiers()) return;
            listSoldiers();
            refershUI();
        });
        createButtons();
        // The formation arrives later: the mediator waits for UPDATE_NPC_FORMATION and then calls
        // chooseAgain. Until then showAll shows the draft as it stands.
        if (options().marchType == March_Type::MARCH_TP_NPC) _GPHP<HHeroProxy>()->requestNPCFprmation();
        showAll();
    }

    void refershUI() override {
        // Row i stands for kind i of the draft. This holds because listSoldiers makes one row for
        // each kind in the same order; if the draft's list ever changes its length or order, the
        // rows must be rebuilt before this runs.
        for (std::size_t i = 0; i < rows_.size(); ++i) rows_[i]->show(army_->soldiers()[i].chosen);
        page_->part<Label>("count").setText(
            Finished{text::of(army_->soldierCount(), " / ", army_->soldierLimit())});
        // Without a stock to carry off, only the load is shown: a load of 300 reads "300 / 500"
        // for a stock of 500, and "300" for a stock of 0.
        const int stock = army_->stock();
        page_->part<Label>("load").setText(
            Finished{stock > 0 ? text::of(army_->load(), " / ", stock) : text::of(army_->load())});
        page_->part<Label>("time").setText(Finished{getTimeString(army_->marchTime())});
    }

    /// The army that last went against monsters has come.
    void chooseAgain() {
        army_->chooseAgain(_GPHC<HHerosCommand>()->NPCFormation());
        showAll();
    }

private:
    void showAll() {
        showCompany();
        refershUI();
    }

    void createButtons() {
        auto& quick = page_->part<QVButton>("btnQuick");
        quick.onClicked([this] {
            tell(ClickQuickSelect{});
            army_->chooseQuickly();
            showAll();
        });
        auto& march = page_->part<QVButton>("btnMarch");
        march.onClicked([this] {
            tell(ClickMarch{});
            // The screen doesn't close itself on the tap but hands its removal to the draft, so it
            // stays open for as long as that isn't called.
            army_->send({contentScope(), [this] { removeUI(); }});
        });
        gControls->registerControlID("btn_march_quick", {.ctrl = quick});
        gControls->registerControlID("btn_march_go", {.ctrl = march});
    }

    void listSoldiers() {
        // `rows_` holds bare pointers to rows that the list owns. Both are emptied together, so
        // that refershUI can't reach a row that is gone.
        rows_.clear();
        page_->part<ListView>("soldiers").removeRows();
        for (const ArmyDraft::Kind& kind : army_->soldiers()) addSoldiers(kind);
        page_->part("nobody").setVisible(army_->soldiers().empty());
    }

    void addSoldiers(const ArmyDraft::Kind& kind) {
        // The callback keeps a copy of the id, not the reference to the kind. It doesn't touch its
        // row either: refershUI shows in all rows what the draft has accepted, which may differ
        // from the wish.
        auto row =
            std::make_unique<AmountRow>("actionSoldier.layout", kind.usable, [this, id = kind.id](int count) {
                army_->choose(id, count);
                refershUI();
            });
        row->setName(kind.id);
        row->page()
            .part("head")
            .add(createIcon(HeroIconData{.id = kind.id}, {.skipEvent = true}))
            .align(anchor::centre, {});
        row->page().part<Label>("name").setText(soldierName(kind.id));
        // The pointer has to be taken before the next line moves the row into the list and leaves
        // `row` empty.
        rows_.push_back(row.get());
        page_->part<ListView>("soldiers").addRow(std::move(row));
    }

    // --- Who leads them

    void showCompany() {
        Node& company = page_->part("company");
        company.removeChildren();
        // With a limit of 0 the loop adds no hero and the "noHeros" part appears instead; the lord
        // still gets his row.
        const int places = army_->heroLimit();
        page_->part("noHeros").setVisible(places == 0);
        for (int place = 0; place < places; ++place) addHero(company, place);
        addLord(company);
    }

    Layout& addCompanion(Node& company, int place) {
        auto& row = company.add(Layout::load("actionCompanion.layout"));
        // Rows hang from the top down, 4 units below the edge. In a company 300 high with rows of
        // 90, place 0 lies at 296, place 1 at 206 and place 2 at 116.
        row.align(anchor::leftTop, {0, company.size().height - 4 - float(place) * row.size().height});
        return row;
    }

    void addHero(Node& company, int place) {
        Layout& row = addCompanion(company, place);
        row.setName(text::of("hero", place + 1));
        row.onTap([this] { chooseHeros(); });
        const auto& heros = army_->heros();
        // Places beyond the chosen heroes invite the player to add one. With a limit of 3 and one
        // hero chosen, places 1 and 2 show the add icon. Tapping any place, filled or not, opens
        // the choice for the whole company.
        if (std::size_t(place) >= heros.size()) {
            row.part("head").add(createCommonIcon({.heroAdd = true})).align(anchor::centre, {});
            row.part<Label>("name").setText("march_add_hero");
            return;
        }
        const std::string& id = heros[place];
        const auto& all = _GPHC<HHerosCommand>()->allHeros();
        const auto found = all.find(id);
        // A hero who isn't among the player's own gets default values, so that the icon can still
        // be made from the id.
        const HeroDataStruct hero = found == all.end() ? HeroDataStruct{} : found->second;
        row.part("head")
            .add(createIcon(
                HeroIconData{.id = id, .lv = hero.lv, .star = hero.star, .military_lv = hero.military_lv},
                {.skipEvent = true}))
            .align(anchor::centre, {});
        row.part<Label>("name").setText(Words::key(heroes[id].name));
        row.part<Label>("plus").setText(_T("march_hero_plus", WorldMgr::getHeroPlusToSoldierLimit({id})));
    }

    void chooseHeros() {
        // The selection ends at some later time, when this view may be destroyed or hidden; the
        // weak pointer and isShowUI cover both cases. A new company calls for showAll, as the
        // heroes' rows and the numbers are both drawn from the draft.
        _GSN(SHOW_SELECTHEROVIEW{options().marchType, army_->heroLimit(), army_->heros(),
                                 [view = Weak<ActionView>(*this)](const std::vector<std::string>& heros) {
                                     if (!view || !view->isShowUI()) return;
                                     view->army_->chooseHeros(heros);
                                     view->showAll();
                                 }});
    }

    void addLord(Node& company) {
        // The lord comes below the last hero: at place 3 for a limit of 3. For a limit of 0 he
        // stands at place 1 and leaves place 0 empty.
        Layout& row = addCompanion(company, std::max(1, army_->heroLimit()));
        row.setName("lord");
        const Data lord = gUser->getModuleData("lordInfo");
        auto& portrait = row.part("head").add(newHeroImg(lord["img"].text(), lord["head"].text()));
        portrait.align(anchor::centre, {});
        row.part<Label>("name").setText(Finished{lord["name"].text()});
        // The case in which he can't go is tested first, so it wins over whatever hasLord says.
        row.part<Label>("plus").setText(!army_->canTakeLord() ? "march_lord_away"
                                        : army_->hasLord()    ? "march_lord_goes"
                                                              : "march_lord_stays");
        portrait.setOpacity(army_->hasLord() ? 255 : 120);
        row.part("chosen").setVisible(army_->hasLord());
        row.onTap([this] {
            // Asks for the opposite of the present state. showCompany then reads hasLord again, so
            // the row shows what the draft decided.
            army_->takeLord(!army_->hasLord());
            showCompany();
        });
    }

    std::optional<ArmyDraft> army_;
    std::vector<AmountRow*> rows_;
    Layout* page_ = nullptr;
};

namespace {

class ActionMediator : public Mediator<ActionView> {
public:
    using Mediator::Mediator;
    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        whileShown<UPDATE_NPC_FORMATION>([this](const auto&) { getView().chooseAgain(); });
    }
};

}  // namespace

static const ScreenRow<ActionMediator> row{
    ScreenTable::Common, 8, {{{1, {124, 246}}, March_Type::MARCH_TP_COLLECT}}};
