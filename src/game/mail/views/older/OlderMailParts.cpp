/*
 * Turns a mail into the name, picture and preview line that the older mailbox shows, choosing by
 * its type. Kinds of the game get fixed words and pictures, while letters between players take
 * name and head from the mail itself.
 */
#include "game/mail/views/older/OlderMailParts.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/UserLordMgr.h"
#include "ui/widgets/Portraits.h"

using Kind = OlderMailKind;

Finished nameOf(const OlderMail& mail) {
    switch (mail.type) {
        case Kind::System:
            return _T("word_system");
        case Kind::Group:
            return _T("word_UNION");
        case Kind::Activity:
            return _T("word_activity");
        case Kind::GM:
            // The topics of the staff share one type and are told apart by id; an id other than
            // these three falls to "word_other".
            return mail.id == "GM1"   ? Finished{"BUG"}
                   : mail.id == "GM2" ? _T("word_complaint")
                   : mail.id == "GM3" ? _T("word_proposal")
                                      : _T("word_other");
        default:
            // What the player has written to his whole guild.
            return !mail.sender.empty() && mail.sender == gLordMgr->getLordUid() ? _T("mail_tips7")
                                                                                 : Finished{mail.fname};
    }
}

std::unique_ptr<Node> createPortrait(const OlderMail& mail) {
    switch (mail.type) {
        case Kind::System:
            return std::make_unique<Sprite>("mailYellow.png");
        case Kind::Group:
        case Kind::Activity:
            return std::make_unique<Sprite>("mailGreen.png");
        case Kind::GM:
            return std::make_unique<Sprite>("GM_img.png");
        default:
            return newHeroImg(mail.fimg, mail.fhead);
    }
}

Finished previewOf(const OlderMail& mail) {
    constexpr std::size_t longest = 86;  // bytes
    // Text of Mail and GuildWide stays as typed. For the other types it is a language key filled
    // with arr_pre, except that an empty one of the staff becomes a hint.
    std::string preview = mail.preview;
    if (mail.type == Kind::GM && preview.empty())
        preview = _T("search_tips4").text;
    else if (mail.type != Kind::Mail && mail.type != Kind::GuildWide)
        preview = gLanguage->trygetData(preview, mail.arr_pre);
    // Put in front before the text is measured, so the bracketed word counts towards the limit.
    if (!mail.sender.empty()) preview = text::of("(", _T("word_all2"), ")", preview);
    // The dots come on top of the 86 bytes and are added only if something was cut.
    if (preview.size() > longest) preview = text::cut(preview, longest) + "...";
    return {preview};
}
