using Client.Core;
using Scene.Views;

namespace Client.Match.Input.Controls;

/// <summary>A hint over one button.</summary>
public sealed class GBMatchInputHighlighter : BaseSceneBehaviour<IMatchInputModuleInternal>
{
    [ViewSetting] private readonly InputButtonType _currentButton = InputButtonType.Move;
    [ViewSetting] private readonly ButtonHighlightType _currentHighlight = ButtonHighlightType.Blink;

    protected override void ManagedAwake() => SubscribeToEvent<SetInputHighlightEvent>(hint =>
    {
        if (hint.Button == _currentButton)
        {
            SceneObject.SetActive(hint.Highlight == _currentHighlight);
        }
    });
}
