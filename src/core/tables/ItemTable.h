#pragma once

#include "base/ByNumber.h"
#include "base/Words.h"
#include "core/tables/ConfigTable.h"
#include "core/tables/StageId.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

/// `type` of the item table, whose rows also have types without a name.
enum class ITEM_TYPE : ByNumber {
    HS = 2,
    MR = 3,
    MRIT = 4,
    EQ = 5,
    RESP = 7,
    SPDS = 13,
    SPDR = 14,
    SPDB = 15,
    SPD = 16,
    SG = 17,
    ISD = 18,
    MT1 = 19,
    EXPH = 21,
    P_G = 22,
    P_W = 23,
    P_S = 24,
    P_I = 25,
    P_R = 26,
    G = 27,
    D = 28,
    W = 29,
    S = 30,
    I = 31,
    R = 32,
    MT2 = 33,
    PW = 34,
    SR = 35,
    EQG = 36,
    EQIT = 37,
    LEQSM = 38,
    BS = 39,
    VIPA = 40,
    VIPC = 41,
    FSM = 42,
    MT4 = 43,
    MT3 = 44,
    CNC = 45,
    UPSC = 47,
    UPHN = 48,
    UUSC = 49,
    EXP_H = 50,
    EXP_L = 51,
    MTIT2 = 52,
    MRB = 53,
    UB = 54,
    HB = 55,
    EPG = 56,
    UK = 57,
    RB = 58,
    GIFT = 59,
    MRRB = 60,
    PRES = 61,
    MC = 63,
    ESCARD = 64,
    GP = 65,
    FS3 = 66,
    DVIPC = 67,
    DVIPA = 68,
    BOX = 69,
    DSC = 70,
    DBOX = 71,
    FG = 72,
    ISC = 73,
    FCARD = 74,
    FS4 = 77,
    GEM = 78,
    GEM_BOX = 83,
    March_Accelerate = 100,
    SPD_C = 101,
    March_Recall = 102,
    SHIELD = 108,
    CR = 120,
    CHEAT_M = 121,
    ATK_M = 122,
    DEF_M = 123,
    SIZE_M = 124,
    LEXPS = 127,
    MDMGS = 128,
    RESG_R = 129,
    RESG_W = 130,
    RESG_S = 131,
    RESG_I = 132,
    RESG_G = 133,
    EN = 134,
    TAP = 148,
    SPDW = 150,
    SPDP = 151,
    EXPL = 163,
    RENAME_CARD = 201,
    RENICKNAME_CARD = 202,
    GUILD_RENAME = 203,
    GUILD_RECODE = 204,
    FAIRY = 205
};

/// Where an item comes from: a route through the game, or a stage of the campaign.
struct ItemWay {
    int route = 0;
    std::optional<StageId> stage;
};
bool readValue(ItemWay& value, const Data& data, Reading& reading);

struct ItemRow {
    std::string id;
    std::string name;  ///< a text key, like `describe`
    std::string describe;
    std::string iconName;
    ITEM_TYPE type{};
    int quality = 0;  ///< 1 white to 6 red
    int sort = 0;     ///< lists are sorted by it
    int pack = 0;     ///< the bag's category; 99: never in the bag
    bool useable = false;
    bool quick_buy = false;
    std::vector<ItemWay> get_way;
    std::vector<int> get_way_tips;
    int item_weight = 0;
    bool batch_use = false;
    int need_herolv = 0;
    double sell = 0;  ///< gold that one brings; 0 for an item that nobody buys
    Data resolve;     ///< what dismantling gives
    Data effect;      ///< by the item's type: `effect["hero_exp"]`, `effect["site"]` …
};

extern const ConfigTable<ItemRow> items;

/// What a city buff does for a while.
struct ItemBuffRow {
    std::string type;
    int d_time = 0;  ///< seconds
    int isres_def = 0;
    Data effect;
};

extern const ConfigTable<ItemBuffRow> itemBuffs;

namespace item {

/// Whether the code names a resource or diamonds; these are not kept in the bag.
bool isCurrency(std::string_view code);

Finished getNameById(std::string_view id);
/// The name of an item's picture; the id itself for an item that the table lacks.
std::string getItemImgName(std::string_view id);
std::vector<const ItemRow*> getConfigByType(ITEM_TYPE type);
/// What one item gives: the first effect of its row, such as the seconds of a speed-up. 0 without one.
double getFirstEffect(std::string_view id);

/// The bonuses of a piece of the lord's equipment: those of "hp", "wisdom", "def" and "attack" that it has.
std::vector<std::pair<std::string, double>> getAddLordAtt(std::string_view id);
/// The resources that an item holds: their names and amounts.
std::vector<std::pair<Finished, double>> getResDataByItemId(std::string_view id);
/// "GEM1" for "GEM1_5"; an unknown gem is an error in the log.
std::string getGemKind(std::string_view id);

}  // namespace item
