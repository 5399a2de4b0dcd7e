#pragma once

#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>

// One value for a place in a text.
class Filling {
public:
    Filling(std::string_view text) : m_text(text) {}
    Filling(const std::string& text) : m_text(text) {}
    Filling(const char* text) : m_text(text) {}
    template <std::integral T>
    Filling(T number) : m_text(std::to_string(number))
    {
    }
    const std::string& text() const { return m_text; }

private:
    std::string m_text;
};

// Puts the values into the places of a text, one after another: %d, %u, %s, also with a width as in %02d;
// %% is a per cent sign. A place without a value stays empty, a value without a place is left out. Texts of
// the server go through here, never through a print function.
std::string fill(std::string_view pattern, std::initializer_list<Filling> values);

template <class... Values>
std::string fill(std::string_view pattern, const Values&... values)
{
    return fill(pattern, {Filling(values)...});
}
