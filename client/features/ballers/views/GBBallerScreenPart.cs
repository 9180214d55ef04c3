using Client.Ui.Screens;

namespace Client.Features.Ballers.Views;

/// <summary>The screen of a single athlete, or what comes up over it: they make room together, and leave together.</summary>
public abstract class GBBallerScreenPart<TModule> : GBScreen<TModule>
    where TModule : class
{
    protected override void ManagedAwake()
    {
        SubscribeToEvent<CloseBallerScreenEvent>(_ => Close());
        SubscribeToEvent<SetBallerScreenVisibilityEvent>(e => SetVisible(e.IsVisible));
    }
}
