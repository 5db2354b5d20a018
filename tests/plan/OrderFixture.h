/*
 * Turns places on the field into touches on the screen, so that tests can give orders as a player
 * does. Touch projects a place through the camera, feeds the event to Input and runs one frame, so
 * the systems have already dealt with it when the call returns. Down, Move, Up and Drag are built
 * on Touch and use finger 1; a second finger has to be named in a direct call.
 */
#pragma once
// The field of GroupFixture under a camera, and fingers that give orders to its squads. Each event of a finger takes one fixed step.
#include "battle/group/GroupFixture.h"
#include "engine/input/Input.h"
#include "engine/input/InputSetup.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/UiSetup.h"
#include "plan/order/ActiveOrderSystem.h"
#include "plan/selection/GroupSelectionSystem.h"
#include "presentation/input/InputSystem.h"

class OrderFixture : public GroupFixture
{
protected:
    OrderFixture()
    {
        // Input and EventSystem are static and would carry fingers over from an earlier test, so
        // they are emptied before the new world is connected to them.
        Input::Reset();
        EventSystem::Reset();
        InstallInput(m_world);
        InstallUi(m_world);
        Graphics::SetSize(1280, 720);
        Session::UserCurrent()->SetTutoState(TutorialState::Done);
        SceneObject& eye = SceneObject::Create("Camera");
        eye.m_tag = "MainCamera";
        // From 40 up and 40 back, a pitch of 45 degrees points the camera at the origin, around
        // which the tests place their squads.
        eye.SetPosition({0, 40, -40});
        eye.SetLocalEuler({45, 0, 0});
        m_camera = eye.AddComponent<Camera>();
        m_camera->m_orthographic = true;
        m_camera->m_orthographicSize = 15;
        eye.AddComponent<InputSystem>();
        SceneObject& orders = SceneObject::Create("Orders");
        m_orders = orders.AddComponent<ActiveOrderSystem>();
        orders.AddComponent<GroupSelectionSystem>();
    }
    ~OrderFixture() override { Input::Reset(); }

    void Touch(Input::Event::Kind p_kind, const glm::vec3& p_place, int p_finger = 1)
    {
        Input::Feed({p_kind, p_finger, glm::vec2(m_camera->WorldToScreen(p_place)), 0, {}});
        Run(kFrame);
    }
    void Down(const glm::vec3& p_place) { Touch(Input::Event::Kind::TouchDown, p_place); }
    void Move(const glm::vec3& p_place) { Touch(Input::Event::Kind::TouchMove, p_place); }
    void Up(const glm::vec3& p_place) { Touch(Input::Event::Kind::TouchUp, p_place); }
    void Drag(const glm::vec3& p_from, const glm::vec3& p_to)
    {
        // Three events make three frames: the finger is at p_to for a frame before it is lifted
        // there.
        Down(p_from);
        Move(p_to);
        Up(p_to);
    }

    Ref<Camera> m_camera;
    Ref<ActiveOrderSystem> m_orders;
};
