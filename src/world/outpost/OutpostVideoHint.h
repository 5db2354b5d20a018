#pragma once
// Offers a film with tips for the map whose plan is open. Removes itself on maps without a film.
#include "engine/object/Component.h"

class OutpostVideoHint : public Component
{
public:
    Ref<SceneObject> m_iconNotification; ///< shown while the dialog is closed
    Ref<SceneObject> m_dialog;
    Ref<SceneObject> m_dialogPosition; ///< where the dialog opens
    Ref<SceneObject> m_cancel;         ///< closes the dialog

    void Start() override;

    // Bound to its buttons.
    void DisplayDialog() { SetDialog(true); }
    void HideDialog() { SetDialog(false); }
    /// Opens the film outside the game.
    void PlayVideoHint();

private:
    void SetDialog(bool p_active);
    void UpdateDisplay() const;
    Routine HushGame();

    bool _dialogActive = false;

    BOOST_DESCRIBE_CLASS(OutpostVideoHint, (Component),
                         (m_iconNotification, m_dialog, m_dialogPosition, m_cancel, DisplayDialog, HideDialog, PlayVideoHint), (), ())
};
