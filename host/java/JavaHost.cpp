/*
 * Carries the game's events to static methods of a named Java class, and its web view requests to
 * the activity object that this class hands out. Each delivery builds a short-lived JavaCall,
 * which takes the thread's JNIEnv, opens a frame for local references and finds the class; the
 * method is then looked up, called and checked for an exception, and the destructor drops the
 * frame. The class name is the one thing shared between threads, so it is written and copied under
 * a lock.
 */
#include "JavaHost.h"

#include "JavaText.h"
#include "Log.h"

#include <algorithm>

namespace {

constexpr const char* kActivityClass = "com/vornhollow/GameActivity";

/// One visit to a Java class. It frees the references made meanwhile and lets no exception stay pending.
class JavaCall {
public:
    JavaCall(JavaVM* machine, const std::string& className)
    {
        // The largest visit, onSynEventMsg, makes eight: the class, String's class, the array,
        // four texts and the answer.
        constexpr jint kMostReferences = 16;
        // GetEnv fails on a thread that isn't attached to the machine. m_Class then stays null,
        // and every call through this object is quietly not delivered.
        if (machine->GetEnv(reinterpret_cast<void**>(&m_Java), JNI_VERSION_1_6) != JNI_OK)
            return;
        m_HasFrame = m_Java->PushLocalFrame(kMostReferences) == JNI_OK;
        // The name is empty until setPackageName has been called.
        if (m_HasFrame && !className.empty())
            m_Class = m_Java->FindClass(className.c_str());
        // A failed frame or an unknown class leaves an exception pending, and few JNI functions
        // may be called before it is cleared.
        wentWell();
    }
    JavaCall(const JavaCall&) = delete;
    JavaCall& operator=(const JavaCall&) = delete;

    ~JavaCall()
    {
        // This also frees what askStatic returned, so an answer has to be read while the JavaCall
        // lives.
        if (m_HasFrame)
            m_Java->PopLocalFrame(nullptr);
    }

    template <class... Arguments>
    bool callStatic(const char* name, const char* signature, const Arguments&... arguments)
    {
        const jmethodID method = findStatic(name, signature);
        // The arguments pass through C varargs, unchecked: what convert makes of them must match
        // the signature.
        if (method)
            m_Java->CallStaticVoidMethod(m_Class, method, convert(arguments)...);
        return method && wentWell();
    }

    /// Null is an answer too.
    template <class... Arguments>
    std::optional<jobject> askStatic(const char* name, const char* signature, const Arguments&... arguments)
    {
        const jmethodID method = findStatic(name, signature);
        if (!method)
            return std::nullopt;
        const jobject answer = m_Java->CallStaticObjectMethod(m_Class, method, convert(arguments)...);
        // Nullopt means that there was no method or that it threw; a null that Java returned comes
        // back inside the optional.
        return wentWell() ? std::optional(answer) : std::nullopt;
    }

    template <class... Arguments>
    void callActivity(const char* name, const char* signature, const Arguments&... arguments)
    {
        // The method is looked up in the class of the object returned here, which needn't be
        // kActivityClass.
        const jobject activity = askStatic("getJavaActivity", "()Ljava/lang/Object;").value_or(nullptr);
        if (!activity)
            return;
        const jmethodID method = m_Java->GetMethodID(m_Java->GetObjectClass(activity), name, signature);
        if (wentWell())
            m_Java->CallVoidMethod(activity, method, convert(arguments)...);
        wentWell();
    }

    // A null text becomes an empty one, so onSynEventMsg answers "" when Java answers null.
    std::string textOf(jobject text) const { return fromJava(m_Java, static_cast<jstring>(text)); }

private:
    /// False when something was thrown, which is then forgotten.
    bool wentWell()
    {
        const bool thrown = m_Java->ExceptionCheck();
        m_Java->ExceptionClear();
        return !thrown;
    }

    jmethodID findStatic(const char* name, const char* signature)
    {
        if (!m_Class)
            return nullptr;
        const jmethodID method = m_Java->GetStaticMethodID(m_Class, name, signature);
        return wentWell() ? method : nullptr;
    }

    jint convert(int number) const { return number; }
    jstring convert(std::string_view text) const { return toJava(m_Java, text); }

    // The Java side gets a String[4]: name, first, second, third.
    jobjectArray convert(const HostEvent& event) const
    {
        const std::string_view texts[] = {event.name, event.first, event.second, event.third};
        const jobjectArray array =
            m_Java->NewObjectArray(std::size(texts), m_Java->FindClass("java/lang/String"), nullptr);
        for (jsize index = 0; array && index < std::ssize(texts); ++index)
            m_Java->SetObjectArrayElement(array, index, convert(texts[index]));
        return array;
    }

    JNIEnv* m_Java = nullptr;
    bool m_HasFrame = false;
    jclass m_Class = nullptr;
};

} // namespace

void JavaHost::setPackageName(std::string name)
{
    // FindClass wants slashes: "a.b.Game" becomes "a/b/Game".
    std::replace(name.begin(), name.end(), '.', '/');
    engine::logInfo("strPackageName:{}", name);
    const std::lock_guard lock(m_Guard);
    strClassName = std::move(name);
}

// Returns a copy, since a reference would be read after the lock is gone.
std::string JavaHost::className() const
{
    const std::lock_guard lock(m_Guard);
    return strClassName;
}

std::optional<std::string> JavaHost::onSynEventMsg(const HostEvent& event)
{
    JavaCall call(m_Machine, className());
    if (const auto answer = call.askStatic("onSynEventMsg", "([Ljava/lang/String;)Ljava/lang/String;", event))
        return call.textOf(*answer);
    return std::nullopt;
}

bool JavaHost::onAsynEventMsg(const HostEvent& event)
{
    return JavaCall(m_Machine, className()).callStatic("onAsynEventMsg", "([Ljava/lang/String;)V", event);
}

void JavaHost::onEventMsg(std::string_view name, std::string_view data)
{
    JavaCall(m_Machine, kActivityClass).callStatic("onEventMsg", "(Ljava/lang/String;Ljava/lang/String;)V", name, data);
}

void JavaHost::displayWebView(int left, int top, int width, int height)
{
    JavaCall(m_Machine, className()).callActivity("displayWebView", "(IIII)V", left, top, width, height);
}

void JavaHost::updateURL(const std::string& url)
{
    JavaCall(m_Machine, className()).callActivity("updateURL", "(Ljava/lang/String;)V", url);
}

void JavaHost::removeWebView()
{
    JavaCall(m_Machine, className()).callActivity("removeWebView", "()V");
}
