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

// Fills what both notices have in common, so both layouts need these three labels. The two
// messages go through withLastArgument() before they are translated.
void showTexts(const Layout& page, const AM_ReadDataStruct& mail) {
    page.part<Label>("coordinateLb").setText(translatedText(withLastArgument(mail.mssKey)));
    page.part<Label>("crimesLb").setText(translatedText(withLastArgument(mail.msgKey)));
    page.part<Label>("timeLb").setText(mailTime(mail.time));
}

// Tells the player who has scouted them. Beyond the shared texts it shows the scout's name with
// the guild tag and a portrait.
class InvestigatedView : public MailReader<SHOW_BATTLE_INVESTIGATEDVIEW> {
public:
    InvestigatedView()
        : MailReader({.layout = "BattleInvestigatedViewNode.layout", .closesOutside = false}) {}

private:
    void show(const AM_ReadDataStruct& mail) override {
        showTexts(page(), mail);
        // Without details of the scout the texts stay, and the name and portrait are left as the
        // layout has them.
        if (!mail.invesKey) return;
        const ReportLord& scout = mail.invesKey->lord;
        setText("nestLb", Finished{withGuildTag(scout.g_shortname, scout.name)});
        // add() gives back the new picture, so the tap below belongs to the portrait and not to
        // the frame Image_32 around it.
        Node& portrait = page().part("Image_32").add(newHeroImg(scout.img, scout.head));
        if (const auto inspect = wayToLord(scout.uidk)) portrait.onTap(inspect);
    }
};

// The notice of failed scouting needs nothing but the shared texts, so a change to showTexts()
// changes all that it fills in.
class InvestigateFildView : public MailReader<SHOW_BATTLE_INVESTIGATEFILDVIEW> {
public:
    InvestigateFildView() : MailReader({.layout = "BattleInvestigateFildViewNode.layout"}) {}

private:
    void show(const AM_ReadDataStruct& mail) override { showTexts(page(), mail); }
};

// Both notices are reports and differ in smallType: 10 is handled by this view and 11 by the one
// below.
const ScreenRow<Mediator<InvestigatedView, void, REFRESH_MAIL>> scouted{
    ScreenTable::Common, 22, {{.type = MailType::Report, .smallType = 10, .id = "r10"}}};
const ScreenRow<Mediator<InvestigateFildView, void, REFRESH_MAIL>> failed{
    ScreenTable::Common, 23, {{.type = MailType::Report, .smallType = 11, .id = "r11"}}};

}  // namespace
