#pragma once

#include "Host.h"

#include <jni.h>

#include <mutex>
#include <string>
#include <string_view>

/// The Java activity as the game's host. Its methods are looked up by name at every call; one that is missing or
/// throws counts as not delivered. The game must run on a thread of the Java machine.
class JavaHost : public Host {
public:
    explicit JavaHost(JavaVM* machine) : m_Machine(machine) {}

    /// Names the class whose static methods take the game's events, with dots. May be called on any thread.
    void setPackageName(std::string name);

    std::optional<std::string> onSynEventMsg(const HostEvent& event) override;
    bool onAsynEventMsg(const HostEvent& event) override;
    /// The plain event of the activity class itself, whatever package was named.
    void onEventMsg(std::string_view name, std::string_view data);

    void displayWebView(int left, int top, int width, int height) override;
    void updateURL(const std::string& url) override;
    void removeWebView() override;

private:
    std::string className() const;

    JavaVM* m_Machine;
    mutable std::mutex m_Guard;
    std::string strClassName;
};
