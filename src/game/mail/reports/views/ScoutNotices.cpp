// Short notices: somebody has scouted the player, or the player's own scouts have failed.

#include "engine/nodes/Node.h"
#include "game/guild/GuildLooks.h"
#include "game/mail/MailMessages.h"
#include "game/mail/MailTexts.h"
#include "game/mail/reports/views/ReportParts.h"
#include "game/mail/views/MailReader.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/Portraits.h"

namespace {

template <class Show>
class ScoutNotice : public MailReader<Show> {
protected:
    using MailReader<Show>::MailReader;

    void show(const AM_ReadDataStruct& mail) override {
        this->setText("coordinateLb", translatedText(withLastArgument(mail.mssKey)));
        this->setText("crimesLb", translatedText(withLastArgument(mail.msgKey)));
        this->setText("timeLb", mailTime(mail.time));
    }
};

class InvestigatedView : public ScoutNotice<SHOW_BATTLE_INVESTIGATEDVIEW> {
public:
    InvestigatedView()
        : ScoutNotice({.layout = "BattleInvestigatedViewNode.layout", .closesOutside = false}) {}

private:
    void show(const AM_ReadDataStruct& mail) override {
        ScoutNotice::show(mail);
        if (!mail.invesKey) return;
        const ReportLord& scout = mail.invesKey->lord;
        setText("nestLb", Finished{withGuildTag(scout.g_shortname, scout.name)});
        Node& portrait = page().part("Image_32").add(newHeroImg(scout.img, scout.head));
        if (const auto inspect = wayToLord(scout.uidk)) portrait.onTap(inspect);
    }
};

class InvestigateFildView : public ScoutNotice<SHOW_BATTLE_INVESTIGATEFILDVIEW> {
public:
    InvestigateFildView() : ScoutNotice({.layout = "BattleInvestigateFildViewNode.layout"}) {}
};

const ScreenRow<Mediator<InvestigatedView, void, REFRESH_MAIL>> scouted{
    ScreenTable::Common, 22, {{.type = MailType::Report, .smallType = 10, .id = "r10"}}};
const ScreenRow<Mediator<InvestigateFildView, void, REFRESH_MAIL>> failed{
    ScreenTable::Common, 23, {{.type = MailType::Report, .smallType = 11, .id = "r11"}}};

}  // namespace
