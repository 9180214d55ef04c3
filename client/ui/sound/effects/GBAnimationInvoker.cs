using Scene.Animation;
using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Sound.Effects;

/// <summary>Numbered lists of calls, for animations and skills that know only a number.</summary>
public sealed class GBAnimationInvoker : Component
{
    /// <summary>The lists stand one after the other, with a bar between them.</summary>
    [ViewSetting("events")] private readonly string _eventLists = string.Empty;

    public IReadOnlyList<string> EventLists => _eventLists.Length == 0 ? [] : _eventLists.Split('|');

    /// <summary>A number without a list calls nothing.</summary>
    [Operation]
    public void InvokeEventAtIndex(int index)
    {
        if (index >= 0 && index < EventLists.Count)
        {
            Operations.Call(SceneObject, EventLists[index]);
        }
    }
}
