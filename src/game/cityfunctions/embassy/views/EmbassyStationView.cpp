/*
 * Draws the screen for a force stationed in the city: its soldiers, its heroes and the lord it
 * belongs to. build() sets page_ and list_, places the fixed parts and requests the embassy data,
 * so it has to run before refershUI(), which uses both pointers. refershUI() reads the force from
 * SEmbassyCommand and builds the rows anew each time. Sending the force home goes through a
 * message box, whose answer calls SEmbassyProxy.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "core/tables/CommonEnums.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/army/views/SoldierParts.h"
#include "game/city/BuildingMessages.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/embassy/SEmbassyCommand.h"
#include "game/cityfunctions/views/TroopRows.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/ListFrame.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/screens/Mediator.h"
#include "ui/screens/Widgets.h"

/// The force of another lord that is stationed in the city.
class EmbassyStationView : public UiScreen<SHOW_EMBASSY_STATION_VIEW> {
public:
    void refershUI() override {
        const auto& embassy = *_GPSC<SEmbassyCommand>();
        const FormationDataStruct& force = embassy.stationFormation();
        // One of the three is enough, so a force with heroes but no soldiers still shows its
        // sender.
        const bool isThere = !force.soldier.empty() || !force.hero.empty() || force.lord > 0;
        const StationedLordDataStruct lord = embassy.stationLordData().value_or(StationedLordDataStruct{});

        // The functions below only append, so without this each refresh would list the force again
        // under the old rows.
        list_->removeRows();
        addSoldiers(force.soldier);
        addHeroes(force.hero);
        if (LordState(force.lord) == LordState::LORD_STATE_MARCH) addLord(lord);
        showSender(isThere ? lord : StationedLordDataStruct{});
        // Depends on the soldiers alone: a force that has only heroes gets no button.
        page_->part("btnSendHome").setVisible(!force.soldier.empty());
    }

private:
    void build() override {
        const auto close = [] {
            _GSN(REMOVE_EMBASSY_STATION_VIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        };
        page_ = &createFramedPage(*this, "build_name_B18", "scrollviewNode.layout", close);
        if (auto column = importClass(BuildingColumn{.build_id = options().id,
                                                     .lv = options().lv,
                                                     .build_idu = options().build_idu,
                                                     .effects = BuildingColumn::Effects::None}))
            page_->part("column").add(std::move(column));
        list_ = &page_->part<ListView>("ScrollView");
        // Both headers stand without counts until the first refresh replaces them.
        addTroopHeader(*list_, "station_function_8");
        addTroopHeader(*list_, "station_function_9");
        page_->part<QVButton>("btnSendHome").onClicked([this] { askToSendHome(); });
        _GPSP<SEmbassyProxy>()->requestEmbassyData();
    }

    void addSoldiers(const std::vector<KV>& soldiers) {
        std::int64_t total = 0;
        // The counts arrive as text. "120" and "30" make 150, and a text that is not a whole
        // number adds 0, though its row below still shows it as it came.
        for (const KV& kind : soldiers) total += text::toWhole(kind.v).value_or(0);
        addTroopHeader(*list_, "station_function_8", {text::of(_TC("Maincity_38").text, " ", total)});
        for (const auto& [id, count] : soldiers) addTroopLine(*list_, soldierName(id), {count});
    }

    void addHeroes(const std::vector<KV>& heroes) {
        addTroopHeader(*list_, "station_function_9", {text::of(_TC("hero_limit").text, " ", heroes.size())});
        std::vector<HeroIconData> icons;
        for (const auto& [id, stars] : heroes)
            icons.push_back({.id = id, .star = int(text::toWhole(stars).value_or(0))});
        addHeroRows(*list_, icons);
    }

    void addLord(const StationedLordDataStruct& lord) {
        addTroopHeader(*list_, "Maincity_88");
        if (lord.head.empty()) return;
        auto row = std::make_unique<Node>();
        row->setSize({list_->size().width, 90});
        row->add(newFramedPortrait({}, lord.head)).setPosition({45, 45});
        list_->addRow(std::move(row));
    }

    void showSender(const StationedLordDataStruct& lord) const {
        page_->part("lord").setVisible(!lord.head.empty());
        // Nothing else here takes out the portrait of the last refresh, so portraits would pile up
        // without this.
        page_->part("portrait").removeChildren();
        if (lord.head.empty()) return;
        page_->part("portrait").add(newFramedPortrait({}, lord.head));
        page_->part<Label>("lordName").setText(Finished{lord.name});
    }

    /// The question outlives the screen, which closes first.
    void askToSendHome() const {
        // Declining closes the box without a request. After a confirmation it closes only if
        // requestRepatriate() returns true. The lambda captures nothing, so it needs no part of
        // the screen.
        createMsgBox(scope(), {.text = "rally_function_25"}, [](const MsgBoxAnswer& answer) {
            if (!answer.confirmed || _GPSP<SEmbassyProxy>()->requestRepatriate(SEmbassyProxy::StationedForce))
                answer.close();
        });
        _GSN(REMOVE_EMBASSY_STATION_VIEW{});
        _GSN(PLAY_DEFAULT_MUSIC{});
    }

    Layout* page_ = nullptr;
    ListView* list_ = nullptr;
};

static const ScreenRow<Mediator<EmbassyStationView, REMOVE_EMBASSY_STATION_VIEW, REFERSH_EMBASSYDATA>> row{
    ScreenTable::City, 6, {{.id = "B18", .lv = 2, .build_idu = 21}}};
