#pragma once

#include <jni.h>

#include <string>
#include <string_view>

// Texts cross as UTF-16. JNI's own "UTF" isn't UTF-8: it mangles emoji, and a broken byte can end the Java machine.

/// Empty for null.
std::string fromJava(JNIEnv* java, jstring text);
jstring toJava(JNIEnv* java, std::string_view text);
