/*
 * Shows the report of a hunt: the texts of the mail, then a list with the reward, the hero and the
 * fight itself. show() adds the rows in that order under a heading for each part, and
 * createFight() builds the last one from a layout with the lord and the monster. If the mail has
 * no CreepKey, the list gets no rows.
 */
#include "core/language/LangManager.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "engine/widgets/ListView.h"
#include "game/mail/MailMessages.h"
#include "game/mail/MailTexts.h"
#include "game/mail/reports/views/ReportParts.h"
#include "game/mail/views/MailParts.h"
#include "game/mail/views/MailReader.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/Portraits.h"

namespace {

/// A fight with a monster of the map.
class MonsterView : public MailReader<SHOW_MONSTERVIEW> {
public:
    MonsterView() : MailReader({.layout = "MonsterSkillNode.layout", .closesOutside = false}) {}

private:
    void show(const AM_ReadDataStruct& mail) override {
        const Finished presentation = sentText(mail.mssKey);
        setText("presentationLb", presentation);
        // Uses the same finished sentence as the label, so that the tap leads to the place named
        // in it.
        leadTo(page().part("presentationLb"), placeIn(presentation));
        // The message passes through withFirstArguments() with a count of 2 before it is
        // translated, unlike the texts of the other battle reports.
        setText("resourceLb", translatedText(withFirstArguments(mail.msgKey, 2)));
        setText("TimeLabel", mailTime(entry().time));
        if (!mail.CreepKey) return;

        const HuntReport& hunt = *mail.CreepKey;
        auto& list = page().part<ListView>("ListView");
        list.addRow(createHeading("mail_function_68"));
        addItemRows(list, hunt.reward);
        list.addRow(createHeading("Maincity_53"));
        list.addRow(createHeroRow(hunt.hero));
        list.addRow(createHeading("mail_function_242"));
        list.addRow(createFight(hunt));
    }

    static std::unique_ptr<Node> createFight(const HuntReport& hunt) {
        auto panel = Layout::load("monsterFight.layout");
        // Hides the reader's setText() on purpose of scope: the labels here lie in the panel,
        // which is not yet part of the page, and a static method has no page to reach.
        const auto setText = [&panel](const char* label, const Words& text) {
            panel->part<Label>(label).setText(text);
        };
        const HuntReport::Monster& monster = hunt.boss;
        panel->part("lord").add(newHeroImg("", hunt.lord.head));
        setText("Text_11", _T("mail_function_379", hunt.lord.atk_num));
        setText("Text_12", _T("mail_function_380", hunt.lord.real_num));
        // The id yields both the picture and the name: 3 gives BS_3_80_80.png here and the text
        // key monster_3 below. A new monster needs both.
        panel->part<Sprite>("monster").setPicture(text::of("BS_", monster.id, "_80_80.png"));
        setText("Textlabel4", _T(text::of("monster_", monster.id)));
        setText("Text_2", Finished{text::of(_T("Lv_tips"), monster.lv)});
        setText("outputLb", Finished{text::of(monster.rate, "%")});
        // The minus sign is put in front as text, so de_rate is expected to be positive: 12 is
        // shown as -12%.
        setText("Text1", Finished{text::of("-", monster.de_rate, "%")});
        panel->part<Bar>("bar").setShare(float(monster.rate / 100));
        return panel;
    }
};

const ScreenRow<Mediator<MonsterView, void, REFRESH_MAIL>> row{
    ScreenTable::Common, 29, {{.type = MailType::Report, .smallType = 2, .id = "r6", .time = 1.5e9}}};

}  // namespace
