using Scene.Objects;
using Scene.Views;

namespace Client.Match.Actors;

/// <summary>Shows below the selected athlete where the user steers.</summary>
public sealed class GBActorDirectionVector : Component
{
    [ViewPart] private readonly SceneObject _default = null!;
    [ViewPart] private readonly SceneObject _sprint = null!;
    [ViewPart] private readonly SceneObject _sprintWithBall = null!;

    public enum Type
    {
        Default = 0,
        Sprint = 1,
        SprintWithBall = 2,
    }

    public void SetType(Type type)
    {
        _default.SetActive(type == Type.Default);
        _sprint.SetActive(type == Type.Sprint);
        _sprintWithBall.SetActive(type == Type.SprintWithBall);
    }

    public void SetAllEnabled(bool isEnabled)
    {
        _default.SetActive(isEnabled);
        _sprint.SetActive(isEnabled);
        _sprintWithBall.SetActive(isEnabled);
    }
}
