#pragma once

// Takes the place of the system's look-up, so only one file of a test program may include it.

#include <dlfcn.h>
#include <netdb.h>

#include <atomic>
#include <chrono>
#include <string_view>
#include <thread>

/// While this lives, the look-up of `kHost` gets no answer, or only after longer than anybody should wait.
struct SilentNameServer {
    static constexpr const char* kHost = "silent.example";

    SilentNameServer() { isSilent = true; }
    ~SilentNameServer()
    {
        isSilent = false;
        while (waiting > 0)
            std::this_thread::yield();
    }

    static inline std::atomic<bool> isSilent = false;
    /// The look-ups that are under way.
    static inline std::atomic<int> waiting = 0;
};

extern "C" int getaddrinfo(const char* host, const char* service, const addrinfo* wanted, addrinfo** found)
{
    if (!host || host != std::string_view(SilentNameServer::kHost))
        return reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"))(host, service, wanted, found);

    ++SilentNameServer::waiting;
    for (int naps = 0; SilentNameServer::isSilent && naps < 2000; ++naps)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    --SilentNameServer::waiting;
    return EAI_AGAIN;
}
