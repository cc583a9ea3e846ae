/*
 * Shows a framed embassy window with one of three contents: a list of reinforcements, a notice
 * that there are none, or the steps to the next level. The OlderEmbassy given to the constructor
 * decides which. createBase() builds the frame and sets page_, which showReinforcements() then
 * fills, so that order has to stay. The capacity and the soldiers are constants of this code.
 */
#include "engine/layout/Layout.h"
#include "engine/nodes/NineSlice.h"
#include "engine/widgets/ListView.h"
#include "game/city/BuildingMessages.h"
#include "game/city/CityMgr.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/embassy/views/SoldierKindRow.h"
#include "game/guild/GuildMessages.h"
#include "ui/dialogs/QVFixedFrame.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/screens/Views.h"
#include "ui/screens/Widgets.h"
#include "ui/widgets/QVButton.h"

namespace {

struct Example {
    // Plain pointers keep the table constexpr; they point at string literals, which live as long
    // as the program.
    const char *soldier_id, *count, *icon;
};
constexpr Example examples[] = {{"S1", "3421", "army_infantry.png"},
                                {"S2", "556", "army_gun.png"},
                                {"S3", "34", "army_arrow.png"},
                                {"S4", "889", "army_magic.png"},
                                {"S5", "65", "army_knight.png"}};

/// Shows the same reinforcements whatever the embassy holds, or the way to its next level.
class EmbassyInfoView : public QVCommonBigFrame {
public:
    explicit EmbassyInfoView(OlderEmbassy embassy) : embassy_(std::move(embassy)) {}

private:
    using Shows = OlderEmbassy::Shows;

    bool checkPrecondition() override { return gCityMgr->buildings.getBuildingById(embassy_.build_idu); }

    void createBase() override {
        constexpr Vec2 middle{0, -26};
        // Captures nothing, so the frame's close button and the level-up steps can both keep a
        // copy.
        const auto close = [] { gCityMgr->removeView<OlderEmbassy>(); };
        setTitleLabel("build_name_B18");
        setCloseBtnFun(close);
        make<NineSlice>("new_scale9_85_texture.png", Size{906, 526}).setPosition(middle);
        page_ = &add(Layout::load("embassyRefinForce.layout"), 1);
        page_->align(anchor::centre, middle);
        if (auto column = importClass(BuildingColumn{embassy_.id, embassy_.lv, embassy_.build_idu}))
            page_->part("column").add(std::move(column));
        // Reinforcements passes true and shows the list, Upgrade goes to the steps, and a value
        // other than these two passes false and shows the notice. If importClass() yields no
        // steps, nothing is added for an upgrade.
        if (embassy_.shows != Shows::Upgrade)
            showReinforcements(embassy_.shows == Shows::Reinforcements);
        else if (auto steps = importClass(BuildLvUpSteps{embassy_.build_idu, close}))
            page_->add(std::move(steps));
    }

    void showReinforcements(bool hasSome) const {
        page_->part("forces").setVisible(true);
        page_->part<Label>("heading").setText("援军一览");
        page_->part<Label>("capacity").setText("目前容纳援军规模 1212/5566");
        page_->part<Label>("nobody").setText("暂无援军");
        page_->part("nobody").setVisible(!hasSome);

        auto& reinforce = page_->part<QVButton>("btnReinforce");
        reinforce.setText("增援盟友");
        reinforce.onClicked([] { _GSN(SHOW_GUILD_MEMBER_VIEW{.source = G_M_V_Source::GMV_Reinforce}); });
        auto& sendHome = page_->part<QVButton>("btnSendHome");
        sendHome.setVisible(hasSome);
        sendHome.setText("遣回所有援军");
        sendHome.onClicked([] { gCityMgr->openView(ReinforceTip{}); });
        if (!hasSome) return;
        // The icon is given outright, so the soldier's type is not looked up for it: "S1" gets
        // army_infantry.png and the count 3421.
        for (const auto& [id, count, icon] : examples)
            page_->part<ListView>("soldiers").addRow(newSoldierKindRow(id, count, icon));
    }

    OlderEmbassy embassy_;
    Layout* page_ = nullptr;
};

const ViewRow<EmbassyInfoView> row{"app.city.view.embassy.EmbassyInfoView",
                                   OlderEmbassy{{.id = "B18", .lv = 2, .build_idu = 21}}};

}  // namespace
