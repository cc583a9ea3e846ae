/*
 * Builds a list of up to three sections from the formation that came with the opening message:
 * soldiers as rows of text, then heroes and the lord as rows of portraits. A section without
 * content gets no header either. The page is filled once in build, and the helpers append to
 * list_, so their order of calls is the order on the screen.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "core/player/User.h"
#include "core/tables/CommonEnums.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/army/queues/QueueMessages.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

/// The soldiers, the heroes and the lord of one army, as they were when the screen was opened.
class LegionInformationView : public UiScreen<SHOW_LEGIONINFORMATIONVIEW> {
    void build() override {
        Layout& page = add(Layout::load("legionInformation.layout"));
        page.part<QVButton>("btnClose").onClicked([] {
            _GSN(REMOVE_LEGIONINFORMATIONVIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        list_ = &page.part<ListView>("ListView");

        const FormationDataStruct& army = options().formation;
        if (!army.soldier.empty()) addSoldiers(army.soldier);
        if (!army.hero.empty()) addHeroes(army.hero);
        // The lord is listed only while he marches or shelters; in other states he is not with the
        // army.
        if (const auto lord = LordState(army.lord);
            lord == LordState::LORD_STATE_MARCH || lord == LordState::LORD_STATE_SHELTER)
            addLord();
    }

    void addSoldiers(const std::vector<KV>& soldiers) {
        addHeader("transport_function_9");
        for (const auto& [id, count] : soldiers) {
            auto row = Layout::load("legionSoldierRow.layout");
            row->part<Label>("name").setText(_T("arms_name_" + id));
            // A count that is no whole number shows as 0.
            row->part<Label>("count").setText(Finished{text::of(text::toWhole(count).value_or(0))});
            list_->addRow(std::move(row));
        }
    }

    void addHeroes(const std::vector<KV>& heroes) {
        addHeader("station_function_9");
        Node& row = addPortraitRow();
        for (const KV& hero : heroes) addPortrait(row, std::make_unique<Sprite>("avatar_" + hero.k + ".png"));
    }

    void addLord() {
        addHeader("领主出阵");
        // The portrait comes from the player's own data, not from the formation, which tells only
        // the lord's state.
        const Data lord = gUser->getModuleData("lordInfo");
        addPortrait(addPortraitRow(), newHeroImg(lord["img"].text(), lord["head"].text()));
    }

    void addHeader(const char* key) {
        auto header = Layout::load("legionHeader.layout");
        header->part<Label>("heading").setText(key);
        list_->addRow(std::move(header));
    }

    Node& addPortraitRow() {
        auto row = std::make_unique<Node>();
        row->setSize({720, 100});
        list_->addRow(std::move(row));
        // The list takes ownership, so the row is fetched back from it. Rows count from 1, which
        // makes the count the index of the last one.
        return list_->row(list_->rowCount());
    }

    static void addPortrait(Node& row, std::unique_ptr<Sprite> portrait) {
        constexpr float pitch = 90;
        // The children already there give the place: the first portrait is centred at 45, the
        // second at 135. A row of 720 holds eight.
        portrait->setPosition({pitch * (float(row.children().size()) + 0.5f), row.size().height / 2});
        row.add(std::move(portrait));
    }

    ListView* list_ = nullptr;
};

static const ScreenRow<Mediator<LegionInformationView, REMOVE_LEGIONINFORMATIONVIEW>> row{
    ScreenTable::Common,
    57,
    {{.lord = int(LordState::LORD_STATE_MARCH),
      .hero = {{"H1", "1"}, {"H2", "1"}, {"H3", "1"}},
      .soldier = {{"S1", "250"}, {"S2", "120"}}}}};
