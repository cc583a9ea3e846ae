/*
 * Shows a transport report as a paged list with one entry for each element of transKey. show()
 * fills the caption and time, then hands fillByPages a callback that turns a transport into a
 * ReportEntry through entryOf() and that into a row.
 */
#include "core/language/LangManager.h"
#include "game/mail/MailMessages.h"
#include "game/mail/MailTexts.h"
#include "game/mail/views/MailParts.h"
#include "game/mail/views/MailReader.h"
#include "ui/screens/Mediator.h"

namespace {

// A sender's name, when present, takes precedence over Ttwo_to_name and also picks the caption. A
// sender that is present but empty leaves the entry without a title, even if Ttwo_to_name is
// filled.
ReportEntry entryOf(const TransportReport& transport) {
    ReportEntry entry{.pos = transport.pos, .time = transport.Tone_date, .items = transport.Olist};
    const std::string partner = transport.Tone_from_name.value_or(transport.Ttwo_to_name);
    if (!partner.empty())
        entry.title = _T(transport.Tone_from_name ? "mail_function_170" : "mail_function_64", partner);
    return entry;
}

/// The goods that the player has sent to others or got from them.
class BattleTransportView : public MailReader<SHOW_BATTLE_TRANSPORTVIEW> {
public:
    BattleTransportView()
        : MailReader({.layout = "BattleTransportViewNode.layout", .waitsForAnswer = true}) {}

private:
    void show(const AM_ReadDataStruct& mail) override {
        setText("resourceLb", "mail_function_63");
        setText("TimeLabel", mailTime(mail.time));
        // The callback holds its own copy of transKey, so it can still build rows after show() has
        // returned and the mail reference is gone.
        fillByPages(page().part<LongList>("ListView"), int(mail.transKey.size()),
                    [transports = mail.transKey](int index) {
                        return createReportEntry(entryOf(transports[std::size_t(index)]));
                    });
    }
};

const ScreenRow<Mediator<BattleTransportView, void, REFRESH_MAIL>> row{
    ScreenTable::Common, 24, {{.type = MailType::Report, .smallType = 9, .id = "r13"}}};

}  // namespace
