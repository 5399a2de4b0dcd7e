/*
 * Shows a one-shot banner: start() reveals and plays it, and the end of its "start" section hides
 * it again and then runs the callback.
 */
#include "battle/stage/MotionUseAnimLib.h"

#include "ui/animations/MotionAnim.h"

MotionUseAnimLib::MotionUseAnimLib(std::function<void()> ended) : m_ended(std::move(ended))
{
    m_banner = addChild(MotionLib::makeAnim("All/Motion/Invocation/Invocation.sam", 1, this));
    m_banner->replacePicture("Invocation_427x95.png", "All/Motion/Invocation/Str/Assist.png");
    setVisible(false);
}

void MotionUseAnimLib::start()
{
    setVisible(true);
    m_banner->play("start");
}

void MotionUseAnimLib::stop()
{
    m_banner->pause();
    setVisible(false);
}

void MotionUseAnimLib::animationEnded(int, const std::string& section)
{
    if (section != "start") return;
    stop();
    // Runs last, when the banner is already hidden, so that the callback may start it again.
    if (m_ended) m_ended();
}
