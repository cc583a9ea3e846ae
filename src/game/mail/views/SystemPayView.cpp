/*
 * Lists purchases, one line for each code in the mail's `payKey`, below a prompt and the time. The
 * prompt's text is looked up by the mail's message key.
 */
#include "core/language/LangManager.h"
#include "engine/widgets/ListView.h"
#include "game/mail/MailMessages.h"
#include "game/mail/MailTexts.h"
#include "game/mail/views/MailReader.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/Mediator.h"

namespace {

/// The receipt for what the player has bought.
class SystemPayView : public MailReader<SHOW_SYSTEMPAYVIEW> {
public:
    // With `Never` the favourite button stays enabled even for a receipt that is already saved.
    SystemPayView()
        : MailReader({.layout = "systemPayNode.layout", .savedLocks = MailReaderOptions::Locks::Never}) {}

private:
    void show(const AM_ReadDataStruct& mail) override {
        setText("prompt", _T(mail.msgKey.key));
        setText("time", mailTime(mail.time));
        // A mail without purchases still shows its prompt and time.
        if (!mail.payKey) return;
        for (const auto& [code, count] : *mail.payKey)
            page().part<ListView>("ListView").addRow(createLine(code, count));
    }

    static std::unique_ptr<Node> createLine(const std::string& code, double count) {
        // The bonus is a kind of diamonds, so it shares their icon and differs only in the last
        // label.
        const bool isBonus = code == "extra_add_diamond";
        const bool isDiamonds = isBonus || code == "diamond";
        const Finished number{text::of(count)};
        auto line = Layout::load("itemCell.layout");
        line->setName("bought_" + code);
        line->part("icon").add(createIcon({.id = isDiamonds ? "D" : code}, {.size = 60, .skipEvent = true}));
        // For diamonds the amount takes the place of the name: 500 of `diamond` reads "500" with
        // an empty count, the bonus has `DF_tips1` there, and other items show their name and the
        // number.
        line->part<Label>("name").setText(isDiamonds ? number : _T("item_name_" + code));
        line->part<Label>("count").setText(isBonus      ? Words("DF_tips1")
                                           : isDiamonds ? Words()
                                                        : Words(number));
        return line;
    }
};

const ScreenRow<Mediator<SystemPayView, void, REFRESH_MAIL>> row{
    ScreenTable::Common, 17, {{.type = MailType::System, .smallType = 2, .id = "v2"}}};

}  // namespace
