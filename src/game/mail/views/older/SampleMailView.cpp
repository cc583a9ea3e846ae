/*
 * Shows a notice that sampleNotice supplies for a variant, without asking a mail manager.
 * createBase goes through the record and adds rows to one list in a fixed order: message, caption
 * with its lines, skills, goods and stages. What the record leaves empty adds no row. The two
 * buttons reach no server; they write to the log, and one of them also shows the star.
 */
#include "base/Log.h"
#include "core/language/LangManager.h"
#include "engine/layout/LayoutBox.h"
#include "engine/widgets/ListView.h"
#include "game/lord/UserLordMgr.h"
#include "game/mail/older/OlderMailMessages.h"
#include "game/mail/reports/views/ReportParts.h"
#include "game/mail/views/older/SampleFrame.h"
#include "game/mail/views/older/SampleMails.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/Views.h"
#include "ui/widgets/Portraits.h"

namespace {

/// A notice of the game as it was once drafted.
class SampleMailView : public SampleFrame {
public:
    // Fetched here so that the record is complete before createBase reads it. A variant that
    // sampleNotice does not know gives its default notice.
    explicit SampleMailView(const SampleMail& mail) : notice_(sampleNotice(mail.variant)) {}

private:
    void createBase() override {
        Layout& page = load("systemMailNode.layout");
        page.part<Label>("labelTitle").setText(notice_.title);
        page.part<Label>("topLabel").setText("mail_sample_title");
        page.part<QVButton>("delBtn").onClicked([] { log::info("a sample is not deleted"); });
        // The page was added to this dialog by load, and the button lies on that page, so the
        // reference holds whenever it is tapped.
        page.part<QVButton>("collectBtn").onClicked([&page] {
            log::info("a sample is no favourite");
            page.part("star").setVisible(true);
        });

        auto& list = page.part<ListView>("ListView");
        list.addRow(createMessage());
        // Parts are tested one by one. Variant 4 has only a title and a message and so ends up
        // with a single row; variant 3 goes on from the message straight to its stages.
        if (notice_.caption) list.addRow(createHeading(notice_.caption));
        for (const ReportLine& line : notice_.lines) list.addRow(createValueRow(line.caption, line.value));
        if (!notice_.skills.empty()) list.addRow(createSkills());
        for (const auto& [code, count] : notice_.goods) list.addRow(createGoods(code, count));
        for (const SampleNotice::Stage& stage : notice_.stages) {
            // The total of the stage is put into the heading's second text, and its rewards follow
            // as rows of their own before the next stage begins.
            list.addRow(createHeading(stage.title, _T("mail_sample_points", stage.total)));
            addItemRows(list, stage.rewards);
        }
    }

    std::unique_ptr<Node> createMessage() const {
        auto row = Layout::load("sampleMessage.layout");
        // A notice about equipment, such as variant 1, shows that item's icon. The others show the
        // player's own portrait from lordInfo.
        if (notice_.equipment.empty())
            row->part("portrait").add(newHeroImg(lordInfo()["img"].text(), lordInfo()["head"].text()));
        else
            row->part("portrait").add(createIcon({.id = notice_.equipment}));
        addMarkup(row->part("text"), gLanguage->getMarkup(notice_.message), 20, QVColor::ricewhite);
        return row;
    }

    static std::unique_ptr<Node> createGoods(const std::string& code, double count) {
        auto line = Layout::load("itemCell.layout");
        line->part("icon").add(createIcon({.id = code}, {.size = 60, .skipEvent = true}));
        // "D" has a name of its own. Other codes are turned into a language key, so "SPD1" is
        // looked up as "item_name_SPD1".
        line->part<Label>("name").setText(code == "D" ? "mail_sample_diamonds"
                                                      : Words::key("item_name_" + code));
        line->part<Label>("count").setText(Finished{text::of(count)});
        return line;
    }

    std::unique_ptr<Node> createSkills() const {
        // One figure for all skills: the record holds only their ids, and each cell shows "5%".
        constexpr int share = 5;  // per cent
        auto row = std::make_unique<LayoutBox>(LayoutBoxOptions{.gap = 20});
        for (const std::string& skill : notice_.skills) {
            auto& cell = row->add(Layout::load("sampleSkill.layout"));
            cell.part("icon").add(createIcon(SkillIconData{.id = skill}, {.size = 70}));
            cell.part<Label>("share").setText(Finished{text::of(share, "%")});
        }
        // Comes after the last cell, because the box can only place the cells it already holds.
        // The finished row then goes into the list.
        row->layOut();
        return row;
    }

    const SampleNotice notice_;
};

const ViewRow<SampleMailView> row{"app.mail.view.SystemMailView", SampleMail{}};

}  // namespace
