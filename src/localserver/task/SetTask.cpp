#include "localserver/Actions.h"

namespace localserver {

namespace {

/// New players choose where their main tasks begin.
const Action setTask("TaskAction.setTask", [](Caller& caller, const Data& fields) -> Answer {
    Data tasks = Data::map();
    tasks.set(fields["task_id"].text(), Data::map({{"fn", 1}, {"params", Data::list()}}));
    caller.account->state.set("task_data", Data::map({{"main_task", tasks}, {"grow_task", Data::map()}}));
    return Data::map();
});

}  // namespace

}  // namespace localserver
