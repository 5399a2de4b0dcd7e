#pragma once

// Hears what the player answers to a message box, before the box is gone.
class ReferenceDelegate {
public:
    virtual ~ReferenceDelegate() = default;
    virtual void OnMessageBoxCancel() {}
    virtual void OnMessageBoxDecision() {}
};
