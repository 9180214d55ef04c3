namespace Client.Core.Controllers;

/// <summary>Shows and hides everything that lies over the pitch.</summary>
public interface IMatchUIVisibilityController
{
    void OnShowMatchUI();

    void OnHideMatchUI();
}

public interface IIsUiVisible
{
    bool IsVisible { get; }
}

/// <summary>What a module broadcasts to its views when the match interface comes or goes.</summary>
public sealed record SetMatchUIVisibilityEvent(bool IsVisible);

[RegisteredAs<IMatchUIVisibilityController>]
[RegisteredAs<IIsUiVisible>]
public sealed class MatchUIVisibilityController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IMatchUIVisibilityController>(modules), IMatchUIVisibilityController, IIsUiVisible
{
    public bool IsVisible { get; private set; }

    public void OnShowMatchUI()
    {
        CallEach(module => module.OnShowMatchUI());
        IsVisible = true;
    }

    public void OnHideMatchUI()
    {
        IsVisible = false;
        CallEach(module => module.OnHideMatchUI());
    }
}
