/*
 * Shows the mail about gathered resources: the heading texts, the time and a long list with one
 * entry for each load. `show` fills the page from the mail, and `entryOf` turns each load into the
 * form that the list's entries take. The row at the end enters the screen in the table under its
 * kind of report.
 */
#include "core/language/LangManager.h"
#include "game/mail/MailMessages.h"
#include "game/mail/MailTexts.h"
#include "game/mail/views/MailParts.h"
#include "game/mail/views/MailReader.h"
#include "ui/screens/Mediator.h"

namespace {

ReportEntry entryOf(const GatheringReport& load) {
    const Finished field = _T("res_point_" + load.oneResourceId);
    return {.title = Finished{text::of(field, " ", _T("Lv_tips"), load.oneResourceLv)},
            .pos = load.pos,
            .time = load.oneDate,
            .items = load.oneList};
}

/// What the player's armies have gathered, load by load.
class BattleCollect : public MailReader<SHOW_BATTLE_COLLECTIONVIEW> {
public:
    BattleCollect()
        : MailReader(
              {.layout = "BattleCollectViewNode.layout", .closesOutside = false, .waitsForAnswer = true}) {}

private:
    void show(const AM_ReadDataStruct& mail) override {
        std::vector<std::string> place = mail.mssKey.value;
        // The first argument is itself a text key and is translated before it goes into the
        // sentence. The copy leaves the mail unchanged.
        if (!place.empty()) place[0] = gLanguage->trygetData(place[0]);
        setText("presentationLb", _T_A(mail.mssKey.key, place));
        setText("resourceLb", translatedText(withLastArgument(mail.msgKey)));
        setText("TimeLabel", mailTime(mail.time));
        fillByPages(page().part<LongList>("ListView"), int(mail.collectKey.size()),
                    [loads = mail.collectKey](int index) {
                        return createReportEntry(entryOf(loads[std::size_t(index)]));
                    });
    }
};

const ScreenRow<Mediator<BattleCollect, void, REFRESH_MAIL>> row{
    ScreenTable::Common, 25, {{.type = MailType::Report, .smallType = 8, .id = "r12"}}};

}  // namespace
