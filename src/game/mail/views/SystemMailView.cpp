/*
 * Shows a system mail as a body of text, followed by a gift or accompanied by a button for a
 * guild, but not by both. The sub-kind, the guild id and the reward list together decide which of
 * these appear and where the texts go. Claiming a gift and asking for the guild only send
 * requests; neither changes the page by itself.
 */
#include "core/language/LangManager.h"
#include "engine/text/RichText.h"
#include "engine/widgets/ListView.h"
#include "game/guild/HGuildProxy.h"
#include "game/mail/HEmailCommand.h"
#include "game/mail/MailMessages.h"
#include "game/mail/MailTexts.h"
#include "game/mail/views/MailParts.h"
#include "game/mail/views/MailReader.h"
#include "net/ProxyManager.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

/// Sub-kinds of system mails.
enum SystemMail { Plain = 0, GuildNotice = 23, ServerGift = 10000 };

/// A mail of the game itself, perhaps with a gift or with the way to a guild.
class SystemMailView : public MailReader<SHOW_SYSTEMMAILVIEW> {
public:
    SystemMailView() : MailReader({.layout = "systemNode.layout"}) {}

private:
    // The button is hidden with each new page, and `show()` reveals it for a guild notice only.
    void showFrame() override { page().part("btnGuild").setVisible(false); }

    void show(const AM_ReadDataStruct& mail) override {
        const std::string guild = mail.param["gid"].text();
        // Sub-kind 23 alone isn't enough. Without a guild id the mail is treated like any other,
        // and with rewards it counts as a prize.
        const bool isGuildNotice = mail.smallType == GuildNotice && !guild.empty();
        // A guild notice shows no gift, even if it has a reward list.
        const bool hasGift = mail.rewardList && !isGuildNotice;
        // Other gifts than these tell below what they are for, and their title stands in the body.
        const bool isPrize = hasGift && mail.smallType != Plain && mail.smallType != ServerGift;

        const std::string title = mailMarkup(withLastArgument(mail.msgKey));
        setText("time", mailTime(mail.time));
        addMarkup(page().part("title"), title, 24, QVColor::artgold);
        auto& list = page().part<ListView>("ListView");
        list.addRow(createBody(isPrize ? title : mailMarkup(mail.conKey)));
        if (hasGift)
            list.addRow(createGift(mail, isPrize ? mailMarkup(withFirstArguments(mail.conKey, 1)) : ""));
        if (isGuildNotice) {
            page().part("btnGuild").setVisible(true);
            onButton("btnGuild", [guild] { _GPHP<HGuildProxy>()->requestPublicMsg(guild); });
        }
    }

    static std::unique_ptr<Node> createBody(const std::string& text) {
        constexpr float portrait = 80, least = 80, margin = 50;
        auto row = Layout::load("systemMailBody.layout");
        Node& place = row->part("text");
        const Size size = addMarkup(place, text, 20, QVColor::ricewhite).size();
        // The row has room for the portrait even beside a short text: a text 30 high gives 80 + 50
        // = 130, one of 200 gives 250.
        row->setSize({row->size().width, std::max({size.height, portrait, least}) + margin});
        return row;
    }

    // Needs a mail with a reward list, which `hasGift` has checked before the call.
    std::unique_ptr<Node> createGift(const AM_ReadDataStruct& mail, const std::string& line) const {
        auto gift = Layout::load("achievementMailCell.layout");
        addMarkup(gift->part("text"), line, 20, QVColor::ricewhite);
        Node& place = gift->part("items");
        auto& icons = place.add(
            createRewardIcons(*mail.rewardList, {.gap = 10, .maxWidth = place.size().width, .inList = true}));
        icons.align(anchor::centre, place.size().at(anchor::centre));

        auto& button = gift->part<QVButton>("btnReceive");
        // Any value but 0 means that the gift can still be claimed; 0 greys the button and changes
        // its label.
        const bool waits = mail.isGetReward != 0;
        button.setIsEnabled(waits);
        button.setText(waits ? "word_receive" : "word_aReceive");
        button.onClicked(
            [id = mail.mail, type = mail.type] { _GPHP<HEmailProxy>()->requestGetEmailReward(id, type); });
        return gift;
    }
};

const ScreenRow<Mediator<SystemMailView, void, REFRESH_MAIL>> row{
    ScreenTable::Common, 18, {{.type = MailType::System, .id = "s1"}}};

}  // namespace
