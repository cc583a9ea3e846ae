#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/items/ItemAccessMessages.h"
#include "game/lord/LordMessages.h"
#include "game/lord/gems/GemMessages.h"
#include "game/lord/gems/GemMgr.h"
#include "game/lord/gems/GemTables.h"
#include "game/lord/gems/views/GemEquipList.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/effects/AnimationManager.h"
#include "ui/icons/ItemLook.h"
#include "ui/prompts/Prompts.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVColor.h"

namespace {

Finished forgingLevel(const EquipPiece& piece) { return _T("forge_tips12", piece.gem_s); }
std::string percent(double share) { return text::of(share * 100, "%"); }
std::string outOfTop(const char* caption, int level) {
    return text::of(_T(caption), " (", level, "/", gem::topForgingLevel, ")");
}

void openMaterialSources() { gGemMgr->openView(ItemAccess{.item = gem::forgingMaterial}); }

/// Without any the player is led to where it can be had.
bool hasMaterial() {
    if (gGemMgr->getNum(gem::forgingMaterial) > 0) return true;
    showMsg("msg_code_202");
    openMaterialSources();
    return false;
}

}  // namespace

/// Raises the forging level of a piece, which adds to what its gems do.
class GemForgeView : public QVCommonFrame {
public:
    GemForgeView() : QVCommonFrame({.title = "gem_forging", .style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("gemForge.layout"));
        list_ = &page_->part("pieces").make<GemEquipList>(page_->part("pieces"), forgingLevel);
        explain("btnHelp", LabelTips{.label = "forge_tips6"});
        explain("btnChanceHelp", SvipForgeTips{});
        page_->part<QVButton>("btnGet").onClicked(openMaterialSources);
        page_->part<QVButton>("btnForge").onClicked([this] {
            if (hasMaterial()) forge({});
        });
        page_->part<QVButton>("btnRapid").onClicked([this] {
            if (hasMaterial()) askTarget();
        });
        list_->changed.connect(scope(), [this] { refresh(); });
        gGemMgr->followBag(scope(), [this] { refresh(); });
        refresh();
    }

    void explain(const char* name, const ViewArguments& tips) {
        auto& button = page_->part<QVButton>(name);
        button.onClicked([tips, &button] { gTips->show({.data = tips, .obj = button}); });
    }

    void write(const char* label, std::string text) {
        page_->part<Label>(label).setText(Finished{std::move(text)});
    }

    void refresh() {
        const auto piece = list_->selection();
        page_->part("detail").setVisible(piece.has_value());
        if (!piece) return;
        const int level = piece->gem_s;
        write("title", text::of(item::getNameById(piece->id), " ", forgingLevel(*piece)));
        page_->part<Label>("title").setColor(QVColor::getColorByQuality(items[piece->id].quality));
        page_->part<Sprite>("piece").setPicture(itemPicture(piece->id));
        write("now.level", outOfTop("castle_nowrRank", level));
        write("now.bonus", percent(forgingLevels[level].addition));

        const bool isAtTop = level >= gem::topForgingLevel;
        page_->part("atTop").setVisible(isAtTop);
        page_->part("step").setVisible(!isAtTop);
        if (!isAtTop) showStep(level);
    }

    void showStep(int level) {
        const ForgingRow &now = forgingLevels[level], &next = forgingLevels[level + 1];
        write("next.level", outOfTop("castle_nextLevel", level + 1));
        write("next.bonus", percent(now.addition));
        write("next.gain", "+" + percent(next.addition - now.addition));
        write("cost", text::of(next.demand.empty() ? 0 : next.demand.front().second));
        write("chance", percent(gGemMgr->getForgeChance(level)));
        write("held", text::of(gGemMgr->getNum(gem::forgingMaterial)));
        write("floor", text::of(_T("Lv_tips"), gGemMgr->getForgeFloor()));
    }

    void askTarget() {
        const auto piece = list_->selection();
        if (!piece) return;
        gGemMgr->openView(RapidForge{piece->gem_s, [view = Weak<GemForgeView>(*this)](int target) {
                                         if (view) view->forge(target);
                                     }});
    }

    void forge(std::optional<int> target) {
        const auto piece = list_->selection();
        if (!piece) return;
        gGemMgr->forgeGem(piece->idu, target, scope(), [this, before = piece->gem_s](int level) {
            showMsg(level > before   ? _T("forge_tips14", level - before)
                    : level < before ? _T("forge_tips15", before - level)
                                     : _T("forge_tips16"));
            createAnimateStreng();
        });
    }

    void createAnimateStreng() {
        std::vector<Action> steps;
        for (const char* name : {"forgingHouseHammer", "ForgingHouseBingBang"}) {
            engine().pictures().loadSheet(name);
            steps.push_back(act::play(gAnimation->getAnimation(name)));
        }
        page_->part("animationPlace")
            .make<Sprite>(Picture())
            .run(act::sequence({act::sequence(steps), act::fadeOut(1), act::remove()}));
    }

    Layout* page_ = nullptr;
    GemEquipList* list_ = nullptr;
};

static const ViewRow<GemForgeView> row{"app.View.Gem.GemForgeView", GemForge{}};
