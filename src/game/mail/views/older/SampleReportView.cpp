/*
 * Builds a sample report out of fixed data. A scouting gets a layout of its own with target,
 * stores and heroes; the other kinds share one top and add an entry for each load. The view
 * registered here loads a mail page, sets the scouting titles and hands the page's list to
 * addSampleReport(), which other drafts can call as well.
 */
#include "core/language/LangManager.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/mail/older/OlderMailMessages.h"
#include "game/mail/reports/views/ReportParts.h"
#include "game/mail/views/older/SampleFrame.h"
#include "game/mail/views/older/SampleReports.h"
#include "ui/screens/Views.h"
#include "ui/widgets/Portraits.h"

namespace {

void addScouting(ListView& list) {
    const SampleScouting report = sampleScouting();
    auto target = Layout::load("sampleScouting.layout");
    target->part("portrait").add(newHeroImg("", ""));
    target->part<Label>("name").setText(report.name);
    target->part<Label>("pos").setText(report.place);
    list.addRow(std::move(target));

    list.addRow(createHeading("mail_function_137"));
    list.addRow(createStores(report.stores));
    list.addRow(createHeading("mail_function_138", Finished{text::of(report.heroes.size())}));
    ReportHeroes heroes;
    // The sample holds only ids, so each hero is given the same level 50 and five stars.
    for (const std::string& id : report.heroes) heroes.push_back({id, {.lv = 50, .star = 5}});
    list.addRow(createHeroRow(heroes));
    for (const char* title : {"mail_function_139", "mail_function_140"}) list.addRow(createHeading(title));
}

/// A report as it was once drafted. It shows a scouting.
class BattleReportMainView : public SampleFrame {
    void createBase() override {
        Layout& page = load("systemMailNode.layout");
        page.part<Label>("labelTitle").setText("mail_sample_scouting");
        page.part<Label>("topLabel").setText("mail_sample_scouting");
        page.part<Sprite>("titlePic").setPicture("mail_observation_icon.png");
        // No request goes out: a tap only makes the star visible.
        page.part<QVButton>("collectBtn").onClicked([&page] { page.part("star").setVisible(true); });
        addSampleReport(page.part<ListView>("ListView"), SampleReportKind::Scouting);
    }
};

const ViewRow<BattleReportMainView> row{"app.mail.view.BattleReport.BattleReportMainView", SampleReport{}};

}  // namespace

void addSampleReport(ListView& list, SampleReportKind kind) {
    // A scouting leaves before the common top is loaded, because its own layout takes that place,
    // and sampleLoads() isn't asked for it.
    if (kind == SampleReportKind::Scouting) return addScouting(list);
    list.addRow(Layout::load("sampleReportTop.layout"));
    for (const ReportEntry& entry : sampleLoads(kind)) list.addRow(createReportEntry(entry));
}
