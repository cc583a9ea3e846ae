/*
 * Runs a formation editor from the request for its store to the save or the battle. `createBase`
 * makes the draft and the page, `onEnter` fetches the store, and `build` then adds grid, hero list
 * and buttons and ends with `onBuilt`. All parts work on one shared draft, whose `changed` signal
 * keeps the hero count up to date. Leaving goes through a prompt where the kind asks for it, and a
 * lent draft skips the fetching. `board_` doubles as the mark that the editor stands.
 */
#include "game/formation/views/FormationViewBase.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/RichText.h"
#include "game/formation/FormationMgr.h"
#include "game/formation/LackPopMessages.h"
#include "game/formation/views/FormationAreaPanel.h"
#include "game/formation/views/FormationBoard.h"
#include "game/formation/views/HeroList.h"
#include "game/hero/GrowthTables.h"
#include "game/wall/FormationRuleMessages.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/dialogs/RulesView.h"
#include "ui/dialogs/ShowQuestion.h"
#include "ui/effects/AnimationManager.h"
#include "ui/lists/QVListView.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVColor.h"

#include <utility>

namespace {

/// Over everything that a derived screen adds.
constexpr int boardOrder = 100;

// Every tag other than adjust and save ends at the challenge button, so a new tag needs its own
// branch here.
const char* partOf(MENU_TAG tag) {
    return tag == MENU_TAG::eAdjust         ? "btnAdjust"
           : tag == MENU_TAG::ePreservation ? "btnSave"
                                            : "btnChallenge";
}

}  // namespace

// `isLent_` looks at `draft_` because `lent` has been moved from by then. This relies on `draft_`
// being declared before `isLent_`.
FormationViewBase::FormationViewBase(FormationKind kind, std::shared_ptr<FormationDraft> lent)
    : QVPanelBase({.addMask = false, .needScale = false}),
      kind_(std::move(kind)),
      draft_(std::move(lent)),
      isLent_(draft_ != nullptr) {
    registerViewType(FULL_VIEW);
}

FormationLimit FormationViewBase::limit() const {
    const int count = hero_fighting_num::getCurFmtCount();
    return {.maxFmtCount = count, .allowed = count, .refusal = hero_fighting_num::getTipKey(count)};
}

// --- Building

void FormationViewBase::createBase() {
    // The draft is made here and not in the constructor, because `limit` is virtual and an
    // override wouldn't be reached from there. A lent draft keeps the limit it came with.
    if (!draft_) draft_ = std::make_shared<FormationDraft>(kind_, limit());
    page_ = &add(Layout::load(kind_.layout));
    page_->part<Sprite>("background").setPicture(kind_.background);
    page_->part<QVButton>("btnReturn").onClicked([this] { onClose(); });
}

void FormationViewBase::onEnter() {
    // Entering again must not build a second editor.
    if (board_) return;
    if (isLent_) return build();
    const auto arrived = [this](const FormationStore&) {
        // If the screen was entered twice before the store came, two answers arrive. The second
        // finds the board and stops, so the signals below are connected once.
        if (board_) return;
        // This goes straight to loading, without the save prompt, as the player has had no chance
        // to change anything yet.
        changeFormation(kind_.form);
        gFormationMgr->saved.connect(scope(), [this](const LineUp& saved) { draft_->takeSaved(saved); });
        gFormationMgr->supplyChanged.connect(
            scope(), [this] { draft_->setSupply(gFormationMgr->getSoldierSupply()); });
        build();
    };
    gFormationMgr->requestFormationView(kind_.proxy, {scope(), arrived});
}

// The order matters: the board takes the area and the list as its parts, so both must exist first.
// Without a hero list, `list_` stays null and the board gets no recycle box either.
void FormationViewBase::build() {
    auto& area = page_->part("area").make<FormationAreaPanel>(kind_.side);
    if (kind_.hasHeroList) createHerosList();
    createMenuBtn();

    // The player's own side drags heroes seen from the back, the other side from the front.
    const auto direction = kind_.side == FormationSide::eWe ? DragHeroOptions::BACK : DragHeroOptions::FRONT;
    const FormationBoard::Parts parts{
        .area = area,
        .list = list_,
        .recycleBox = list_ ? &page_->part("recycleBox") : nullptr,
        .look = {.direction = direction, .bShowHp = kind_.showsHp},
        .mayPickUp = [this](const HeroRecord& hero) { return mayPickUp(hero); }};
    // The board sits at order 100, so a part that a derived screen adds with a lower order stays
    // beneath it.
    board_ = &add(std::make_unique<FormationBoard>(draft_, parts), boardOrder);
    board_->heroTapped.connect(scope(), [this](const std::string& hero) { adjust(hero); });
    // The guide is the draft's, so it also shows on a screen to which that is lent.
    if (kind_.takesGuide && !isLent_) {
        // Answers whether a hero stands in the formation, from the draft and therefore including
        // unsaved moves.
        gQuestions->answer<IsHeroPlaced>(
            scope(), [this](const auto& asked) { return draft_->placeOf(asked.hero).has_value(); });
        gQuestions->answer<doGuide>(scope(), [this](const doGuide& guide) {
            // A battle that was left has kept its formation.
            if (guide.org_hero_id && draft_->placeOf(*guide.org_hero_id)) return false;
            // With nobody to drag, the guide's mask would never go.
            if (guide.org_hero_id && !draft_->find(*guide.org_hero_id)) return false;
            // A guide that starts from a place needs a hero standing there, so an empty place
            // refuses it.
            if (guide.org_pos && !draft_->heroAt(*guide.org_pos)) return false;
            draft_->setGuide(guide);
            return guide.bGuide;
        });
    }
    // Last, so that a derived screen finds the board, the list and the buttons in place.
    onBuilt();
}

void FormationViewBase::createHerosList() {
    const bool isExpedition = kind_.isExpeditionFormation();
    page_->part("listParts").setVisible(true);
    // The same 20 goes into the height and into the offset of an expedition's list, so the two
    // must change together. Other lists get 0 and fill the room exactly.
    const float roomForBars = isExpedition ? 20 : 0;
    Node& room = page_->part("heroList");
    list_ = &room.make<HeroList>(
        draft_->heroes(),
        HeroListOptions{.size = {room.size().width, room.size().height + roomForBars},
                        .listBg = "formation_hero_list_bg.png",
                        .sortType = isExpedition ? HeroListOptions::by_number : HeroListOptions::by_battle_on,
                        .touchEnable = true,
                        .bPageChange = true,
                        .showHpAnger = isExpedition,
                        .showMarch = kind_.type == FORMATION_TYPE::eDefence});
    list_->setPosition({0, -roomForBars});
    // `step = step` makes a copy for the lambda, since a structured binding can't be captured by
    // its plain name before C++20. The buttons show only if there is more than one page at the
    // time of building.
    for (const auto& [name, step] : {std::pair{"btnPreviousPage", -1}, {"btnNextPage", 1}})
        page_->part<QVButton>(name)
            .onClicked([this, step = step] { list_->getList().onPageChange(step); })
            .setVisible(list_->pages() > 1);

    auto& tip = page_->part<Label>("fmtTips");
    tip.setText(_T(hero_fighting_num::getTipKey(draft_->limit().maxFmtCount)));
    tip.setVisible(kind_.hasLimitTip);

    page_->part("ruleLine").onTap([this] { onRuleClicked(); });
    page_->part<QVButton>("btnRule").onClicked([this] { onRuleClicked(); });
    count_ = &page_->part("ruleText").make<RichText>(RichTextOptions{.color = QVColor::ricewhite});
    count_->setName("heroCount");
    count_->setAnchor(anchor::left);
    // Connected only here, because `refresh` writes to `count_`, which exists only on screens with
    // a hero list. The direct call after it fills in the first value.
    draft_->changed.connect(scope(), [this] { refresh(); });
    refresh();
}

void FormationViewBase::createMenuBtn() {
    constexpr float fireInterval = 0.05f, roomForCaption = 25;
    // Only the buttons that the kind lists are wired and shown. The challenge button also gets its
    // fire animation.
    for (const MENU_TAG tag : kind_.buttons) {
        page_->part<QVButton>(partOf(tag))
            .touchMargin(roomForCaption)
            .onClicked([this, tag] { onMenuBtnClk(tag); })
            .setVisible(true);
        if (tag == MENU_TAG::eDekaron)
            page_->part("fire").add(gAnimation->getPlayingAnimation("battle_sword_fire", fireInterval));
    }
}

Node& FormationViewBase::getMenuBtnByTag(MENU_TAG tag) const { return page_->part(partOf(tag)); }

void FormationViewBase::lock() { board_->lock(); }

void FormationViewBase::refresh() {
    const int count = draft_->count(), most = draft_->limit().maxFmtCount;
    // With 3 of 5 heroes placed the 3 is red, and with 5 of 5 it has the colour of the rest. Only
    // the count is coloured, not the limit.
    const Color color = count < most ? QVColor::red : QVColor::ricewhite;
    count_->setMarkup(text::of(_TM("word_playHero").text, ": <font color='", QVColor::convertColor2(color),
                               "'>", count, "</font>/", most));
}

// --- The buttons

/// The dialog with the troops' attributes is one of the city's screens.
void FormationViewBase::onRuleClicked() {
    if (gSceneMgr->getScene().getSceneId() != SceneId::CityScene) return showPlainRules();
    SHOW_FORMATION_RULE_VIEW show{.type = kind_.proxy};
    for (const std::string& rule : kind_.rules) show.text.push_back(_TM(rule).text);
    _GSN(show);
}

void FormationViewBase::showPlainRules() {
    RulesOptions rules{.textType = RulesTextType::eHtml};
    for (const std::string& rule : kind_.rules) rules.data.emplace_back(_TM(rule));
    showRules(std::move(rules));
}

void FormationViewBase::onMenuBtnClk(MENU_TAG tag) {
    // No hero is named here, unlike a tap on the board, which passes the tapped one. Adjusting and
    // saving make their own checks for an empty formation, so the check below is for the battle
    // alone.
    if (tag == MENU_TAG::eAdjust) return adjust({});
    if (tag == MENU_TAG::ePreservation) return save();
    if (draft_->count() == 0) return showMsg("formation_tips1");
    onClickedDekaronMenu();
}

void FormationViewBase::adjust(std::optional<std::string> hero) {
    if (draft_->count() == 0) return showMsg("Expedition_tips14");
    endWith(scope(),
            gSceneMgr->getScene().openViewEx(HeroInBattleInfo{.draft = draft_, .idu = std::move(hero)}));
}

void FormationViewBase::onClickedDekaronMenu() {
    // Arenas have a key of their own, so switching the warning off for one group leaves it on for
    // the other. A full formation or a switched-off warning goes to battle at once.
    const char* key =
        kind_.isArenaFormation() ? "format_hero_lack_prompt_key_arena" : "format_hero_lack_prompt_key";
    if (draft_->isFmtMaxMatch() || gPromptMarks->isDoNotPrompt(key)) return goToBattle();
    const auto answered = [toBattle =
                               Scoped<>(scope(), [this] { goToBattle(); })](const MsgBoxAnswer& answer) {
        // The battle is started before the prompt is closed, and any other answer only closes it.
        if (answer.confirmed) toBattle();
        answer.close();
    };
    endWith(scope(), gSceneMgr->getScene().openViewEx(LackHeroPop{.prompt_key = key, .callback = answered}));
}

// --- Switching, saving and fighting

void FormationViewBase::changeFormation(int form) {
    const auto load = [this, form](const FormationStore& store) {
        draft_->load(form, store.orderOf(form), gFormationMgr->getHeroDataByFType(kind_),
                     gFormationMgr->getSoldierSupply());
    };
    gFormationMgr->requestFormationView(kind_.proxy, {scope(), load});
}

void FormationViewBase::save() {
    // The unchanged case comes first, so an empty draft without changes stays silent. A draft that
    // was emptied by the player shows the hint and isn't sent.
    if (!draft_->isChanged()) return;
    if (draft_->count() == 0) return showMsg("formation_tips1");
    gFormationMgr->requestSetFormation(draft_->kind(), draft_->lineUp());
}

void FormationViewBase::showSaveFormationPopDialog(std::function<void()> goOn) {
    if (!kind_.asksToSave || !draft_->isChanged()) return goOn();
    // The newest wish replaces the older one. If a tab is tapped and then the return button while
    // the prompt is open, only the closing is carried out, and no second prompt appears.
    if (std::exchange(afterPrompt_, std::move(goOn))) return;  // the prompt is open already
    QVMsgBox* prompt = createMsgBox(scope(), {.text = "formation_tips2"}, [this](const MsgBoxAnswer& answer) {
        save();
        answer.close();
    });
    const auto settled = [this] {
        // The wish is taken out before it runs, so it can raise a new prompt and store the next
        // wish without being mistaken for an open one.
        if (const auto next = std::exchange(afterPrompt_, nullptr)) next();
    };
    // The wish hangs on the prompt's closing and not on the answer, and waits one frame more.
    prompt->closed.connect(scope(), [this, settled] { after(0, settled); });
}

void FormationViewBase::onClose() {
    // The qualified call goes to the panel's own closing. A plain `onClose` would end up here
    // again and ask anew.
    showSaveFormationPopDialog([this] { QVPanelBase::onClose(); });
}

// The change is read at the time of the call, so a battle start must ask for it before the draft
// is marked as saved.
std::optional<std::string> FormationViewBase::changedFormJson() const {
    return draft_->isChanged() ? std::optional(draft_->lineUp().formJson()) : std::nullopt;
}

Scoped<bool> FormationViewBase::whenAccepted() const {
    if (!draft_->isChanged()) return {};
    // The listener belongs to the manager and not to this screen, which may be gone when the
    // server answers. `mirrorOf` is called now, with the line-up that goes into battle, and its
    // result runs only on acceptance.
    return {gFormationMgr->scope(),
            [mirror = gFormationMgr->mirrorOf(draft_->kind(), draft_->lineUp())](bool isAccepted) {
                if (isAccepted) mirror();
            }};
}
