/*
 * Opens the screen for a mail by sending the show message that the `readers` table has for its
 * type and small type.
 */
#include "game/mail/ReadMail.h"

#include "game/mail/MailMessages.h"
#include "ui/screens/NotificationCenter.h"

namespace {

template <class Show>
void show(const AllSystemMailDataStruct& mail) {
    _GSN(Show{mail});
}

struct Reader {
    int type;
    int smallType;  ///< 0: any other
    void (*show)(const AllSystemMailDataStruct&);
};
// The first match wins, so the row {0, 0} must stay behind {0, 1} and {0, 2}, or it would take
// their mails.
constexpr Reader readers[] = {
    {0, 1, show<SHOW_SYSTEMREWARDVIEW>},         {0, 2, show<SHOW_SYSTEMPAYVIEW>},
    {0, 0, show<SHOW_SYSTEMMAILVIEW>},           {1, 0, show<SHOW_PERSONALMAILVIEW>},
    {6, 1, show<SHOW_BATTLE_FIGHTVICTORYVIEW>},  {6, 2, show<SHOW_MONSTERVIEW>},
    {6, 3, show<SHOW_BATTLE_FIGHTFILDVIEW>},     {6, 7, show<SHOW_BATTLE_INVESTIGATEVIEW>},
    {6, 8, show<SHOW_BATTLE_COLLECTIONVIEW>},    {6, 9, show<SHOW_BATTLE_TRANSPORTVIEW>},
    {6, 10, show<SHOW_BATTLE_INVESTIGATEDVIEW>}, {6, 11, show<SHOW_BATTLE_INVESTIGATEFILDVIEW>},
};

}  // namespace

void readMainMail(const AllSystemMailDataStruct& mail) {
    // No row has type 7, so a saved mail is matched by the type it had before. Without a matching
    // row nothing is sent.
    const int type = mail.type == MailType::Saved ? mail.sourceType : mail.type;
    for (const Reader& reader : readers) {
        if (reader.type != type || (reader.smallType && reader.smallType != mail.smallType)) continue;
        return reader.show(mail);
    }
}
