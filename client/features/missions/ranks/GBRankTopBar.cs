using Client.Core;
using Client.Core.Animation;
using Client.Ui.Sound;
using Client.Ui.Widgets;
using Client.Ui.Widgets.Fields;
using Scene.Animation;
using Scene.Layout;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Missions.Ranks;

/// <summary>The league of the road.</summary>
public sealed class GBRankTopBar : BaseSceneBehaviour<IRanksModuleInternal>
{
    [ViewPart] private readonly SpriteByIndexFlexField _currentLeagueIcon = null!;
    [ViewPart] private readonly Label _currentLeagueName = null!;
    [ViewPart] private readonly SpriteByIndexFlexField _nextLeagueIcon = null!;
    [ViewPart] private readonly Label _nextLeagueName = null!;
    [ViewPart] private readonly Animator _animator = null!;
    [ViewPart] private readonly CanvasGroup _canvasGroup = null!;

    protected override void ManagedAwake()
    {
        SubscribeToEvent<UpdateRankAndLeagueDataEvent>(OnUpdateRankTopBarEvent);
        SubscribeToEvent<RankRoomVisibilityEvent>(e => _canvasGroup.Alpha = e.IsVisible ? 1f : 0f);
        SubscribeToEvent<AnimateRankTopBarEvent>(OnAnimateRankTopBar);
    }

    private void OnUpdateRankTopBarEvent(UpdateRankAndLeagueDataEvent e)
    {
        _animator.Play("Current");
        _currentLeagueIcon.Populate(new FieldData(_currentLeagueIcon.Id, e.CurrentLeagueIndex));
        _currentLeagueName.Text = e.CurrentLeagueName;
        _nextLeagueIcon.Populate(new FieldData(_nextLeagueIcon.Id, e.NextLeagueIndex));
        _nextLeagueName.Text = e.NextLeagueName ?? string.Empty;
    }

    private void OnAnimateRankTopBar(AnimateRankTopBarEvent e)
    {
        _animator.TrySetTrigger("ShowNextLeague");
        InterfaceSound.Play("fanfare");
    }
}
