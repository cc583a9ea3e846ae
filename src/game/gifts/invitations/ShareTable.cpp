/*
 * Binds the sharing texts to their rows; the four text keys are required, `replace` is not.
 */
#include "game/gifts/invitations/ShareTable.h"

template <>
Fields<ShareRow> fieldsOf() {
    return {{"title", &ShareRow::title, required},
            {"content", &ShareRow::content, required},
            {"btn_key", &ShareRow::btn_key, required},
            {"share_key", &ShareRow::share_key, required},
            {"replace", &ShareRow::replace}};
}

const ConfigTable<ShareRow> share_FB{"share_FB"};
