using Scene.Objects;

namespace Client.Match.Input.Controls;

/// <summary>A control of the panel that can come and go.</summary>
public interface IInputVisibilityHandler
{
    SceneObject SceneObject { get; }

    IEnumerator<Wait> Show();

    IEnumerator<Wait> HideButton();

    void DisplayImmediate(bool isVisible);
}
