/*
 * Asks for a guild's name and notice, has the player confirm, and sends the request to found it.
 * Control runs from btnCreate through confirm() and a message box to create(), whose reply ends
 * the dialog. Whoever opened it hears the outcome through options_.done: true from create(), false
 * from onClose(). A failed request leaves the dialog open with what was typed.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/TextField.h"
#include "game/city/CityMgr.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/GuildTables.h"
#include "game/guild/joining/GuildJoiningMessages.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Views.h"

/// Asks for name and notice of a new guild, and founds it.
class OldCreateGuildView : public QVCommonFrame {
public:
    explicit OldCreateGuildView(CreateGuild options)
        : QVCommonFrame({.title = "word_gEstablish", .style = FRAME_STYLE::eMid}),
          options_(std::move(options)) {}

    void onClose() override {
        answer(false);
        QVCommonFrame::onClose();
    }

private:
    void createBase() override;
    void showPrice();
    void confirm();
    void create();
    void answer(bool founded) {
        // Emptying options_.done before the call limits it to one answer, so an onClose() after a
        // success reports nothing. The local copy also keeps the function alive if it closes this
        // dialog while it runs. An unset `done` is skipped.
        if (const auto done = std::exchange(options_.done, {})) done(founded);
    }

    CreateGuild options_;
    Layout* page_ = nullptr;
    bool isNameEdited_ = false;
};

static const ViewRow<OldCreateGuildView> row{"app.View.Guild.CreateGuildView", CreateGuild{}};

void OldCreateGuildView::createBase() {
    page_ = &content().add(Layout::load("oldCreateGuild.layout"));
    const std::string guild = gLanguage->getNowLang() == "ru" ? "" : _T("word_guild").text + " ";
    page_->part<Label>("nameCaption").setText(Finished{guild + _T("word_name").text});
    auto& name = page_->part<TextField>("name");
    // Until editing has begun the field holds the layout's text, not a name. The flag lets
    // confirm() tell the two apart.
    name.began.connect(scope(), [this, &name] {
        isNameEdited_ = true;
        name.setText("");
    });
    page_->part<QVButton>("btnCreate").onClicked([this] { confirm(); });
    showPrice();
}

/// Although the lord's level decides whether it is paid.
void OldCreateGuildView::showPrice() {
    constexpr int freeFromCastle = 6;
    const bool isFree = gCityMgr->getCastleLv() >= freeFromCastle;
    page_->part("price").setVisible(!isFree);
    page_->part<Label>("diamonds").setText(Finished{text::of(guildRules::getDiamondNum())});
    if (!isFree) page_->part<QVButton>("btnCreate").setText(Finished{});
}

void OldCreateGuildView::confirm() {
    // Bytes make the limits depend on the script: one character of three bytes is long enough,
    // while seven of them make 21 and are refused.
    constexpr std::size_t shortest = 3, longest = 20;  // bytes
    const std::string name = page_->part<TextField>("name").text();
    if (name.empty() || !isNameEdited_) return showMsg("guild_input1");
    if (name.size() < shortest || name.size() > longest) return showMsg("guild_createGuildT");
    // canFound() is asked only after the player has confirmed, so it judges the state at that
    // moment and not the one when the box opened.
    createMsgBox(scope(), {.text = "guild_tips4"}, [this](const MsgBoxAnswer& answer) {
        if (answer.confirmed) gGuildMgr->membership.canFound() ? create() : showMsg("msg_code_2");
        answer.close();
    });
}

void OldCreateGuildView::create() {
    const std::string name = page_->part<TextField>("name").text();
    gGuildMgr->membership.createGuild(name, page_->part<TextField>("notice").text(),
                                      [this, name, me = scope().watch()](const auto& reply) {
                                          if (!me || !reply) return;
                                          answer(true);  // opens the guild's home, which the box has to cover
                                          // The function behind answer() may have closed this
                                          // dialog, hence the second look at `me`. The base method
                                          // is called because the answer has already been given.
                                          // `name` is a captured copy and still good for the box
                                          // below.
                                          if (me) QVCommonFrame::onClose();
                                          createMsgBox({.text = _T("guild_becomePresident", name)});
                                      });
}
