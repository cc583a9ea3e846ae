// What developers give their own accounts. Start data says by "admin" whose account is one.

#include "localserver/army/Barracks.h"
#include "localserver/campaign/Campaign.h"
#include "localserver/items/Items.h"
#include "localserver/lord/Lord.h"
#include "localserver/task/Tasks.h"

#include <algorithm>

namespace localserver {

namespace {

constexpr std::int64_t mostAtOnce = 1'000'000;
constexpr std::int64_t mostPieces = 100;  ///< each piece of equipment is a record of its own

/// An action that every other account is refused.
Action::Handler forAdmins(Action::Handler handler) {
    // The lambda owns the handler, because the parameter is gone by the time the action is called.
    // The account is checked at each call, so a change of `admin` in the state takes effect at
    // once.
    return [handler = std::move(handler)](Caller& caller, const Data& fields) {
        return caller.account->state["admin"].truth() ? handler(caller, fields) : notAllowed();
    };
}

// Zero and negative counts are refused, while `most` itself still passes.
bool isOffered(std::int64_t count, std::int64_t most) { return 1 <= count && count <= most; }

// Equipment and other items take different ways from here: pieces are answered with their new
// records, the rest goes through `Goods`.
const Action giveItem("CheatAction.qwtas", forAdmins([](Caller& caller, const Data& fields) -> Answer {
                          const std::string item = fields["item_id"].text();
                          const std::int64_t count = fields["num"].whole();
                          // The kind picks the limit: 101 pieces of equipment are refused, 101 of
                          // another item pass.
                          const bool isPiece = kindOf(caller, item) == ItemKind::Equipment;
                          // Items without a row in the tables are refused, and so are mounts.
                          if (!itemRow(caller, item) || kindOf(caller, item) == ItemKind::Mount ||
                              !isOffered(count, isPiece ? mostPieces : mostAtOnce))
                              return notAllowed();
                          if (isPiece) return Data::map({{"equips", givePieces(caller, item, count)}});
                          Goods goods(caller);
                          goods.add(item, double(count));
                          const Data money = goods.answerWithMoney();
                          // The money answer is used only if it holds `money`; otherwise the
                          // client is told just the item's id.
                          return money["money"] ? money : Data::map({{"item_id", item}});
                      }));

const Action giveSoldiers("CheatAction.rshadf", forAdmins([](Caller& caller, const Data& fields) -> Answer {
                              constexpr int trained =
                                  3;  // `sort` of the table, which holds traps and monsters too
                              const std::string soldier = fields["soldier_id"].text();
                              const std::int64_t count = fields["soldier_num"].whole();
                              // The suffix serves only to find the row; `addSoldiers` and the
                              // answer take the bare id. An unknown soldier gives an empty row,
                              // whose `sort` isn't 3, and is refused by the check below.
                              const Data row = caller.world.tables.row("soldier", soldier + "_1");
                              if (row["sort"].whole() != trained || !isOffered(count, mostAtOnce))
                                  return notAllowed();
                              addSoldiers(caller, soldier, double(count));
                              return Data::map({{"soldier_id", soldier}, {"soldier_num", count}});
                          }));

const Action fulfilTask("TaskAction.test", forAdmins([](Caller& caller, const Data& fields) -> Answer {
                            const std::string id = fields["id"].text();
                            Tasks tasks(caller);
                            // `fulfil` says whether it worked. The record is read only afterwards,
                            // so the answer shows the task as it stands then.
                            if (!tasks.fulfil(id)) return notAllowed();
                            return Data::map({{"task", Data::map({{id, tasks.recordOf(id)}})}});
                        }));

// A cleared stage is answered with an empty map, and a failure of `clearStage` with the usual
// refusal.
const Action clear("AttackAction.testPK", forAdmins([](Caller& caller, const Data& fields) -> Answer {
                       return clearStage(caller, fields["id"].text()) ? Answer(Data::map()) : notAllowed();
                   }));

}  // namespace

}  // namespace localserver
