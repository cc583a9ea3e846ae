/*
 * Tries the common Phone code through a RecordingPhone, which answers as told and notes each call,
 * and then the DesktopPhone. Reports made with raise and callBack wait until deliver hands them to
 * listeners whose scope still lives. Calls into phone code may fail, and the tests check what
 * happens then.
 */
#include "engine/device/DesktopPhone.h"
#include "engine/device/LocalStore.h"
#include "engine/device/RecordingPhone.h"

#include <gtest/gtest.h>

#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

TEST(Phone, WhatItReportsArrivesWithTheNextFrameByPriority) {
    RecordingPhone phone;
    Scope game;
    auto screen = std::make_unique<Scope>();
    std::string heard;
    phone.listen(game, Phone::toBackground, [&](auto&) { heard += "scene "; });
    // Higher numbers hear first: music with 2, then the listener that throws with 1, then the
    // scene, which gave none.
    phone.listen(
        game, Phone::toBackground, [&](auto&) { heard += "music "; }, 2);
    phone.listen(
        *screen, Phone::toBackground, [&](auto&) { heard += "closed screen "; }, 1);
    phone.listen(
        game, Phone::toBackground, [](auto&) { throw std::runtime_error("keeps nobody from hearing it"); },
        1);
    const int handle = phone.handle(game, [&](const std::string& text) { heard += text; });
    // Ends the scope before anything is raised, so its listener must stay silent.
    screen.reset();

    phone.raise(Phone::toBackground);
    phone.raise("M_Unknown", "nobody listens");
    phone.callBack(handle, "signed in");
    // An unknown handle, like an unknown event, is passed over without harm.
    phone.callBack(handle + 1, "nobody's");
    EXPECT_EQ(heard, "");
    phone.deliver();
    EXPECT_EQ(heard, "music scene signed in");
}

TEST(Phone, CallsTheCodeOfAnAndroidPhone) {
    RecordingPhone phone;
    phone.kind = "android";
    phone.network = "wifi";
    // An empty answer still counts as success; getNetworkStatus has none yet, so that call fails.
    phone.answers = {{"copy2Clipboard", {}}, {"getAppProgressInfo", {}}};

    EXPECT_TRUE(phone.copyToClipboard("lord"));
    phone.pushNotice("{}");
    EXPECT_EQ(phone.networkKind(), "wifi") << "the call failed, so the network itself is asked";
    phone.answers["getNetworkStatus"] = "3g";
    EXPECT_EQ(phone.networkKind(), "3g");

    Scope owner;
    std::vector<int> figures;
    phone.memoryFigures(owner, [&](int a, int b, int c) { figures = {a, b, c}; });
    // A copy, since later calls may make the vector move its elements.
    const PhoneCall asked = phone.calls.back();
    EXPECT_EQ(asked.signature, "(I)V");
    // The first argument of the call is the handle under which the answer is awaited.
    phone.callBack(static_cast<int>(asked.arguments.at(0).whole()), "2048|1023|5000.5");
    phone.deliver();
    // Each figure is divided by 1024 and cut to a whole: 2048 gives 2, 1023 gives 0, 5000.5 gives
    // 4.
    EXPECT_EQ(figures, (std::vector{2, 0, 4}));

    std::string methods;
    for (const PhoneCall& call : phone.calls) methods += call.object + "." + call.method + " ";
    // The network status appears twice because failed calls are noted as well.
    EXPECT_EQ(methods,
              "pluginUtils.copy2Clipboard pluginQvPush.pushNotice pluginUtils.getNetworkStatus "
              "pluginUtils.getNetworkStatus pluginUtils.getAppProgressInfo ");
}

TEST(Phone, OpensNothingButWebPages) {
    RecordingPhone phone;
    // The scheme must match as a whole but in either case: "HTTP" passes, "httpx" doesn't.
    for (const char* address : {"https://example.org/a?b=c", "HTTP://example.org", "file:///etc/passwd",
                                "javascript:alert(1)", "-version", "httpx://example.org", ""})
        phone.open(address);
    EXPECT_EQ(phone.opened, (std::vector<std::string>{"https://example.org/a?b=c", "HTTP://example.org"}));
}

TEST(DesktopPhone, KeepsItsIdAndHasNoPhoneCode) {
    LocalStore store("");
    // This phone is gone after the line, so the second can know the id only from the store.
    const std::string id = DesktopPhone(store).deviceId();
    EXPECT_EQ(id.size(), 32u);

    DesktopPhone phone(store);
    EXPECT_EQ(phone.deviceId(), id);
    EXPECT_EQ(phone.language().size(), 2u);
    EXPECT_FALSE(phone.copyToClipboard("lord"));
    EXPECT_FALSE(phone.call({"pluginFaceBook", "share", {}, "()V"}));
    int sum = -1;
    // The scope ends with this statement, so an answer that came later would find no listener and
    // leave sum at -1.
    phone.memoryFigures(Scope(), [&](int a, int b, int c) { sum = a + b + c; });
    EXPECT_EQ(sum, 0) << "answered at once";
}
