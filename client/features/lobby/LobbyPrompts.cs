using Client.Core.Animation;
using Client.Ui.Widgets.Fields;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby;

/// <summary>A word from the game beside what it is about. It goes by itself.</summary>
public sealed class LobbyPrompt : Component
{
    private bool _isShown;

    public float StaySeconds { get; set; } = 3.5f;

    /// <summary>As long as it is there, another call changes nothing.</summary>
    public void Show()
    {
        if (!_isShown)
        {
            _isShown = true;
            SceneObject.SetActive(true);
            StartRoutine(ShowAndHide());
        }
    }

    protected override void OnDisable() => _isShown = false;

    private IEnumerator<Wait> ShowAndHide()
    {
        yield return Wait.Seconds(StaySeconds);
        yield return Wait.For(SceneObject.GetComponent<Scene.Animation.Animator>().PlayToEnd("Hide"));
        SceneObject.SetActive(false);
    }
}

/// <summary>The season ends soon: there is still time for another rank.</summary>
public sealed class RankUpTooltipLobbyPlaceholder : LobbyComponentPlaceholder<RankUpPromptComponentData>
{
    [ViewPart] private readonly LobbyPrompt _prompt = null!;
    [ViewPart] private readonly TimerFlexField _timer = null!;

    protected override void Populate(RankUpPromptComponentData data)
    {
        _timer.Show(data.EndsIn);
        _prompt.Show();
    }
}

/// <summary>Who has no account yet could lose a team that was worth keeping.</summary>
public sealed class RegisterTooltipLobbyPlaceholder : LobbyComponentPlaceholder<RegisterPromptComponentData>
{
    [ViewPart] private readonly LobbyPrompt _prompt = null!;
    [ViewPart] private readonly Button _registerButton = null!;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _registerButton.Clicked += () => _module.OnButtonClicked(LobbyButtons.Register);
    }

    protected override void Populate(RegisterPromptComponentData data) => _prompt.Show();
}
