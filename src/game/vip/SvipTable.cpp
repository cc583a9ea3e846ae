#include "game/vip/SvipTable.h"

template <>
Fields<SvipEffect> fieldsOf() {
    return {{"Bottom_lv", &SvipEffect::Bottom_lv},
            {"success_lv", &SvipEffect::success_lv},
            {"issue_limit", &SvipEffect::issue_limit}};
}
template <>
Fields<SvipRow> fieldsOf() {
    return {{"D_payment", &SvipRow::D_payment, required},
            {"vip_time", &SvipRow::vip_time, required},
            {"effect", &SvipRow::effect, required},
            {"reward", &SvipRow::reward}};
}
const ConfigTable<SvipRow> svipLevels{"payment_svip"};
