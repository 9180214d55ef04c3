namespace Client.Match.Presentation.Highlight;

/// <summary>Lets buttons blink whose action has come into range.</summary>
public interface IRangeHighlightModule
{
    void AllowHighlight(InputButtonType buttonType, bool isAllowed);

    void AllowAll(bool isAllowed);

    void CancelAll();

    void Cancel(InputButtonType buttonType);
}
