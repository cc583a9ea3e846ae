#pragma once

#include "base/Scoped.h"
#include "game/formation/FormationDraft.h"
#include "ui/dialogs/QVPanelBase.h"

class FormationBoard;
class HeroList;
class Layout;
class RichText;

/// The base of every formation editor. It fetches the store of its kind, loads the draft, and builds grid,
/// hero list, rule line and buttons. A derived screen gives its row and overrides only what differs:
///
///     TowerFormationView() : FormationViewBase(formationKind(FORMATION_TYPE::eDungeonDnfPre)) {}
///     void goToBattle() override {
///         gBattleMgr->startBattleToServer({.form = draft().sentForm(), .form_json = changedFormJson()},
///                                         whenAccepted());
///     }
///
/// It sends no `EnterView`; a screen for which the tutorial waits calls `tellEntered` in `onBuilt`.
class FormationViewBase : public QVPanelBase {
public:
    /// Offers to save a change first, where the kind asks for that.
    void onClose() override;

protected:
    /// With another screen's draft it fetches nothing and edits that one.
    explicit FormationViewBase(FormationKind kind, std::shared_ptr<FormationDraft> lent = {});

    // --- What a derived screen may change
    /// Asked once. Usually it follows from the lord's and the VIP level.
    virtual FormationLimit limit() const;
    /// The store has arrived and the editor stands: the moment to add parts. Runs once.
    virtual void onBuilt() {}
    /// Asked once a touch, so a refusal may show a prompt.
    virtual bool mayPickUp(const HeroRecord&) { return true; }
    virtual void onRuleClicked();
    /// The check before a battle, with at least one hero placed. Usually it warns of free places.
    virtual void onClickedDekaronMenu();
    virtual void goToBattle() {}
    /// Background and return button. An override calls it first.
    void createBase() override;
    /// Asks for the store. An override that prepares the store calls it last.
    void onEnter() override;

    // --- What it works with
    const FormationKind& kind() const { return kind_; }
    Layout& page() const { return *page_; }
    FormationDraft& draft() const { return *draft_; }
    /// For the screens to which it is lent.
    const std::shared_ptr<FormationDraft>& sharedDraft() const { return draft_; }
    Node& getMenuBtnByTag(MENU_TAG tag) const;
    /// From `onBuilt` on: no hero can be moved or tapped any more.
    void lock();

    /// Shows another formation of the store, and drops every change.
    void changeFormation(int form);
    /// Does nothing without a change.
    void save();
    /// Goes on at once when there is nothing to save, else a frame after the prompt has closed.
    void showSaveFormationPopDialog(std::function<void()> goOn);

    /// The `form_json` of a battle start: nothing when the stored formation fights.
    std::optional<std::string> changedFormJson() const;
    /// The listener for a battle start. If the server accepts it, a change counts as saved; if not, the
    /// screen stays as it is.
    Scoped<bool> whenAccepted() const;

private:
    void build();
    void createHerosList();
    void createMenuBtn();
    void refresh();
    void adjust(std::optional<std::string> hero);
    void onMenuBtnClk(MENU_TAG tag);

    FormationKind kind_;
    std::shared_ptr<FormationDraft> draft_;
    const bool isLent_;
    Layout* page_ = nullptr;
    HeroList* list_ = nullptr;
    RichText* count_ = nullptr;
    FormationBoard* board_ = nullptr;
    std::function<void()> afterPrompt_;  ///< set while the save prompt is open
};
