/*
 * Registers a reader for system mails of small type 1 and fills its title, time and reward text
 * from the mail.
 */
#include "engine/text/RichText.h"
#include "game/mail/MailMessages.h"
#include "game/mail/MailTexts.h"
#include "game/mail/views/MailParts.h"
#include "game/mail/views/MailReader.h"
#include "ui/screens/Mediator.h"

namespace {

/// Tells of a package that the player has been given.
class SystemRewardView : public MailReader<SHOW_SYSTEMREWARDVIEW> {
public:
    SystemRewardView()
        : MailReader(
              {.layout = "systemRewardNode.layout", .savedLocks = MailReaderOptions::Locks::WhenRead}) {}

private:
    void show(const AM_ReadDataStruct& mail) override {
        // Goes through mailMarkup with the result of withLastArgument on msgKey and becomes a
        // markup node inside "title"; the other two fields are set as text by name.
        addMarkup(page().part("title"), mailMarkup(withLastArgument(mail.msgKey)), 24, QVColor::artgold);
        setText("time", mailTime(mail.time));
        setText("worth", Finished{mail.rewardKey});
    }
};

const ScreenRow<Mediator<SystemRewardView, void, REFRESH_MAIL>> row{
    ScreenTable::Common, 16, {{.type = MailType::System, .smallType = 1, .id = "v1"}}};

}  // namespace
