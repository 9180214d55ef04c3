using Client.Ui.Screens;
using Client.Ui.Widgets.Fields;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby;

/// <summary>The season ends soon: there is still time for another rank.</summary>
public sealed class RankUpTooltipLobbyPlaceholder : LobbyComponentPlaceholder<RankUpPromptComponentData>
{
    [ViewPart] private readonly BriefMessage _prompt = null!;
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
    [ViewPart] private readonly BriefMessage _prompt = null!;
    [ViewPart] private readonly Button _registerButton = null!;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _registerButton.Clicked += () => _module.OnButtonClicked(LobbyButtons.Register);
    }

    protected override void Populate(RegisterPromptComponentData data) => _prompt.Show();
}
