// The functions by which the activity, com.vornhollow.GameActivity, and the library exchange events.

#include "HostBridge.h"
#include "JavaHost.h"
#include "JavaText.h"

namespace {

/// Lives as long as the process: Java's threads may still call while it ends.
JavaHost* host = nullptr;

} // namespace

extern "C" {

JNIEXPORT jint JNI_OnLoad(JavaVM* machine, void*)
{
    host = new JavaHost(machine);
    return JNI_VERSION_1_6;
}

JNIEXPORT void Java_com_vornhollow_GameActivity_setPackageName(JNIEnv* java, jobject, jstring name)
{
    host->setPackageName(fromJava(java, name));
}

JNIEXPORT void Java_com_vornhollow_GameActivity_reEventMsg(JNIEnv* java, jobject, jstring name, jstring data)
{
    ReEventMsg(fromJava(java, name), fromJava(java, data));
}

JNIEXPORT void gameEventMsg(const char* name, const char* data)
{
    host->onEventMsg(name, data);
}

} // extern "C"
