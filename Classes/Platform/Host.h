#pragma once

#include "Seam.h"

#include <optional>
#include <string>

/// What the game tells its host: a name and three texts, of which those not needed are empty.
struct HostEvent {
    std::string name;
    std::string first;
    std::string second;
    std::string third;

    bool operator==(const HostEvent&) const = default;
};

/// The program in which the game runs, and through which it reaches the publisher's kit: the Java activity or the
/// desktop program. The game sends its events through HostBridge.h, and the host answers through `ReEventMsg`.
class Host : public Seam<Host> {
public:
    /// The host's answer; nothing when the event could not be delivered.
    virtual std::optional<std::string> onSynEventMsg(const HostEvent&) { return std::nullopt; }
    /// Returns at once and acts later. False when the event could not be delivered.
    virtual bool onAsynEventMsg(const HostEvent&) { return false; }

    /// Lays a web view of the host over the game; in device pixels, from the upper left corner.
    virtual void displayWebView(int /*left*/, int /*top*/, int /*width*/, int /*height*/) {}
    virtual void updateURL(const std::string&) {}
    virtual void removeWebView() {}
};
