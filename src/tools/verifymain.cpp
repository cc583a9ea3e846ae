#include "tools/VerifyBattle.h"

#include <iostream>

int main(int argc, char** argv) {
    return verifyBattle({argv + 1, argv + argc}, std::cin, std::cout, std::cerr);
}
