#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/nodes/Sprite.h"

class Film;

// Hears that a section has ended, also after every pass of a loop. The animation may be replayed, hidden or
// removed inside the call.
class AnimationListener {
public:
    virtual ~AnimationListener() = default;
    virtual void animationEnded(int id, const std::string& section) = 0;
};

// Plays one of the game's frame animations (".sam"); Animation.md beside this file describes them.
// Content size is the stage's pixels / content scale, while pictures and children lie in stage pixels from
// the lower-left corner. So at scale 1 / content scale with anchor (1, 1) the middle of the stage lands on
// the position.
class Animation : public Node {
public:
    // A missing file gives an empty animation that says so. The listener may be null; the animation forgets
    // it when it is a node that has gone.
    static RefPtr<Animation> create(const std::string& path, int id = 0,
                                    AnimationListener* listener = nullptr);
    Animation(const std::string& path, int id, AnimationListener* listener);

    // Goes on with another file, at its first frame. Its own again changes nothing.
    void load(const std::string& path);

    bool isEmpty() const { return !m_film; }
    int id() const { return m_id; }
    // An animation that listens to itself is set here, once it stands.
    void setListener(AnimationListener* listener);
    bool hasSection(const std::string& section) const;
    // The names of all, in the file's order.
    std::vector<std::string> sections() const;

    // Starts a section from its beginning, also when it plays or is paused. A one-shot holds its last frame.
    // One that is not there stands still for a frame and ends, so that nobody waits for it for ever.
    void play(const std::string& section, bool loop = false);
    // Shows the section's first frame and stands still.
    void hold(const std::string& section);
    // Resuming goes on with what was paused, and starts nothing else.
    void pause();
    void resume();
    bool isPlaying() const { return m_state == State::Playing; }
    const std::string& section() const { return m_section; }

    // Puts another file's picture into the place of one named in the animation. An unknown name or a missing
    // file changes nothing.
    void replacePicture(const std::string& name, const std::string& path);
    void restorePicture(const std::string& name);
    void setMirrored(bool mirrored) { m_mirrored = mirrored; }
    // The size it is drawn with: stage pixels x scale.
    Size drawnSize() const override;

    // Forgets all files, to be read anew. Those who play one are not disturbed.
    static void unloadAll();

    void draw(Renderer& renderer) override;
    std::string description() const override { return m_path; }

protected:
    void advance(float seconds) override;

private:
    bool begin(const std::string& section);

    std::string m_path;
    std::string m_section;
    std::shared_ptr<const Film> m_film;
    // What fills the place of each of the film's pictures.
    std::vector<RefPtr<Texture>> m_pictures;
    AnimationListener* m_listener = nullptr;
    WeakPtr<Node> m_listenerNode;
    bool m_listenerIsNode = false;
    int m_id;
    // The section's; until one is played, the first frame is shown.
    int m_first = 0;
    int m_length = 1;
    // Since the section's beginning, in frames.
    float m_frame = 0;
    // Counts the starts, to see whether a report has begun another section.
    int m_starts = 0;
    enum class State { Still, Playing, Paused } m_state = State::Still;
    bool m_loop = false;
    bool m_mirrored = false;
};
