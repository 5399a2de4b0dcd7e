/*
 * Turns a run of poses, one a frame, into short lines of text, one for each key that is needed.
 * write() picks the frames, key() writes the line, and append() leaves out a value that still
 * stands as last written. Those last values stay in the object from call to call, so the sections
 * of a layer have to be written in order.
 */
#include "art/Keys.h"

#include <cstdio>

namespace {

bool isNear(const Pose& a, const Pose& b)
{
    auto near = [](float a, float b, float by) { return std::abs(a - b) <= by; };
    return near(a.place.x, b.place.x, 0.6f) && near(a.place.y, b.place.y, 0.6f) &&
           near(a.scale.x, b.scale.x, 0.008f) && near(a.scale.y, b.scale.y, 0.008f) &&
           near(a.turn, b.turn, 0.8f) && near(a.alpha, b.alpha, 0.015f) && near(a.flush, b.flush, 0.03f) &&
           a.picture == b.picture;
}

Pose between(const Pose& a, const Pose& b, float part)
{
    return {a.place + (b.place - a.place) * part, a.scale + (b.scale - a.scale) * part,
            a.turn + (b.turn - a.turn) * part,    a.alpha + (b.alpha - a.alpha) * part,
            a.flush + (b.flush - a.flush) * part, a.picture};
}

bool isLine(const std::vector<Pose>& poses, size_t from, size_t to)
{
    if (!poses[to].isShown()) return false;
    // The pose between takes the first one's picture, so a change of picture on the way breaks the
    // line.
    for (size_t i = from + 1; i < to; ++i)
        if (!poses[i].isShown() ||
            !isNear(poses[i], between(poses[from], poses[to], float(i - from) / float(to - from))))
            return false;
    return true;
}

}  // namespace

void Keys::write(int first, const std::vector<Pose>& poses)
{
    for (size_t i = 0; i < poses.size();) {
        size_t next = i + 1;
        // Each pose is held against the first of the run, not the one before it, so a slow drift
        // can't add up unseen.
        while (next < poses.size() && poses[next].isShown() == poses[i].isShown() &&
               isNear(poses[next], poses[i]))
            ++next;
        bool holds = next > i + 1;
        // With x at 0, 10, 20, 30 next goes to 3: keys stand at 0 and 3, and the end of one line
        // begins the next.
        if (!holds)
            while (next + 1 < poses.size() && isLine(poses, i, next + 1)) ++next;
        key(first + int(i), poses[i], holds);
        i = next;
    }
}

void Keys::key(int frame, const Pose& pose, bool holds)
{
    if (!pose.isShown()) {
        if (m_isShown || m_isFirst) m_text += std::to_string(frame) + " -\n";
        m_isShown = m_isFirst = false;
        return;
    }
    m_text += std::to_string(frame);
    if (!m_isShown || pose.picture != m_shown) m_text += " p" + std::to_string(m_picture + pose.picture);
    m_shown = pose.picture;
    append('x', pose.place.x, m_x);
    append('y', pose.place.y, m_y);
    append('w', pose.scale.x, m_w);
    append('h', pose.scale.y, m_h);
    append('r', pose.turn, m_turn);
    append('a', pose.alpha, m_alpha);
    if (pose.flush != m_flush) {
        // Flush 1 gives 105 and so cff6969; red itself stays at ff.
        const int other = int(std::lround(255 - 150 * pose.flush));
        char word[16];
        std::snprintf(word, sizeof word, " cff%02x%02x", unsigned(other), unsigned(other));
        m_text += word;
        m_flush = pose.flush;
    }
    m_text += holds ? " =\n" : "\n";
    m_isShown = true;
    m_isFirst = false;
}

void Keys::append(char letter, float value, float& before)
{
    // Rounded before it is compared, so 1.004 counts as 1, while small steps add up against what
    // was last written.
    value = std::round(value * 100) / 100;
    if (value == before) return;
    before = value;
    char word[32];
    std::snprintf(word, sizeof word, " %c%g", letter, double(value));
    m_text += word;
}
