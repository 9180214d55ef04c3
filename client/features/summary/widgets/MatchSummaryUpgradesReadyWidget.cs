using Client.Core.Animation;
using Client.Features.Athletes;
using Client.Ui.Toolkit;
using Client.Ui.Widgets;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;

namespace Client.Features.Summary.Widgets;

/// <summary>An athlete who could get better steps out of a card that takes another one's place.</summary>
public sealed class MatchSummaryUpgradesReadyWidget : FlexWidget
{
    [ViewPart] private readonly SceneObject _content = null!;
    [ViewPart("content")] private readonly Animator _animator = null!;
    [ViewPart] private readonly KORVUButton _openUpgradesButton = null!;

    public event Action? WidgetOpened;

    public event Action? WidgetClosed;

    public bool IsShown => SceneObject.IsActive && _content.IsActive;

    /// <summary>It waits to be shown.</summary>
    public void Activate() => _content.SetActive(false);

    /// <summary>Ends when it is there.</summary>
    public Task Show()
    {
        _content.SetActive(true);
        return this.Play(_animator.PlayToEnd("Show"));
    }

    public void HideWidget(bool withAnimation)
    {
        if (withAnimation)
        {
            StartRoutine(WaitForCloseAnimation());
        }
        else
        {
            SceneObject.SetActive(false);
        }
    }

    public Task RequestRenderAthlete(IAthleteUIRendererModule renderer) => renderer.RequestRenderedAthleteByTemplateId(
        Data!.GetFieldData<string>("athlete_to_show_id")!, SceneObject.InstanceId, ScreensWithAthletes.EmsUpgradesReadyWidget);

    /// <summary>For one press: the way there takes its time.</summary>
    public void SubscribeOpenUpgradesClick(Action openUpgrades)
    {
        _openUpgradesButton.Clicked += OpenUpgrades;

        void OpenUpgrades()
        {
            _openUpgradesButton.Clicked -= OpenUpgrades;
            openUpgrades();
        }
    }

    [Operation]
    public void OnWidgetOpened() => WidgetOpened?.Invoke();

    [Operation]
    public void OnWidgetClosed() => WidgetClosed?.Invoke();

    private IEnumerator<Wait> WaitForCloseAnimation()
    {
        yield return Wait.For(_animator.PlayToEnd("Hide"));
        SceneObject.SetActive(false);
    }
}
