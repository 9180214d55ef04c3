using Client.Server;
using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Screens;

/// <summary>A screen with a row of cards, one for each widget of the server.</summary>
public abstract class GBCardScreen<TModule> : GBScreen<TModule>
    where TModule : class
{
    [ViewPart] protected readonly SceneObject _widgetRoot = null!;

    /// <summary>Makes the next card. A widget that makes no sense gets none, and costs no other its place.</summary>
    public void Add(ServerWidgetData widget)
    {
        var cards = _widgetRoot.Children.Count;
        try
        {
            AddCard(widget);
        }
        catch (Exception failure)
        {
            World.Failures.Report($"{widget}", failure);
            foreach (var unfinished in _widgetRoot.Children.Skip(cards))
            {
                unfinished.Destroy();
            }
        }
    }

    protected abstract void AddCard(ServerWidgetData widget);
}
