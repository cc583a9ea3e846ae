/*
 * Compares what redacted makes of addresses, forms and plain text with the expected result.
 */
#include "base/Redact.h"

#include <gtest/gtest.h>

TEST(Redact, BlanksSecretsInAddressesAndForms) {
    // A value ends at the next &, so the =, ? and # inside purchaseJson are blanked with it. Names
    // are compared decoded, p%77 being pw, and as a whole, so keys stays beside key. A value
    // blanked once is blanked under other names too if it is the same in full: after uid=a1,
    // name=a1 goes but name=a12 stays.
    const std::pair<const char*, const char*> cases[] = {
        {"https://h/proxy.php?method=login&pw=a%26b&x=1", "https://h/proxy.php?method=login&pw=***&x=1"},
        {"&session=1&fid=2&uid_code=3&mb_device_code=4&purchaseJson={a=b?c#d}&key=5&keys=6&bind_pw=7&info=8",
         "&session=***&fid=***&uid_code=***&mb_device_code=***&purchaseJson=***&key=***&keys=6&bind_pw=***&"
         "info=***"},
        {"&bind_uid=1&title=2&content=3", "&bind_uid=***&title=***&content=***"},
        {"?Access_Token=1&mytokens=2", "?Access_Token=***&mytokens=***"},
        {"uid=%7B%22userToken%22%3A1%7D&name=token", "uid=***&name=token"},
        {"?uid=a1&name=a12&pw=a1&name=a1", "?uid=***&name=a12&pw=***&name=***"},
        {"&uid=d1&mb_device_code=d1", "&uid=***&mb_device_code=***"},
        {"p%77=1&pw=", "p%77=***&pw=***"},
        {"https://h/#token=1", "https://h/#token=***"},
        {"plain text", "plain text"},
        {"", ""},
    };
    for (const auto& [open, blanked] : cases) EXPECT_EQ(redacted(open), blanked);
}
