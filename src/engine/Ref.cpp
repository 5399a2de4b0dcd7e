/*
 * Makes a Life when first watched; object or last watcher, whichever goes last, deletes it.
 */
#include "engine/Ref.h"

Ref::~Ref()
{
    if (!m_life) return;
    m_life->ended = true;
    if (m_life->watchers == 0) delete m_life;
}

Ref::Life* Ref::life() const
{
    if (!m_life) m_life = new Life;
    return m_life;
}
