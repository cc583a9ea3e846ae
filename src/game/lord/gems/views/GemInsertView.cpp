#include "game/lord/gems/views/GemInsertView.h"

#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/LordMessages.h"
#include "game/lord/gems/GemMessages.h"
#include "game/lord/gems/GemMgr.h"
#include "game/lord/gems/GemTables.h"
#include "game/lord/gems/views/GemEquipList.h"
#include "game/lord/gems/views/GemStrip.h"
#include "ui/effects/AnimationManager.h"
#include "ui/icons/ItemLook.h"
#include "ui/icons/QVIcons.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr float lightSeconds = 3;
constexpr const char* socketGlows[gem::sockets] = {"gemUpFrame", "gemMidFrame", "gemMidFrame", "gemUpFrame"};

Finished wearingLevel(const EquipPiece& piece) { return {text::of(_T("Lv_tips"), getNeedLordLv(piece.id))}; }

}  // namespace

GemInsertView::GemInsertView() : page_(add(Layout::load("gemInsert.layout"))) {
    list_ = &page_.part("pieces").make<GemEquipList>(page_.part("pieces"), wearingLevel);
    strip_ = &page_.part("strip").make<GemStrip>(page_);
    for (const char* sheet : {"gemUpFrame", "gemMidFrame", "gemLight"}) engine().pictures().loadSheet(sheet);
    for (int socket = 1; socket <= gem::sockets; ++socket)
        page_.part(text::of("socket", socket, ".glow"))
            .run(act::forever(act::play(gAnimation->getAnimation(socketGlows[socket - 1]))));

    strip_->tapped.connect(scope(), [this](const std::string& gem) { insert(gem); });
    page_.part<QVButton>("btnBuy").onClicked([] { gGemMgr->openShop(); });
    page_.part<QVButton>("btnTakeOutAll").onClicked([this] {
        if (const auto piece = list_->selection()) takeOut({GemChange::TakeOutAll, piece->idu});
    });

    list_->changed.connect(scope(), [this] { refresh(); });
    gGemMgr->followBag(scope(), [this] { refresh(); });
    gEvent->addTaskListener<GEM_BUY_SUCCESS>(scope(), [this](const GEM_BUY_SUCCESS&) { refresh(); });
    refresh();
}

void GemInsertView::refresh() {
    const auto piece = list_->selection();
    page_.part("detail").setVisible(piece.has_value());
    if (!piece) return;
    showPiece(*piece);
    auto inlaid = gGemMgr->getInsertData(piece->idu);
    page_.part<QVButton>("btnTakeOutAll").setIsEnabled(!inlaid.empty());
    for (int socket = 1; socket <= gem::sockets; ++socket) showSocket(*piece, socket, inlaid[socket]);
    strip_->refresh();
    page_.part("noGems").setVisible(gGemMgr->gemNumGet().empty());
}

void GemInsertView::showPiece(const EquipPiece& piece) {
    const EquipTips tips{.equip_idu = piece.idu,
                         .equip_id = piece.id,
                         .is_wear = piece.place == EquipPlace::Worn,
                         .gem_s = piece.gem_s,
                         .notFromLord = true};
    Node& place = page_.part("piecePlace");
    place.removeChildren();
    place.add(createIcon({.id = piece.id}, {.tips = ShowTips{.data = tips}})).setName("piece");
}

void GemInsertView::showSocket(const EquipPiece& piece, int socket, const std::string& gem) {
    const auto& parts = page_.part<Layout>(text::of("socket", socket));
    const bool isOpen = isSocketOpen(piece.id, socket), isFilled = !gem.empty();
    parts.part("lock").setVisible(!isOpen);
    parts.part("glow").setVisible(isFilled);
    parts.part("bonus").setVisible(isFilled);
    parts.part("gemPlace").removeChildren();

    auto& label = parts.part<Label>("label");
    label.setColor(isOpen && !isFilled ? QVColor::green : QVColor::ricewhite);
    if (!isFilled) return label.setText(isOpen ? _T("GEM_tips1") : describeClosedSocket(socket));
    const GearEffectText bonus = getGemBonus(gem);
    label.setText(bonus.name.empty() ? Finished{} : _T(bonus.name));
    parts.part<Label>("bonus").setText(Finished{"+" + bonus.percent()});
    auto& picture = parts.part("gemPlace").make<Sprite>(itemPicture(gem));
    picture.setName("gem");
    picture.onTap(
        [this, change = GemChange{GemChange::TakeOut, piece.idu, gem, socket}] { takeOut(change); });
}

void GemInsertView::insert(const std::string& gem) {
    const auto piece = list_->selection();
    if (!piece) return;
    gGemMgr->gemInsertView({GemChange::Set, piece->idu, gem, gGemMgr->nextSocket(piece->idu)}, scope(),
                           [this] {
                               showMsg("GEM_tips2");
                               playLight();
                           });
}

void GemInsertView::takeOut(const GemChange& change) {
    gGemMgr->gemInsertView(change, scope(), [] { showMsg("GEM_tips3"); });
}

void GemInsertView::playLight() {
    page_.part("lightPlace")
        .add(gAnimation->getPlayingAnimation("gemLight"))
        .run(act::sequence({act::wait(lightSeconds), act::remove()}));
}
