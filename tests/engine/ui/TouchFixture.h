/*
 * Feeds made-up touches, text and keys into Input and runs the world, so that tests can work an
 * interface without a screen. Press, Move and Release go through Touch, which feeds one event and
 * runs one frame, so the interface has had its turn when the call returns. Tests derive from the
 * fixture, place boxes with MakeBox and then act on them.
 */
#pragma once
// A canvas of 1000 by 500 units, one pixel each, with fingers and keys. Everything goes through Input, as on a device.
#include "engine/input/Input.h"
#include "engine/input/InputSetup.h"
#include "engine/object/World.h"
#include "engine/render/Graphics.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSetup.h"
#include "engine/ui/canvas/Canvas.h"

#include <gtest/gtest.h>

class TouchFixture : public testing::Test
{
protected:
    using Kind = Input::Event::Kind;
    static constexpr float kFrame = 1.0f / 60;

    TouchFixture()
    {
        static const bool registered = (RegisterUiTypes(), true);
        (void)registered;
        // Size, density and input are reached through static functions, so they are set anew
        // before each test.
        Graphics::SetSize(1000, 500);
        Input::PretendDpi(160); // without a screen, SDL names different numbers
        Input::Reset();
        InstallInput(m_world);
        InstallUi(m_world);
        m_canvas = MakeCanvas("Canvas", 0);
    }

    static SceneObject& MakeCanvas(const char* p_name, int p_order)
    {
        SceneObject& object = SceneObject::Create(p_name);
        auto& canvas = object.AddComponent<Canvas>();
        canvas.m_referenceResolution = {1000, 500};
        canvas.m_sortingOrder = p_order;
        // Fitted at once, so that a test can ask what lies at a point before it runs a frame.
        canvas.Fit();
        return object;
    }

    /// An image at this place of its parent, counted from the lower left corner.
    static SceneObject& MakeBox(const char* p_name, SceneObject& p_parent, const Rect& p_place)
    {
        SceneObject& object = SceneObject::Create(p_name, &p_parent);
        object.AddComponent<Image>();
        RectTransform& rect = object.GetComponent<Image>()->GetRect();
        rect.SetAnchors({0, 0}, {0, 0});
        // With the pivot and both anchors in lower left corners, the position is the box's own
        // corner and the size delta its whole size.
        rect.SetPivot({0, 0});
        rect.SetSizeDelta(p_place.m_size);
        rect.SetAnchoredPosition(p_place.m_min);
        return object;
    }

    void Frames(int p_count = 1)
    {
        for (; p_count > 0; --p_count)
            m_world.Frame(kFrame);
    }

    void Press(glm::vec2 p_point, int p_finger = 1) { Touch(Kind::TouchDown, p_point, p_finger); }
    void Move(glm::vec2 p_point, int p_finger = 1) { Touch(Kind::TouchMove, p_point, p_finger); }
    void Release(glm::vec2 p_point, int p_finger = 1) { Touch(Kind::TouchUp, p_point, p_finger); }
    void Tap(glm::vec2 p_point)
    {
        Press(p_point);
        Release(p_point);
    }
    void Type(const char* p_text)
    {
        Input::Feed({Kind::Text, 0, {}, 0, p_text});
        Frames();
    }
    void Hit(Key p_key)
    {
        Input::Feed({Kind::KeyDown, static_cast<int>(p_key), {}, 0, {}});
        Input::Feed({Kind::KeyUp, static_cast<int>(p_key), {}, 0, {}});
        Frames(2);
    }
    /// Presses p_key while p_held is down.
    void Hit(Key p_held, Key p_key)
    {
        // No frame runs until Hit has fed its own key, so both keys go down ahead of the same
        // frame. The held key is let go after Hit's two frames.
        Input::Feed({Kind::KeyDown, static_cast<int>(p_held), {}, 0, {}});
        Hit(p_key);
        Input::Feed({Kind::KeyUp, static_cast<int>(p_held), {}, 0, {}});
        Frames();
    }

    World m_world;
    Ref<SceneObject> m_canvas;

private:
    void Touch(Kind p_kind, glm::vec2 p_point, int p_finger)
    {
        Input::Feed({p_kind, p_finger, p_point, 0, {}});
        Frames();
    }
};
