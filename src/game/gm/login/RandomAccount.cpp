#include "game/gm/login/RandomAccount.h"

#include "base/Clock.h"
#include "base/Random.h"
#include "engine/Engine.h"

std::string randomAccount() {
    Random random(static_cast<std::uint64_t>(engine().clock().now() * 1000));
    std::string name;
    for (int letter = 0; letter < 8; ++letter) name += static_cast<char>('a' + random.upTo(26) - 1);
    return name;
}
