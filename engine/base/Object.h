#pragma once

#include <cstddef>
#include <utility>

namespace engine {

/// Something that lives for as long as anybody holds a `RefPtr` to it. For the main thread only.
class Object {
public:
    Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

private:
    template <class>
    friend class RefPtr;
    template <class>
    friend class WeakPtr;

    /// Outlives the object for those who only remember it.
    struct Trace {
        int holders = 1;
        bool alive = true;
    };

    void retain() const { ++m_References; }
    void release() const
    {
        if (--m_References == 0)
            destroy();
    }
    void destroy() const;
    Trace* shareTrace() const;
    static void dropTrace(Trace* trace);

    mutable int m_References = 0;
    mutable Trace* m_Trace = nullptr;
};

/// Keeps an object alive. Reads like a plain pointer.
template <class T>
class RefPtr {
public:
    RefPtr() = default;
    RefPtr(T* object) : m_Object(object)
    {
        if (object)
            static_cast<const Object*>(object)->retain();
    }
    RefPtr(const RefPtr& other) : RefPtr(other.m_Object) {}
    RefPtr(RefPtr&& other) noexcept : m_Object(std::exchange(other.m_Object, nullptr)) {}
    ~RefPtr()
    {
        if (m_Object)
            static_cast<const Object*>(m_Object)->release();
    }

    RefPtr& operator=(RefPtr other) noexcept
    {
        std::swap(m_Object, other.m_Object);
        return *this;
    }

    T* get() const { return m_Object; }
    T* operator->() const { return m_Object; }
    operator T*() const { return m_Object; }

private:
    T* m_Object = nullptr;
};

/// Remembers an object without keeping it: turns null when the object ends.
template <class T>
class WeakPtr {
public:
    WeakPtr() = default;
    WeakPtr(T* object) : m_Object(object), m_Trace(object ? static_cast<const Object*>(object)->shareTrace() : nullptr)
    {
    }
    WeakPtr(const WeakPtr& other) : m_Object(other.m_Object), m_Trace(other.m_Trace)
    {
        if (m_Trace)
            ++m_Trace->holders;
    }
    WeakPtr(WeakPtr&& other) noexcept : m_Object(other.m_Object), m_Trace(std::exchange(other.m_Trace, nullptr)) {}
    ~WeakPtr() { Object::dropTrace(m_Trace); }

    WeakPtr& operator=(WeakPtr other) noexcept
    {
        std::swap(m_Object, other.m_Object);
        std::swap(m_Trace, other.m_Trace);
        return *this;
    }

    T* get() const { return m_Trace && m_Trace->alive ? m_Object : nullptr; }
    T* operator->() const { return get(); }
    operator T*() const { return get(); }

private:
    T* m_Object = nullptr;
    Object::Trace* m_Trace = nullptr;
};

void keepUntilFrameEnd(const Object* object);
/// Lets go of everything that was kept for this frame. The frame loop calls it.
void releaseFrameObjects();

/// A new object that lives to the end of the frame unless somebody keeps it.
template <class T, class... Arguments>
T* make(Arguments&&... arguments)
{
    T* object = new T(std::forward<Arguments>(arguments)...);
    keepUntilFrameEnd(object);
    return object;
}

/// The body of every `create()`: makes the object and runs its `init(arguments...)`; null when that fails.
template <class T, class... Arguments>
T* makeWithInit(Arguments&&... arguments)
{
    T* object = make<T>();
    return object->init(std::forward<Arguments>(arguments)...) ? object : nullptr;
}

} // namespace engine
