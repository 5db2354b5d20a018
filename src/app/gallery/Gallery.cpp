/*
 * Connects the buttons and switches of a demo scene to the popup, audio and event services. Awake
 * copies the current sound settings into the toggles, the setters carry changes back, and Update
 * turns the Escape key into a back event.
 */
#include "app/gallery/Gallery.h"

#include "core/audio/AudioGlobalEmitter.h"
#include "core/event/NotificationSystem.h"
#include "core/list/TabManager.h"
#include "engine/input/Input.h"
#include "engine/ui/widget/Toggle.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupInfoDisplay.h"

void Gallery::Awake()
{
    // The toggles wake up after this and show these values.
    if (m_music)
        m_music->m_isOn = AudioGlobalEmitter::MusicEnabled();
    if (m_sounds)
        m_sounds->m_isOn = AudioGlobalEmitter::SoundsEnabled();
}

void Gallery::Start()
{
    GetComponent<TabManager>()->SelectPanel(0);
}

void Gallery::Update()
{
    if (Input::KeyDown(Key::Escape))
        NotificationSystem::Publish(BackButtonEvent());
}

void Gallery::ShowInformation()
{
    PopupInfoDisplay::DisplayInfo("Information", "The scouts are back. They found <quad class=\"premium\"> 12 and a quiet place to rest.");
}

void Gallery::ShowQuestion()
{
    // The callback captures nothing, so it doesn't depend on this component still existing when
    // the player answers.
    PopupInfoDisplay::DisplayConfirm("Question", "Shall the whole camp celebrate?",
                                     [] { PopupInfoDisplay::DisplayInfo("Hooray!", "Everybody dances until the sun goes down."); });
}

void Gallery::ShowBoth()
{
    // The order matters: the question comes second and so lies on top.
    ShowInformation();
    ShowQuestion();
}

void Gallery::SetMusic(bool p_on)
{
    AudioGlobalEmitter::SetMusicEnabled(p_on);
}

void Gallery::SetSounds(bool p_on)
{
    AudioGlobalEmitter::SetSoundsEnabled(p_on);
}
