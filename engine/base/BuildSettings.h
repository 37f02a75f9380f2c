#pragma once

/// What the build knows and the sources don't. The answers stand in one generated file, so that no other file is
/// compiled differently from one checkout to the next.
namespace engine::BuildSettings {

/// Such as "0.4.0".
const char* version();
/// The root of the source tree, ending with "/".
const char* sourceFolder();
/// The folder that holds the programs, ending with "/".
const char* buildFolder();

} // namespace engine::BuildSettings
