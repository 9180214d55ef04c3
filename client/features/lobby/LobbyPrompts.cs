using Client.Ui.Screens;
using Client.Ui.Widgets.Components;
using Client.Ui.Widgets.Fields;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby;

/// <summary>A word that comes up once in each lobby, and not again whenever the open lobby is filled anew.</summary>
public abstract class LobbyPrompt<TData> : LobbyComponentPlaceholder<TData>
    where TData : ComponentData
{
    [ViewPart] private readonly BriefMessage _prompt = null!;
    private bool _hasCome;

    protected override void Populate(TData data)
    {
        if (!_hasCome || _prompt.IsThere)
        {
            _prompt.Show();
        }

        _hasCome = true;
    }
}

/// <summary>The season ends soon: there is still time for another rank.</summary>
public sealed class RankUpTooltipLobbyPlaceholder : LobbyPrompt<RankUpPromptComponentData>
{
    [ViewPart] private readonly TimerFlexField _timer = null!;

    protected override void Populate(RankUpPromptComponentData data)
    {
        _timer.Show(data.EndsIn);
        base.Populate(data);
    }
}

/// <summary>Who has no account yet could lose a team that was worth keeping.</summary>
public sealed class RegisterTooltipLobbyPlaceholder : LobbyPrompt<RegisterPromptComponentData>
{
    [ViewPart] private readonly Button _registerButton = null!;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _registerButton.Clicked += () => _module.OnButtonClicked(LobbyButtons.Register);
    }
}
