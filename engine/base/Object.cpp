#include "Object.h"

#include <vector>

namespace engine {

namespace {

/// Never destroyed: what is still kept when the program ends must not die after the managers that it speaks to.
std::vector<RefPtr<const Object>>& frameObjects()
{
    static auto* objects = new std::vector<RefPtr<const Object>>;
    return *objects;
}

} // namespace

Object::~Object()
{
    if (m_Trace)
        m_Trace->alive = false;
    dropTrace(m_Trace);
}

void Object::destroy() const
{
    // Destructors may look for the object or hold it for a moment: it must be gone for them, and not end twice.
    if (m_Trace)
        m_Trace->alive = false;
    m_References = 1;
    delete this;
}

Object::Trace* Object::shareTrace() const
{
    if (!m_Trace)
        m_Trace = new Trace;
    ++m_Trace->holders;
    return m_Trace;
}

void Object::dropTrace(Trace* trace)
{
    if (trace && --trace->holders == 0)
        delete trace;
}

void keepUntilFrameEnd(const Object* object)
{
    frameObjects().emplace_back(object);
}

void releaseFrameObjects()
{
    // A dying object may make others.
    while (!frameObjects().empty())
        std::exchange(frameObjects(), {});
}

} // namespace engine
