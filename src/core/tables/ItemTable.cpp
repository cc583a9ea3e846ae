/*
 * Maps the columns of the item and item buff tables to row members and answers questions about
 * items by their id. The tables `items` and `itemBuffs` are read through the two `fieldsOf`
 * functions, and `readValue` serves the entries of `get_way`. Most lookups in namespace `item`
 * need no check of their own, since an unknown id gives an empty row and so an empty or zero
 * result.
 */
#include "core/tables/ItemTable.h"

#include "base/Log.h"
#include "core/language/LangManager.h"

// The same value is tried as a route and as a stage, and one of them is enough: "BR1_4" gives
// chapter 1, stage 4. A route counts only above 0.
bool readValue(ItemWay& value, const Data& data, Reading& reading) {
    value.route = int(data.whole());
    value.stage = StageId::read(data.text());
    return value.route > 0 || value.stage || reading.leaveOut("neither a route nor a stage");
}

template <>
Fields<ItemRow> fieldsOf() {
    return {
        {"id", &ItemRow::id, required},
        {"name", &ItemRow::name},
        {"describe", &ItemRow::describe},
        {"iconName", &ItemRow::iconName},
        {"type", &ItemRow::type, required},
        {"quality", &ItemRow::quality},
        {"sort", &ItemRow::sort},
        {"pack", &ItemRow::pack},
        {"useable", &ItemRow::useable},
        {"quick_buy", &ItemRow::quick_buy},
        {"get_way", &ItemRow::get_way},
        {"get_way_tips", &ItemRow::get_way_tips},
        {"item_weight", &ItemRow::item_weight},
        {"batch_use", &ItemRow::batch_use},
        {"need_herolv", &ItemRow::need_herolv},
        {"sell", &ItemRow::sell},
        {"resolve", &ItemRow::resolve},
        {"effect", &ItemRow::effect},
    };
}
const ConfigTable<ItemRow> items{"item"};

template <>
Fields<ItemBuffRow> fieldsOf() {
    return {
        {"type", &ItemBuffRow::type, required},
        {"d_time", &ItemBuffRow::d_time, required},
        {"isres_def", &ItemBuffRow::isres_def},
        {"effect", &ItemBuffRow::effect},
    };
}
const ConfigTable<ItemBuffRow> itemBuffs{"item_buff"};

namespace item {

bool isCurrency(std::string_view code) {
    constexpr std::string_view codes = "GIRWSD";
    // Without the size check, `find` would also accept the empty text and runs such as "GI".
    return code.size() == 1 && codes.find(code) != std::string_view::npos;
}

Finished getNameById(std::string_view id) { return _T(text::of("item_name_", id)); }

std::string getItemImgName(std::string_view id) {
    const std::string& icon = items[id].iconName;
    return icon.empty() ? std::string(id) : icon;
}

// The pointers lead into `items` itself, so they are good only as long as its rows.
std::vector<const ItemRow*> getConfigByType(ITEM_TYPE type) {
    std::vector<const ItemRow*> rows;
    for (const auto& [id, row] : items)
        if (row.type == type) rows.push_back(&row);
    return rows;
}

double getFirstEffect(std::string_view id) {
    const std::vector<Data> effects = items[id].effect.values();
    return effects.empty() ? 0 : effects.front().number();
}

std::vector<std::pair<std::string, double>> getAddLordAtt(std::string_view id) {
    std::vector<std::pair<std::string, double>> bonuses;
    // The row's keys carry a prefix, "t_hp", but the result has the bare "hp". Bonuses of 0 or
    // less are left out.
    for (const char* name : {"hp", "wisdom", "def", "attack"})
        if (const double bonus = items[id].effect[text::of("t_", name)].number(); bonus > 0)
            bonuses.emplace_back(name, bonus);
    return bonuses;
}

std::vector<std::pair<Finished, double>> getResDataByItemId(std::string_view id) {
    std::vector<std::pair<Finished, double>> resources;
    // This order is also the order of the result. "D" is not looked for, though `isCurrency`
    // accepts it.
    for (const char* code : {"G", "W", "S", "I", "R"})
        if (const Data amount = items[id].effect[code])
            resources.emplace_back(_T(text::of("word_", code)), amount.number());
    return resources;
}

std::string getGemKind(std::string_view id) {
    // Only the presence of the row is checked, not its type: any known id gives its first four
    // characters.
    if (items.find(id)) return std::string(id.substr(0, 4));
    log::error("error getGemById ", id);
    return {};
}

}  // namespace item
