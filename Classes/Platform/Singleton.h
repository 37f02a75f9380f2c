#pragma once

#include <utility>

/// Gives a manager its one instance, made on first use. A restart of the game removes it, and the next use makes anew.
template <class Manager>
class Singleton {
public:
    static Manager* Instance()
    {
        if (!s_Instance)
            s_Instance = new Manager;
        return s_Instance;
    }

    static void RemoveInstance() { delete std::exchange(s_Instance, nullptr); }

    Singleton(const Singleton&) = delete;
    Singleton& operator=(const Singleton&) = delete;

protected:
    Singleton() = default;
    ~Singleton() = default;

private:
    static inline Manager* s_Instance = nullptr;
};
