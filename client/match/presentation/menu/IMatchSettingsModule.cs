namespace Client.Match.Presentation.Menu;

/// <summary>The menu of a running match.</summary>
public interface IMatchSettingsModule
{
    Task Setup();
}
