/*
 * Runs findPlace over chat texts with and without a place and checks the span it reports and the
 * kingdom and mesh it reads.
 */
#include "game/chat/views/ChatTexts.h"

#include <gtest/gtest.h>

TEST(ChatTexts, TheFirstPlaceOfATextIsItsLink) {
    struct Case {
        const char* text;
        const char* link;
    };
    // A broken start such as "K: K:" is skipped and the search goes on behind it. A ten-digit
    // number, a missing space, a minus sign or a missing last number leave the text without a
    // link.
    for (const auto& [text, link] :
         std::initializer_list<Case>{{"At K:1 X:128 Y:256, not at K:1 X:2 Y:4!", "K:1 X:128 Y:256"},
                                     {"K: K:K:1 X:0 Y:0", "K:1 X:0 Y:0"},
                                     {"K:1 X:1234567890 Y:1", ""},
                                     {"K:1 X:2Y:3", ""},
                                     {"K:1 X:-2 Y:3", ""},
                                     {"K:1 X:2 Y:", ""},
                                     {"", ""}}) {
        const auto place = findPlace(text);
        // The span is half-open, so end - begin is the length of the link; no place counts as the
        // empty string.
        EXPECT_EQ(place ? std::string(text).substr(place->begin, place->end - place->begin) : "", link)
            << text;
    }
    EXPECT_EQ(findPlace("K:7 X:128 Y:256")->place.kingdom, 7);
    EXPECT_EQ(findPlace("K:7 X:128 Y:256")->place.meshId, (MeshId{128, 256}));
}
