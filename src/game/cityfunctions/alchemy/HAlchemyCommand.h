#pragma once

#include "game/city/CityRecords.h"
#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

/// A place in the workshop.
struct AlchemySlot {
    std::string id;  ///< the item that lies there
    std::optional<double>
        end_time;  ///< of its change, on the server's clock; nothing while it only lies there
};
/// In the order in which the server lists them.
using AlchemySlots = std::vector<std::pair<std::string, AlchemySlot>>;

struct Alchemy_View {
    static constexpr HttpProxyCode action{"Alchemy_View"};
    struct Answer {
        std::optional<AlchemySlots> alchemy_data;
    };
};
struct Alchemy_Change_Item {
    static constexpr HttpProxyCode action{"Alchemy_Change_Item"};
    int pos_id = 0;
    Data fields() const { return Data::map({{"pos_id", pos_id}}); }
    struct Answer {
        std::string pos;
        std::string id;
        double end_time = 0;
    };
};
struct Alchemy_Get_Item {
    static constexpr HttpProxyCode action{"Alchemy_Get_Item"};
    int pos_id = 0;
    Data fields() const { return Data::map({{"pos_id", pos_id}}); }
    struct Answer {
        Data item_list;
    };
};
struct Alchemy_Delete_Item {
    static constexpr HttpProxyCode action{"Alchemy_Delete_Item"};
    int pos_id = 0;
    Data fields() const { return Data::map({{"pos_id", pos_id}}); }
    struct Answer {
        std::optional<std::string> pos;
    };
};

/// The alchemist turns items into others, which takes time.
class HAlchemyCommand : public HCommandBase {
public:
    struct Alchemy {
        AlchemySlots alchemyData;
        std::optional<AlchemyChangeQueueDataStruct> alchemyQueue;  ///< the change that runs
    };

    /// Counts the running change down, in every scene.
    static constexpr const char* timer = "ALCHEMY_CHANGE_TIMER";

    const Alchemy& getData() const { return data_; }
    /// From the basic info: only what runs. The places are asked for by the screen.
    void takeQueue(const AlchemySlots& slots);
    /// For a change whose end the player has seen. The next list of places brings it back.
    void forgetQueue() { data_.alchemyQueue.reset(); }

    void handleMsg(const Reply<Alchemy_View>& reply);
    void handleMsg(const Reply<Alchemy_Change_Item>& reply);
    void handleMsg(const Reply<Alchemy_Get_Item>& reply);
    void handleMsg(const Reply<Alchemy_Delete_Item>& reply);

private:
    Alchemy data_;
};

class HAlchemyProxy : public HttpProxyBase<HAlchemyCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    void requestAlchemyViewData() const;
    void requestChangeItem(int pos) const;
    void requestGetItem(int pos) const;
    void requestDeleteItem(int pos) const;
};
