using Client.Core;
using Client.Features.Leagues;
using Client.Ui.Toolkit;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ranks;

/// <summary>The league of the road, and when it ends.</summary>
public sealed class GBRankTopBar : BaseSceneBehaviour<IRanksModuleInternal>
{
    [ViewPart] private readonly Image _currentLeagueIcon = null!;
    [ViewPart] private readonly Label _currentLeagueName = null!;
    [ViewPart] private readonly Image _nextLeagueIcon = null!;
    [ViewPart] private readonly Label _nextLeagueName = null!;
    [ViewPart] private readonly Countdown _seasonLabel = null!;

    private Animator Animator => SceneObject.GetComponent<Animator>()!;

    public void Show(int league)
    {
        Animator.Play("Current");
        (_currentLeagueIcon.Sprite, _currentLeagueName.Text) = (LeagueIcons.Of(league), _module.Leagues.NameOf(league));
        _seasonLabel.Show(_module.Leagues.EndsAt);
    }

    /// <summary>The player has risen: the new league is stamped beside the old one.</summary>
    public void ShowNextLeague(int league)
    {
        (_nextLeagueIcon.Sprite, _nextLeagueName.Text) = (LeagueIcons.Of(league), _module.Leagues.NameOf(league));
        Animator.Play("ShowNextLeague");
    }
}
