using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Toolkit;

/// <summary>The badge of a league with the player's rank in it.</summary>
public sealed class LeagueInfoPanel : Component
{
    [ViewPart] private readonly Image _leagueIcon = null!;
    [ViewPart] private readonly Label _leagueRankLabel = null!;

    // By the league's number, the lowest first.
    [ViewSetting] private readonly string _leagueIcons = string.Empty;
    [ViewSetting] private readonly string _leagueNames = string.Empty;

    public void Show(int leagueNumber, int rankNumber)
    {
        SceneObject.SetActive(true);
        _leagueRankLabel.Text = $"{_leagueNames.Split(' ')[leagueNumber]}<color=#FFDE4C> RANK {rankNumber}</color>";
        _leagueIcon.Sprite = _leagueIcons.Split(' ')[leagueNumber];
    }

    public void Hide() => SceneObject.SetActive(false);
}
