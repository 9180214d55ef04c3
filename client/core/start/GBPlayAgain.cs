using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Core.Start;

/// <summary>One button, and the next match begins.</summary>
public sealed class GBPlayAgain : Component
{
    [ViewPart] private readonly Button _playAgainButton = null!;

    public Task WaitForClick()
    {
        var clicked = new TaskCompletionSource();
        _playAgainButton.Clicked += () =>
        {
            SceneObject.Destroy();
            clicked.TrySetResult();
        };
        return clicked.Task;
    }
}
