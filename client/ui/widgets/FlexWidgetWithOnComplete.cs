namespace Client.Ui.Widgets;

/// <summary>A widget that tells when everything on it has been shown.</summary>
public abstract class FlexWidgetWithOnComplete : FlexWidget
{
    public Action? OnComplete { get; private set; }

    public void SetOnComplete(Action completed) => OnComplete = completed;

    protected void Complete() => OnComplete?.Invoke();
}
