/*
 * Builds the institute's main screen and keeps its bar for the running research up to date.
 * build() wires the buttons once and then asks the server for the technology data; refershUI()
 * fills the bar and lets followResearch count it down. Closing the screen closes the branch trees
 * too.
 */
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "game/hud/HudMessages.h"
#include "game/research/HTechnologyCommand.h"
#include "game/research/TechnologyMgr.h"
#include "game/research/TechnologyTable.h"
#include "game/research/views/ResearchTexts.h"
#include "game/research/views/RunningResearch.h"
#include "game/research/views/TechnologyTree.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

/// The institute: the research that runs, and a button for each branch.
class ResearchInstituteView : public UiScreen<SHOW_RESEARCHINSTITUTEVIEW> {
public:
    /// Fills the bar of the running research.
    void refershUI() override {
        Node& timeNode = page_->part("timeNode");
        // Drops the tick that an earlier refresh left waiting on this node. Otherwise each refresh
        // would add one more countdown beside the old one.
        timeNode.stopAll();
        const std::string id = runningTechnology();
        const bool isKnown = technologies::getConfigById(id);
        page_->part("timeNode.btn").setVisible(isKnown);
        page_->part<Label>("nameLabel")
            .setText(isKnown ? Finished{text::of(_T("Lv_tips").text, TechnologyMgr::ownedLevel(id), " ",
                                                 technologyName(id).text)}
                             : Finished{});
        // The first tick comes during this call, so the bar and the label that replaces it are
        // right at once and not a second later.
        followResearch(timeNode, id, [this, &timeNode](double left) {
            timeNode.setVisible(left > 0);
            page_->part("label").setVisible(left <= 0);
            page_->part<Label>("timeLabel").setText(Finished{getTimeString(left)});
        });
    }

    void removeUI() override {
        _GSN(LORD_SWORD_CHANGE{});
        UiScreen::removeUI();
        // Sent for each branch, whether or not its tree is open.
        for (const Branch& branch : branches) branch.remove();
    }

private:
    void build() override {
        auto& frame = add(Layout::load("zintBigFrame.layout")).part<FrameLayout>("panel");
        frame.title().setText("build_name_B19");
        frame.closeButton().onClicked([] { _GSN(REMOVE_RESEARCHINSTITUTEVIEW{}); });
        page_ = &frame.add(Layout::load("researchInstitute.layout"), 1);
        page_->part<QVButton>("timeNode.btn").onClicked([] {
            // Asked again at the tap, since the research may have ended or changed after the bar
            // was filled.
            if (const std::string id = runningTechnology(); !id.empty()) _GSN(SHOW_TECHNOLOGYVIEW{id});
        });

        for (int slot = 1; slot <= int(std::size(branches)); ++slot)
            page_->part(text::of("locked", slot)).onTap([] { showMsg("word_locked"); });

        // The level 1 row tells which branch the task's technology belongs to. Without such a row
        // no button gets an arrow.
        const TechnologyRow* asked = technologies::getConfigByIdLv(options().techId.value_or(""), 1);
        for (const Branch& branch : branches) {
            // Named after the enum value, not the place in the table: Economics comes first there
            // but uses "branch2".
            const std::string name = text::of("branch", int(branch.type));
            auto& button = page_->part<QVButton>(name);
            button.onClicked([this, &branch] { branch.show(options()); });
            page_->part<Label>(name + ".caption").setText(branch.title);
            if (asked && asked->type == branch.type) addTaskArrow(*button.parent(), button.position());
        }
        page_->part("lockedSlots").onTap([] { showMsg("word_notOpen"); });
        // Requested last, when page_ is set and its parts are wired.
        _GPHP<HTechnologyProxy>()->requestAllTechnologyData();
    }

    // Set in build(), so refershUI() must not run before it. The node tree owns the layout.
    Layout* page_ = nullptr;
};

const ScreenRow<Mediator<ResearchInstituteView, REMOVE_RESEARCHINSTITUTEVIEW, UPDATE_RESEARCHINSTITUTEVIEW>>
    row{ScreenTable::Common, 90, {{"TCM2"}}};

}  // namespace
