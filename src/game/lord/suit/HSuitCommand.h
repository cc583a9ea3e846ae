/*
 * Declares the four requests about suits, the command that takes their answers and the proxy that
 * sends them. Each request type carries its action name, its answer type and, where it has
 * parameters, a fields() method that packs them. The type of the request also picks the handleMsg
 * overload for the reply.
 */
#pragma once

#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

#include <map>
#include <optional>
#include <string>

/// How far a suit of equipment is.
struct Suit {
    // Zero stands for a suit that hasn't reached its first star.
    int star = 0;
    std::map<std::string, int> part;  ///< stars of its parts
};
using Suits = std::map<std::string, Suit>;

/// What the basic info leaves for later.
struct Suit_Login_Data {
    static constexpr HttpProxyCode action{"Suit_Login_Data"};
    struct Answer {
        // Optional, so that a missing section can be told from an empty one.
        std::optional<Suits> pokedex;
        Data time_buff;
        Data boatView;
        Data dailyTask;
        Data binding_data;
        Data newServerReward;
        Data BlackList;
    };
};
struct Suit_View {
    static constexpr HttpProxyCode action{"Suit_View"};
    struct Answer {
        std::optional<Suits> pokedex;
    };
};
struct Suit_Active {
    static constexpr HttpProxyCode action{"Suit_Active"};
    std::string part;
    Data fields() const { return Data::map({{"part", part}}); }
    struct Answer {};
};
// Shares the empty answer type of Suit_Active; the replies still differ, as Reply is formed with
// the request.
struct Suit_Enhance {
    static constexpr HttpProxyCode action{"Suit_Enhance"};
    std::string suit;
    Data fields() const { return Data::map({{"suit", suit}}); }
    using Answer = Suit_Active::Answer;
};

/// The lord's suits. Also hands out the rest of the login, which comes with them.
class HSuitCommand : public HCommandBase {
public:
    HSuitCommand();

    // Each answer with a pokedex overwrites the whole map, so references to its entries shouldn't
    // be kept across replies.
    const Suits& pokedexData() const { return pokedexData_; }

    void handleMsg(const Reply<Suit_Login_Data>& reply);
    void handleMsg(const Reply<Suit_View>& reply);
    void handleMsg(const Reply<Suit_Active>& reply);
    void handleMsg(const Reply<Suit_Enhance>& reply);

private:
    void takePokedex(const std::optional<Suits>& suits);

    Suits pokedexData_;
};

class HSuitProxy : public HttpProxyBase<HSuitCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    void requestLoginData() const;
    void requestSuitViewData() const;
    void requestActivePart(const std::string& part) const;
    void requestAdvanceSuit(const std::string& suit) const;
};
