#pragma once

/// Brings the lines of the older chat for as long as it exists. `ChatMgr` owns one at a time.
class ChatTransport {
public:
    virtual ~ChatTransport() = default;
    virtual void connect() = 0;
};
