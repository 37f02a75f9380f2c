// Packs tables as people edit them into the form that the game reads:
//
//     pack FOLDER TABLE.tsv...
//
// writes FOLDER/TABLE.csv for each. The build runs data/check.py first; this program judges nothing.
#include "Sol.h"

#include <filesystem>
#include <fstream>
#include <iostream>
#include <stdexcept>

namespace fs = std::filesystem;

namespace {

/// The rows of a table without the line that names its columns, each ended by CR LF, with "\n" as a line break.
std::string readRows(const fs::path& table)
{
    std::ifstream in(table, std::ios::binary);
    if (!in)
        throw std::runtime_error("can't read " + table.string());

    std::string rows;
    for (std::string line; std::getline(in, line);) {
        if (line.starts_with('#'))
            continue;
        for (size_t at = 0; (at = line.find("\\n", at)) != std::string::npos;)
            line.replace(at, 2, "\n");
        rows += line + "\r\n";
    }
    return rows;
}

/// A game that is running meanwhile sees the old file or the new one.
void replaceFile(const fs::path& file, const std::string& bytes)
{
    const fs::path unfinished = file.string() + ".new";
    std::ofstream out(unfinished, std::ios::binary);
    out << bytes;
    out.close();
    if (!out)
        throw std::runtime_error("can't write " + unfinished.string());
    fs::rename(unfinished, file);
}

} // namespace

int main(int argc, char** argv)
try {
    if (argc < 3)
        throw std::runtime_error("usage: pack FOLDER TABLE.tsv...");

    const fs::path folder = argv[1];
    fs::create_directories(folder);
    for (const fs::path table : std::span(argv + 2, argv + argc)) {
        std::string rows = readRows(table);
        Sol::Instance()->EncryptData(rows);
        replaceFile(folder / table.filename().replace_extension(".csv"), rows);
    }
    return 0;
} catch (const std::exception& error) {
    std::cerr << "pack: " << error.what() << '\n';
    return 1;
}
