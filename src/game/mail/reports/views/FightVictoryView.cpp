/*
 * Builds the main report of a battle as rows of one list. show() writes the texts above the list,
 * then addResult() adds the banner and the spoils, and addSides() adds the two lords and pairs of
 * cards that compare them. The row added last holds the button that opens the detailed view with
 * the same mail. Without battleReportContent just the texts appear.
 */
#include "core/language/LangManager.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/guild/GuildLooks.h"
#include "game/mail/MailMessages.h"
#include "game/mail/MailTexts.h"
#include "game/mail/reports/ReportMessages.h"
#include "game/mail/reports/views/ReportParts.h"
#include "game/mail/views/MailParts.h"
#include "game/mail/views/MailReader.h"
#include "game/world/kingdom/KingdomTitles.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

namespace {

/// The report of a battle between two sides.
class FightVictoryView : public MailReader<SHOW_BATTLE_FIGHTVICTORYVIEW> {
public:
    FightVictoryView() : MailReader({.layout = "FightReportNode.layout"}) {}

private:
    // The time comes from entry() and not from the mail, so this needs nothing of what show()
    // receives.
    void showFrame() override { setText("dataLb", mailTime(entry().time)); }

    void show(const AM_ReadDataStruct& mail) override {
        const Finished presentation = sentText(mail.mssKey);
        setText("presentationLb", presentation);
        // The target is read out of the finished sentence, so the place that a tap leads to is the
        // one the player reads there.
        leadTo(page().part("presentationLb"), placeIn(presentation));
        setText("resourceLb", translatedText(mail.msgKey));
        if (!mail.battleReportContent) return;

        auto& list = page().part<ListView>("ListView");
        addResult(list, mail);
        addSides(list, mail);
        // Rows are counted from 1 here, so rowCount() is the last row. It has to be the one with
        // btnDetail, which addSides() adds at its end; a row added after it would break this
        // lookup.
        auto& button = list.row(list.rowCount());
        // The mail is copied into the handler, since the tap comes long after show() has returned.
        dynamic_cast<Layout&>(button).part<QVButton>("btnDetail").onClicked([mail] {
            _GSN(SHOW_BATTLE_FIGHTDETAILVIEW{mail});
        });
    }

    // Adds the banner, the line about a capture if there is one, and then the spoils. Items take
    // precedence; without them a won fight against a nest (win is 1) gets a line of text under the
    // same heading. In other cases no heading is added, so none stands without content.
    static void addResult(ListView& list, const AM_ReadDataStruct& mail) {
        const BattleReport::Basic& battle = mail.battleReportContent->basicData;
        const BattleOutcome outcome = outcomeOf(battle);
        auto banner = Layout::load("reportBanner.layout");
        banner->part<Label>("outcome").setText(outcome.title);
        list.addRow(std::move(banner));
        if (const auto capture = captureLine(mail)) list.addRow(createTextRow(*capture));
        if (battle.item && !battle.item->empty()) {
            list.addRow(createHeading(outcome.result));
            addItemRows(list, *battle.item);
        } else if (isAgainstNest(mail) && battle.win == 1) {
            list.addRow(createHeading(outcome.result));
            list.addRow(createTextRow("Maincity_1_9"));
        }
    }

    static void addSides(ListView& list, const AM_ReadDataStruct& mail) {
        // The order of detailData decides the roles: the first side is the attacker, the second
        // the defender.
        const auto& [attacker, defender] = mail.battleReportContent->detailData;
        const auto lordCard = [](const BattleSide& side) {
            return ReportCard{"mail_function_236",
                              {{side.lord.on.truth() ? "mail_function_237" : "mail_function_238", {}}}};
        };
        list.addRow(createCards(lordCard(attacker), lordCard(defender)));

        auto sides = Layout::load("reportSides.layout");
        sides->part("attacker").add(createSide(attacker, false, isAgainstNest(mail)));
        sides->part("defender").add(createSide(defender, true, isAgainstNest(mail)));
        list.addRow(std::move(sides));

        list.addRow(createCards(troopCard(attacker), troopCard(defender)));
        // One side with traps is enough for both cards, since createCards() always sets two side
        // by side. The row is left out when neither side has any.
        if (attacker.total_trap || defender.total_trap)
            list.addRow(createCards(trapCard(attacker), trapCard(defender)));
        list.addRow(createCards(wallCard(attacker, false), wallCard(defender, true)));
        list.addRow(createCards(buffCard(attacker, false), buffCard(defender, true)));
        // Has to remain the last row, because show() looks for the detail button there.
        list.addRow(Layout::load("reportDetailButton.layout"));
    }

    // Here isNest tells that the battle was against a nest, and it is passed for both cards. Just
    // the defender's card is then the nest's own, which is why isNestsCard joins both flags: that
    // card is never marked as the player's own and shows the level behind the name instead of a
    // guild tag.
    static std::unique_ptr<Layout> createSide(const BattleSide& side, bool isDefender, bool isNest) {
        const ReportLord& lord = side.lord;
        auto card = Layout::load(isDefender ? "FightReportDefenderCell.layout" : "FightReportCell.layout");
        const bool isNestsCard = isNest && isDefender;
        card->part<Label>("role").setText(
            sideTitle(isDefender ? "mail_function_71" : "mail_function_70", isOwn(side) && !isNestsCard));
        card->part<Label>("name").setText(isNestsCard
                                              ? Finished{lord.name + _T("queue_info_5", lord.lv, "").text}
                                              : Finished{withGuildTag(lord.g_shortname, lord.name)});
        const Finished place = placeText(lord.k, lord.x, lord.y);
        addLink(card->part("place"), place, wayTo(placeIn(place)));

        // Hidden on both cards in a fight against a nest, the attacker's too. The labels inside
        // are filled regardless.
        card->part("playerNode").setVisible(!isNest);
        card->part<Label>("playerNode.lv").setText(Finished{text::of(_TC("word_lordGrade1"), " ", lord.lv)});
        card->part<Label>("playerNode.vip").setText(Finished{text::of(_T("word_VIP"), " ", lord.vip)});
        Node& portrait = card->part("portrait");
        // The id is checked as well because it is dereferenced to look up the lair. The attacker
        // of a nest, having no id, falls through to the usual lord portrait.
        if (isNest && lord.id)
            portrait.make<Sprite>(text::of("avatar_", lairs[*lord.id].hero_head, ".png"));
        else
            portrait.add(newHeroImg(lord.img, lord.head));
        // The picture was added just above, so the last child is the one to tap. Nothing may be
        // added to the portrait in between. A lord with an empty uidk gets no handler.
        if (const auto inspect = wayToLord(lord.uidk); inspect && !isNest)
            portrait.children().back()->onTap(inspect);
        return card;
    }
};

const ScreenRow<Mediator<FightVictoryView, void, REFRESH_MAIL>> row{
    ScreenTable::Common, 28, {{.type = MailType::Report, .smallType = 1, .id = "r1", .time = 1.5e9}}};

}  // namespace
