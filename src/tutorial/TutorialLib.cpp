/*
 * Reads the tutorial's scripts and tables from below Tutorial/. A file that can't be read counts
 * as empty text, for tables too.
 */
#include "tutorial/TutorialLib.h"

#include "engine/data/Files.h"
#include "engine/data/PropertyList.h"

namespace {

std::string textOf(const std::string& file)
{
    return Files::read(Files::find("Tutorial/" + file)).value_or("");
}

}  // namespace

std::string TutorialLib::readAdvData(int story)
{
    return textOf("Adv/" + std::to_string(story) + ".txt");
}

Dictionary TutorialLib::readData(const std::string& file)
{
    return PropertyList::parse(textOf(file + ".plist"));
}
