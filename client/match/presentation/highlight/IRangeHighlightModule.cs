namespace Client.Match.Presentation.Highlight;

/// <summary>Lets buttons blink whose action has come into range.</summary>
public interface IRangeHighlightModule
{
    void AllowHighlight(InputButtonType buttonType, bool isAllowed);

    void AllowAll(bool isAllowed);

    /// <summary>No button has anything to tell any more.</summary>
    void CancelAll();

    void Cancel(InputButtonType buttonType);
}
