using Client.Ui.Widgets.Fields;

namespace Client.Features.Lobby;

/// <summary>A countdown that no widget of the server's fills.</summary>
public sealed class TimerBehaviour : TimerFlexField
{
    public TimerBehaviour() => HasColumnSeparator = true;

    /// <summary>Without the prefix.</summary>
    protected override string? EndText => OnEndText;

    /// <param name="until">In UTC.</param>
    /// <param name="prefix">What stands before the time that is left.</param>
    /// <param name="onEndText">What stands there when it is over.</param>
    public void SetupTimer(DateTime until, string prefix, string onEndText)
    {
        (Prefix, OnEndText) = (prefix, onEndText);
        Show(until);
    }
}
