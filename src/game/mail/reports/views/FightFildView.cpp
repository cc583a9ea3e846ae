/*
 * Shows a lost attack of which no full battle report exists, just the place, the message, the time
 * and a few losses. showFrame() sets the fixed captions, and show() adds what depends on the mail.
 */
#include "core/language/LangManager.h"
#include "game/mail/MailMessages.h"
#include "game/mail/MailTexts.h"
#include "game/mail/views/MailReader.h"
#include "ui/screens/Mediator.h"

namespace {

/// An attack that has failed so badly that only its losses are known.
class FightFildView : public MailReader<SHOW_BATTLE_FIGHTFILDVIEW> {
public:
    FightFildView() : MailReader({.layout = "FightFildNode.layout", .closesOutside = false}) {}

private:
    void showFrame() override {
        for (const auto& [label, caption] :
             {std::pair("label4", "mail_function_120"), std::pair("label5", "mail_function_73"),
              std::pair("label6", "word_injured"), std::pair("label7", "word_death")})
            setText(label, _TC(caption));
    }

    void show(const AM_ReadDataStruct& mail) override {
        setText("coordinateLb", sentText(mail.mssKey));
        setText("resourceLb", translatedText(mail.msgKey));
        setText("timeLb", mailTime(mail.time));
        // Without losses the texts above still stand and the number labels are left untouched.
        if (!mail.BattleFildKey) return;
        const ReportLosses& losses = *mail.BattleFildKey;
        // The strength is held as a positive loss and negated for display: 500 is shown as -500,
        // while 0 stays 0 without a sign.
        setText("TextLabel1", Finished{text::of(-losses.destrength)});
        setText("TextLabel2", Finished{text::of(losses.dead)});
        setText("TextLabel3", Finished{text::of(losses.hurt)});
        setText("TextLabel4", Finished{text::of(losses.dead)});
    }
};

const ScreenRow<Mediator<FightFildView, void, REFRESH_MAIL>> row{
    ScreenTable::Common, 27, {{.type = MailType::Report, .smallType = 3, .id = "r5"}}};

}  // namespace
